import type { State } from '../state';

/** Whether a user may listen to what happens in a chat or in the solving of a case. */
export function canJoin(state: State, userId: number, _kind: 'chat' | 'insight', _id: string): boolean {
  return state.users.has(userId);
}
