import { readIsrlOf } from '../isrl';
import { found, NO_RIGHT, Refusal } from '../refusal';
import type { Area } from '../router';
import { type Case, seedCases } from '../seed/cases';
import type { State } from '../state';
import type { User } from './users';

declare module '../state' {
  interface State {
    /** By their uuid, the newest first. */
    cases: Map<string, Case>;
    /** User id and case uuid → how far the user's own answer has come. */
    insights: Map<string, 'IP' | 'F'>;
  }
}

export const membershipOf = (item: Case, user: User) =>
  item.members.find(({ member_isrl, status }) => member_isrl === user.isrl && status === 'A');

export const insightKey = (user: Pick<User, 'id'>, item: Case) => `${user.id}:${item.uuid}`;

/** Published cases are open to every member of the service. */
export const maySee = (item: Case, user: User): boolean =>
  item.status === 'PUB' || user.is_staff || membershipOf(item, user) !== undefined;

export function caseFor(state: State, user: User, isrl: string): Case {
  const item = found(state.cases.get(`${readIsrlOf('case', isrl)}`), 'Case');
  if (!maySee(item, user))
    throw new Refusal('Not authorized', 'You do not have access to this case.', NO_RIGHT);
  return item;
}

/** Whether a user may listen to what happens in a chat or in the solving of a case. */
export function canJoin(state: State, userId: number, kind: 'chat' | 'insight', id: string): boolean {
  const user = state.users.get(userId);
  const item = [...state.cases.values()].find(
    (entry) => id === (kind === 'chat' ? entry.chat_uuid : entry.isrl),
  );
  return user !== undefined && item !== undefined && maySee(item, user);
}

export const cases: Area = {
  seed(state) {
    state.cases = seedCases();
    const solved = [...state.cases.values()].flatMap((item) =>
      item.members
        .slice(0, item.num_solves)
        .map(
          ({ member_isrl }) =>
            [insightKey({ id: Number(readIsrlOf('user', member_isrl)) }, item), 'F'] as const,
        ),
    );
    state.insights = new Map(solved);
  },
  // Their own calls come with the case screen; feeds, links, chats and searches read them already.
  routes: [],
};
