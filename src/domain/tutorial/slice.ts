import type { UnknownAction } from '@reduxjs/toolkit';
import { toCamelKeys } from '@/base/keyCase';
import { TutorialKey, tutorialActions } from './actions';

/** True for each hint that the user has seen. A missing flag is one not seen. */
export type TutorialState = Partial<Record<TutorialKey, boolean>>;

declare module '@/runtime/store/state' {
  interface AppState {
    TUTORIAL?: TutorialState;
  }
}

export const INITIAL_STATE: TutorialState = Object.fromEntries(
  Object.values(TutorialKey).map((key) => [key, false]),
);

export const tutorialReducer = (state = INITIAL_STATE, action: UnknownAction): TutorialState => {
  if (tutorialActions.setTutorialViewed.match(action)) {
    const { tutorialKey, viewed } = action.payload;
    return tutorialKey ? { ...state, [tutorialKey]: viewed } : state;
  }
  if (tutorialActions.setTutorialState.match(action)) {
    const flags = toCamelKeys<TutorialState>(action.payload.state ?? {});
    return Object.keys(flags).length > 0 ? flags : INITIAL_STATE;
  }
  return state;
};
