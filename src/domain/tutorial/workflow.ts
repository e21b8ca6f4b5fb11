import { call, put, select } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { captureException } from '@/base/reports';
import { myUserActions } from '@/domain/myUser/actions';
import { API_FIELDS } from '@/models/user';
import { outlineAction } from '@/runtime/store/handles';
import { leading, type Watcher } from '@/runtime/watchers';
import { type tutorialActions, tutorialActionTypes } from './actions';
import { mapClientTutorialsToServer } from './mapping';
import { tutorialSelectors } from './selectors';
import type { TutorialState } from './slice';

/** Gives the errors, of which a success has none; nothing when the login changed meanwhile. */
function* save(flags: TutorialState) {
  let end: (errors: ServiceError[] | null) => void = () => undefined;
  const ended = new Promise<ServiceError[] | null>((resolve) => {
    end = resolve;
  });
  yield* put(
    myUserActions.updateUser({
      userDict: { [API_FIELDS.TUTORIALS_COMPLETED]: mapClientTutorialsToServer(flags) },
      successCallback: () => end([]),
      failureCallback: ({ errors }) => end(errors),
      alwaysCallback: () => end(null),
    }),
  );
  return yield* call(() => ended);
}

/** The device knows already that the hint was seen; now the user's other devices learn it too. */
function* _setTutorialViewed(action: ReturnType<typeof tutorialActions.setTutorialViewed>) {
  let saved: TutorialState;
  do {
    saved = yield* select(tutorialSelectors.getTutorialState);
    const errors = yield* save(saved);
    if (!errors) return;
    if (errors.length > 0) {
      const warning = new Error('Failed to update user tutorials');
      captureException(warning, { action: outlineAction(action), errors, level: 'warning' });
      return;
    }
    // Hints that were seen during the call have yet to be told.
  } while ((yield* select(tutorialSelectors.getTutorialState)) !== saved);
}

export const tutorialSagas: Watcher[] = [
  leading(tutorialActionTypes.SET_TUTORIAL_VIEWED.REQUEST, _setTutorialViewed),
];
