import { MEMBERSHIP_ROLE_PRIORITY } from '@/base/enums';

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
