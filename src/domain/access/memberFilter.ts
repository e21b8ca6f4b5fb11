import { createSelector } from '@reduxjs/toolkit';
import { ClassId, MEMBERSHIP_ROLE } from '@/base/enums';
import type { OfCase } from '@/domain/items/selectors';
import { RESERVED_USER_IDS } from '@/models/fixedAgents';
import { ItemMembership } from '@/models/membership';
import type { AppState } from '@/runtime/store/state';
import { permissionSelectors } from './permissions';
import { settingSelectors } from './settings';

interface Viewing {
  membership: Pick<ItemMembership, 'role' | 'classId' | 'objectId'>;
  isDraft?: boolean;
  /** Of the viewer. */
  isCollaboratorOrHigher?: boolean;
  isTrainingCase?: boolean;
}

/** Whether member lists show this membership. Solvers see only the authors. */
export const customMembershipFilter = ({
  membership,
  isDraft,
  isCollaboratorOrHigher,
  isTrainingCase,
}: Viewing) => {
  const { role, classId, objectId } = membership;
  if (classId === ClassId.USER && RESERVED_USER_IDS.has(objectId)) return false;
  const isReviewer = role === MEMBERSHIP_ROLE.REVIEWER;
  if (isDraft || isCollaboratorOrHigher) return !isReviewer;
  if (!ItemMembership.isCollaborator(membership)) return false;
  return !isReviewer || (Boolean(isTrainingCase) && classId !== ClassId.GROUP);
};

/** The same function for the same three flags, since the selectors of members remember their results by it. */
export const memberFilterForCase = createSelector(
  [
    settingSelectors.isDraft,
    (state: AppState, of: OfCase) => Boolean(permissionSelectors.isCollaboratorOrHigher(state, of)),
    settingSelectors.isTrainingCase,
  ],
  (isDraft, isCollaboratorOrHigher, isTrainingCase) => (membership: ItemMembership) =>
    customMembershipFilter({ membership, isDraft, isCollaboratorOrHigher, isTrainingCase }),
);
