import { ClassId, MEMBERSHIP_ROLE } from '@/base/enums';
import type { Agent } from '@/models/agent';
import { isrlUtils } from '@/models/isrl';
import { ItemMembership } from '@/models/membership';

const { SOLVER, COMMENTER, COLLABORATOR, MANAGER, REVIEWER, ADMIN, CREATOR } = MEMBERSHIP_ROLE;

type RoleTable = Record<string, readonly string[] | undefined>;

const UP_TO_MANAGER = [SOLVER, COMMENTER, COLLABORATOR, MANAGER];
const UP_TO_REVIEWER = [...UP_TO_MANAGER, REVIEWER];

/** By the role of whoever gives them. */
export const ASSIGNABLE_ROLES: RoleTable = {
  [CREATOR]: UP_TO_MANAGER,
  [ADMIN]: UP_TO_MANAGER,
  [REVIEWER]: UP_TO_MANAGER,
  [MANAGER]: UP_TO_MANAGER,
};
export const TRAINING_ASSIGNABLE_ROLES: RoleTable = {
  [CREATOR]: UP_TO_REVIEWER,
  [ADMIN]: UP_TO_REVIEWER,
  [REVIEWER]: UP_TO_REVIEWER,
  [MANAGER]: UP_TO_MANAGER,
};

type WithRole = Pick<ItemMembership, 'role'>;

/** The roles that the viewer may give to a member; nothing where the viewer may not touch that member. */
export const rolesToOffer = (mine: WithRole, theirs: WithRole, isTrainingCase: boolean) =>
  theirs.role !== CREATOR && ItemMembership.hasEqualOrHigherPriorityRole(mine, theirs)
    ? (isTrainingCase ? TRAINING_ASSIGNABLE_ROLES : ASSIGNABLE_ROLES)[mine.role ?? '']
    : undefined;

/** Somebody from the address book has none, and can be neither invited nor written to. */
export const hasAccount = ({ isrl }: Pick<Agent, 'isrl'>) =>
  typeof isrl?.classId === 'number' && isrl.classId !== ClassId.CONTACT;

export const roleForInvitation = (agent: Pick<Agent, 'isrl'>, isDraft: boolean) => {
  if (!hasAccount(agent)) return undefined;
  if (agent.isrl?.classId === ClassId.MACHINE) return COMMENTER;
  return isDraft ? COLLABORATOR : SOLVER;
};

/** Of several, the earliest. */
export const membershipOfAgent = (memberships: readonly ItemMembership[] | undefined, { isrl }: Agent) =>
  memberships
    ?.filter((membership) => isrl && isrlUtils.isEqual(ItemMembership.getMemberIsrl(membership), isrl))
    .sort((a, b) => Number(a.createdAt ?? 0) - Number(b.createdAt ?? 0))[0];
