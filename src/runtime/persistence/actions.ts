import type { StoredState } from './types';

export const RESTORE_SLICES = 'PERSISTENCE:RESTORE_SLICES';

/** Replaces whole slices by what was kept of them. */
export const restoreSlices = (slices: StoredState) => ({ type: RESTORE_SLICES, payload: slices }) as const;
