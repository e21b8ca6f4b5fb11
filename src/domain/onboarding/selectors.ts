/*
 * Tells whether onboarding is under way, false while the state lacks its slice.
 */
import type { AppState } from '@/runtime/store/state';

export const isOnboarding = (state: AppState): boolean => state.ONBOARDING?.isOnboarding ?? false;
