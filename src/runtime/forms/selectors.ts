/*
 * Looks up the fields kept under about, undefined if there are none.
 */
import type { AppState } from '@/runtime/store/state';

export const keptForm = (state: AppState, about: string) => state.FORMS?.[about];
