import { INITIAL_STATE } from '@/domain/myUser/slice';
import type { StoredState } from '@/runtime/persistence/types';

export const PERSISTED_VERSION = 7;

const renameSlice =
  (from: string, to: string) =>
  ({ [from]: slice, ...state }: StoredState): StoredState => ({ ...state, [to]: { ...(slice as object) } });

const dropInbox = (state: StoredState): StoredState => ({ ...state, INBOX: undefined });

/** By the version that each one leads to. */
export const migrations: Record<number, (state: StoredState) => StoredState> = {
  2: () => ({}),
  3: dropInbox,
  4: dropInbox,
  5: (state) => ({ ...state, MY_USER: { ...INITIAL_STATE, USER: { ...(state.MY_USER as object) } } }),
  6: renameSlice('APP', 'APP_INFO'),
  7: renameSlice('INBOX2', 'INBOX'),
};

/** Runs all migrations above the stored version, in order. */
export const migrate = (state: StoredState, version = -1): StoredState =>
  Object.entries(migrations)
    .filter(([target]) => Number(target) > version && Number(target) <= PERSISTED_VERSION)
    .reduce((migrated, [, step]) => step(migrated), state);
