/*
 * Tells whether the user has refused a reminder; a missing slice or an unknown key means no.
 */
import type { AppState } from '@/runtime/store/state';

export const shouldNotShowReminder = (state: AppState, key?: string | null): boolean =>
  Boolean(state.REMINDERS?.[key ?? '']);
