import { ITEM_STATUS_ENUM, MEMBERSHIP_ROLE } from '@/base/enums';
import { ItemSetting } from '@/models/itemSetting';
import { ItemMembership } from '@/models/membership';
import type { AppState } from '@/runtime/store/state';
import { agentItemMembership, myItemMembership, type OfMember, type OfMembers } from './members';
import { itemSetting } from './settings';

/** No answer for somebody who has no part in the case. */
type Permission = boolean | undefined;

const hasRole =
  (role: string) =>
  (state: AppState, of: OfMembers): Permission => {
    const membership = myItemMembership(state, of);
    return membership && membership.role === role;
  };

const atLeast =
  <Of extends OfMembers>(
    membershipOf: (state: AppState, of: Of) => ItemMembership | undefined,
    role: string,
  ) =>
  (state: AppState, of: Of): Permission => {
    const membership = membershipOf(state, of);
    return membership?.role ? ItemMembership.hasRolePermission(membership, role) : undefined;
  };

const isCollaboratorOrHigher = atLeast(myItemMembership, MEMBERSHIP_ROLE.COLLABORATOR);

const CLOSED: readonly string[] = [ITEM_STATUS_ENUM.CLOSED, ITEM_STATUS_ENUM.DELETED];
/** Once others solve a training case, it has to stay as it is. */
const CLOSED_FOR_TRAINING: readonly string[] = [
  ITEM_STATUS_ENUM.APPROVED,
  ITEM_STATUS_ENUM.PUBLISHED,
  ITEM_STATUS_ENUM.OPEN,
  ...CLOSED,
];

const allowEditing = (state: AppState, of: OfMembers): Permission => {
  const mayEdit = isCollaboratorOrHigher(state, of);
  const setting = itemSetting(state, of);
  if (mayEdit === undefined || !setting) return undefined;
  const closed = ItemSetting.isTrainingCase(setting) ? CLOSED_FOR_TRAINING : CLOSED;
  return mayEdit && !closed.includes(setting.status);
};

const ABOVE_REVIEW: readonly unknown[] = [MEMBERSHIP_ROLE.ADMIN, MEMBERSHIP_ROLE.CREATOR];

export const permissionSelectors = {
  isCreator: hasRole(MEMBERSHIP_ROLE.CREATOR),
  isSolver: hasRole(MEMBERSHIP_ROLE.SOLVER),
  isReviewer: hasRole(MEMBERSHIP_ROLE.REVIEWER),
  isSolverOrHigher: atLeast(myItemMembership, MEMBERSHIP_ROLE.SOLVER),
  isViewerOrHigher: atLeast(myItemMembership, MEMBERSHIP_ROLE.VIEWER),
  isCommenterOrHigher: atLeast(myItemMembership, MEMBERSHIP_ROLE.COMMENTER),
  isCollaboratorOrHigher,
  isManagerOrHigher: atLeast(myItemMembership, MEMBERSHIP_ROLE.MANAGER),
  isAgentCollaboratorOrHigher: atLeast<OfMember>(agentItemMembership, MEMBERSHIP_ROLE.COLLABORATOR),

  allowEditing,
  /** The same, but not by a group's right. */
  allowEditingRequireUserMembership: (state: AppState, of: OfMembers): Permission => {
    const membership = myItemMembership(state, of);
    return membership && (ItemMembership.isIndividual(membership) ? allowEditing(state, of) : false);
  },
  promptReviewerToReviewItem: (state: AppState, of: OfMembers): boolean => {
    const membership = myItemMembership(state, of);
    const setting = itemSetting(state, of);
    if (!membership || !setting || ABOVE_REVIEW.includes(membership.role)) return false;
    if (ItemSetting.isSubmitted(setting)) return true;
    const isOfReviewers =
      membership.role === MEMBERSHIP_ROLE.REVIEWER && !ItemMembership.isIndividual(membership);
    return isOfReviewers && ItemSetting.isInReview(setting);
  },
};
