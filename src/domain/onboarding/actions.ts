/*
 * Two signals without payload that mark the beginning and the end of onboarding; the reducer turns
 * them into a flag.
 */
import { createAction } from '@reduxjs/toolkit';

export const onboardingActionTypes = {
  ONBOARDING_STARTED: 'ONBOARDING:STARTED',
  ONBOARDING_FINISHED: 'ONBOARDING:FINISHED',
} as const;

export const startOnboarding = createAction(onboardingActionTypes.ONBOARDING_STARTED);
export const finishOnboarding = createAction(onboardingActionTypes.ONBOARDING_FINISHED);
