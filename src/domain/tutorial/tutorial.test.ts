import { TutorialKey, tutorialActions } from './actions';
import { mapClientTutorialsToServer, mapServerTutorialsToClient } from './mapping';
import { tutorialSelectors } from './selectors';
import { INITIAL_STATE, tutorialReducer } from './slice';

const seenGoals = tutorialReducer(
  undefined,
  tutorialActions.setTutorialViewed(TutorialKey.HAS_SHOWN_SET_GOALS_MODAL, true),
);

test('a hint once seen stays so until the service tells otherwise', () => {
  expect(tutorialSelectors.hasShownSetGoalsModal({ TUTORIAL: seenGoals })).toBe(true);
  expect(tutorialSelectors.hasShownSetGoalsModal({})).toBe(false);

  const told = (state?: Record<string, boolean>) =>
    tutorialReducer(seenGoals, tutorialActions.setTutorialState(state));
  expect(told({ has_shown_set_goals_modal: true })).toEqual({ hasShownSetGoalsModal: true });
  expect(told({})).toEqual(INITIAL_STATE);
  expect(told()).toEqual(INITIAL_STATE);
});

test('the service keeps each flag in a list', () => {
  expect(mapServerTutorialsToClient({ has_shown_set_goals_modal: [1], x: [1] })).toEqual(seenGoals);
  expect(mapServerTutorialsToClient({ hasShownSetGoalsModal: [1] })).toEqual(seenGoals);
  expect(mapServerTutorialsToClient({ has_shown_set_goals_modal: [] })).toEqual(INITIAL_STATE);
  expect(mapServerTutorialsToClient(null)).toEqual(INITIAL_STATE);
  expect(mapClientTutorialsToServer(seenGoals)).toEqual({
    has_shown_create_information_modal: [0],
    has_shown_set_goals_modal: [1],
    has_shown_vlm_notification_modal: [0],
    has_shown_impact_home_prompt: [0],
    has_shown_private_ask_tutorial_tooltip: [0],
  });
});
