import type { AppState } from '@/runtime/store/state';
import { TutorialKey } from './actions';
import { INITIAL_STATE, type TutorialState } from './slice';

const getTutorialState = (state: AppState): TutorialState => state.TUTORIAL ?? INITIAL_STATE;

const isSeen =
  (key: TutorialKey) =>
  (state: AppState): boolean =>
    Boolean(getTutorialState(state)[key]);

export const tutorialSelectors = {
  getTutorialState,
  hasShownCreateInformationModal: isSeen(TutorialKey.HAS_SHOWN_CREATE_INFORMATION_MODAL),
  hasShownSetGoalsModal: isSeen(TutorialKey.HAS_SHOWN_SET_GOALS_MODAL),
  hasShownVlmNotificationModal: isSeen(TutorialKey.HAS_SHOWN_VLM_NOTIFICATION_MODAL),
  hasShownImpactHomePrompt: isSeen(TutorialKey.HAS_SHOWN_IMPACT_HOME_PROMPT),
  hasShownPrivateAskTutorialTooltip: isSeen(TutorialKey.HAS_SHOWN_PRIVATE_ASK_TUTORIAL_TOOLTIP),
};
