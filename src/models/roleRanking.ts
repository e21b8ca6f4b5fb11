import { MEMBERSHIP_ROLE, MEMBERSHIP_ROLE_PRIORITY } from '@/base/enums';

interface WithRole {
  role?: string | null;
}

/** A missing or unknown role ranks below every other. */
export const rankOfRole = (role?: string | null): number =>
  (MEMBERSHIP_ROLE_PRIORITY as readonly (string | null | undefined)[]).indexOf(role);

/** Makes the test whether a membership grants the role or a higher one. */
export const grants =
  (role: string) =>
  (membership?: WithRole | null): boolean =>
    Boolean(membership?.role) && rankOfRole(membership?.role) >= rankOfRole(role);

/** What can be asked of memberships in groups and in cases alike. */
export const roleChecks = {
  isSolver: grants(MEMBERSHIP_ROLE.SOLVER),
  isViewer: grants(MEMBERSHIP_ROLE.VIEWER),
  isCollaborator: grants(MEMBERSHIP_ROLE.COLLABORATOR),
  isManager: grants(MEMBERSHIP_ROLE.MANAGER),
  isReviewer: grants(MEMBERSHIP_ROLE.REVIEWER),
  isAdmin: grants(MEMBERSHIP_ROLE.ADMIN),
  isCreator: grants(MEMBERSHIP_ROLE.CREATOR),
};
