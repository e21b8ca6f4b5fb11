import type { Transform } from './transforms';

/** Slices in their stored form, by name. */
export type StoredState = Record<string, unknown>;

export interface PersistConfig {
  /** Names the copy in the encrypted store. */
  key: string;
  version: number;
  /** One for each slice that is kept. */
  transforms: readonly Transform[];
  /** Brings a copy of an older version up to date. A copy may also come without any version. */
  migrate: (state: StoredState, version: number | undefined) => StoredState;
  /** Hears of each step. Names and sizes only: the state is what patients and colleagues trusted the app with. */
  log?: (step: string, facts: Record<string, unknown>) => void;
}

export interface Persistor {
  /** Gives the store what was kept, and keeps its slices from then on. */
  restore: () => Promise<void>;
  /** Writes at once what still waits to be written. */
  flush: () => Promise<void>;
  /** Stops writing; what waits to be written is forgotten. */
  pause: () => void;
  /** Removes the copy, and whatever `wipe` removes, and then writes the state of that moment anew. */
  renew: (wipe: () => Promise<unknown>) => Promise<void>;
}
