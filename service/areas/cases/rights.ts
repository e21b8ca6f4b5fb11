import { readIsrlOf } from '../../isrl';
import { found, NO_RIGHT, Refusal } from '../../refusal';
import type { State } from '../../state';
import { groupsOf, isInGroup } from '../directory';
import type { User } from '../users';
import { type Case, isTraining, type Member, ROLES } from './records';

type Somebody = Pick<User, 'id'>;

export const rankOf = (role: string | undefined) => ROLES.indexOf(role ?? '');

export const isOwn = (member: Member, user: Somebody) =>
  member.kind === 'user' && member.agent_id === user.id;

/** In person, or through a group. */
export const isHeldBy = (member: Member, user: Somebody) =>
  isOwn(member, user) || (member.group !== undefined && isInGroup(member.group, user));

/** The user's own membership, else the highest of their groups'. An invitation counts. */
export function membershipOf(item: Case, user: Somebody): Member | undefined {
  const held = item.members.filter((member) => isHeldBy(member, user));
  return (
    held.find((member) => isOwn(member, user)) ?? held.sort((a, b) => rankOf(b.role) - rankOf(a.role))[0]
  );
}

export const hasRole = (item: Case, user: Somebody, atLeast: string) =>
  rankOf(membershipOf(item, user)?.role) >= rankOf(atLeast);

/** The cases in which the user takes part, in person or through a group. */
export function casesOf(state: State, user: User): Case[] {
  const all = [user, ...groupsOf(state, user)].flatMap(({ isrl }) => [
    ...(state.casesByMember.get(isrl) ?? []),
  ]);
  return [...new Set(all)].filter(({ status }) => status !== 'DEL');
}

// The app reads these once, when a case is entered. So they name the collective and the chat from the start,
// and whoever holds other people's answers keeps them back until the user's own are in.
const READ = ['V_I', 'V_M', 'V_N', 'P_IN', 'V_IC', 'V_C'] as const;
const BELONG = [...READ, 'V_IN', 'U_EM', 'R_EM'] as const;
const TAKE_PART = [...BELONG, 'E_IN', 'A_C', 'U_C', 'D_C'] as const;
const EDIT = [...TAKE_PART, 'E_I', 'E_IM', 'E_N'] as const;
const MANAGE = [...EDIT, 'I_M', 'A_M', 'U_M', 'R_M', 'P_I', 'UP_I'] as const;
const OWN = [...MANAGE, 'D_I'] as const;

export type Action = (typeof OWN)[number] | 'A_EM' | 'AC_IN';

const ACTIONS_OF_ROLE: Record<string, readonly Action[]> = {
  S: TAKE_PART,
  V: BELONG,
  COM: TAKE_PART,
  COL: EDIT,
  M: MANAGE,
  R: MANAGE,
  A: OWN,
  CR: OWN,
};

/** Once others solve a training case, its findings have to stay as they are. */
const isFrozen = (item: Case) =>
  item.status === 'CL' || (isTraining(item) && ['APPR', 'PUB', 'O'].includes(item.status));

/** The most that somebody gets who comes by themselves. A commenter reads the answers, which would spoil a training case. */
export const guestRole = (item: Case) => (isTraining(item) && item.status !== 'O' ? 'S' : 'COM');

export const openRole = (item: Case) => (item.audience === 'PUB' ? guestRole(item) : undefined);

export function allowedActions(item: Case, user: User): Action[] {
  if (item.status === 'DEL') return [];
  const member = membershipOf(item, user);
  if (!member) {
    if (item.audience === 'PUB') return [...READ, 'A_EM'];
    return user.is_staff ? [...READ] : [];
  }
  const actions = (ACTIONS_OF_ROLE[member.role] ?? []).filter(
    (action) => action !== 'E_N' || !isFrozen(item),
  );
  return member.status === 'I' ? [...actions, 'AC_IN'] : actions;
}

export const may = (item: Case, user: User, action: Action) => allowedActions(item, user).includes(action);
export const maySee = (item: Case, user: User) => may(item, user, 'V_I');

export const notAllowed = (desc: string) => new Refusal('Not authorized', desc, NO_RIGHT);

/** The case itself, or a refusal when the user may not do that in it. */
export function check(item: Case, user: User, action: Action = 'V_I'): Case {
  if (!maySee(item, user)) throw notAllowed('You do not have access to this case.');
  if (!may(item, user, action)) throw notAllowed('Your role in this case does not allow this.');
  return item;
}

export const caseOfUuid = (state: State, uuid: string): Case => found(state.cases.get(uuid), 'Case');
export const caseOfIsrl = (state: State, isrl: string) => caseOfUuid(state, `${readIsrlOf('case', isrl)}`);

export const caseFor = (state: State, user: User, isrl: string, action?: Action): Case =>
  check(caseOfIsrl(state, isrl), user, action);

export function caseOfChatFor(state: State, user: User, chatUuid: string, action: Action = 'V_IC'): Case {
  const item = state.casesByChat.get(chatUuid);
  if (!item) throw notAllowed('You do not have access to this chat.');
  return check(item, user, action);
}

/** Whether a user may listen to what happens in a chat or in the solving of a case. */
export function canJoin(state: State, userId: number, kind: 'chat' | 'insight', id: string): boolean {
  try {
    const user = found(state.users.get(userId), 'User');
    return Boolean(kind === 'chat' ? caseOfChatFor(state, user, id) : caseFor(state, user, id));
  } catch (error) {
    if (error instanceof Refusal) return false;
    throw error;
  }
}
