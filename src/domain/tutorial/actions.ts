import { createAction } from '@reduxjs/toolkit';
import { createRequestTypes } from '@/base/requestTypes';

/** The hints that are shown once. */
export const TutorialKey = {
  HAS_SHOWN_CREATE_INFORMATION_MODAL: 'hasShownCreateInformationModal',
  HAS_SHOWN_SET_GOALS_MODAL: 'hasShownSetGoalsModal',
  HAS_SHOWN_VLM_NOTIFICATION_MODAL: 'hasShownVlmNotificationModal',
  HAS_SHOWN_IMPACT_HOME_PROMPT: 'hasShownImpactHomePrompt',
  HAS_SHOWN_PRIVATE_ASK_TUTORIAL_TOOLTIP: 'hasShownPrivateAskTutorialTooltip',
} as const;
export type TutorialKey = (typeof TutorialKey)[keyof typeof TutorialKey];

export const tutorialActionTypes = {
  SET_TUTORIAL_VIEWED: createRequestTypes('TUTORIAL:SET_TUTORIAL_VIEWED'),
  SET_TUTORIAL_STATE: 'TUTORIAL:SET_TUTORIAL_STATE',
} as const;

export const tutorialActions = {
  /** Holds on the device at once, and is then told to the service. */
  setTutorialViewed: createAction(
    tutorialActionTypes.SET_TUTORIAL_VIEWED.REQUEST,
    (tutorialKey: TutorialKey, viewed: boolean) => ({ payload: { tutorialKey, viewed } }),
  ),
  setTutorialState: createAction(
    tutorialActionTypes.SET_TUTORIAL_STATE,
    (state?: Record<string, boolean> | null) => ({ payload: { state } }),
  ),
};
