/*
 * Holds one flag that the start action raises and the finish action lowers by going back to the
 * initial state.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { finishOnboarding, startOnboarding } from './actions';

interface OnboardingState {
  /** The user is being asked for what the profile still lacks. */
  isOnboarding: boolean;
}

declare module '@/runtime/store/state' {
  interface AppState {
    ONBOARDING?: OnboardingState;
  }
}

export const INITIAL_ONBOARDING_STATE: OnboardingState = { isOnboarding: false };

export const onboardingReducer = (
  state = INITIAL_ONBOARDING_STATE,
  action: UnknownAction,
): OnboardingState => {
  if (startOnboarding.match(action)) return { isOnboarding: true };
  // Other actions return the same object, so subscribers see no change.
  return finishOnboarding.match(action) ? INITIAL_ONBOARDING_STATE : state;
};
