/*
 * Feeds task actions to the reducer and checks which running tasks the selector then finds for a
 * screen. At the end all of them are cancelled through the held tasks, which also leaves no timer
 * running.
 */
import { runSaga, type Task } from 'redux-saga';
import { delay } from 'typed-redux-saga';
import {
  addReduxTaskToSagasKey,
  removeAllReduxTasksFromSagasKey,
  removeReduxTaskFromSagasKey,
} from './actions';
import { cancelHeldTasks } from './heldTasks';
import { reduxTasksForKey } from './selectors';
import { generalReducer } from './slice';

/**
 * The long delay keeps the task running through the test: one that has ended is forgotten and no
 * longer found.
 */
const run = (): Task =>
  runSaga({}, function* () {
    yield* delay(10_000);
  });
/**
 * The explicit undefined makes the reducer begin with its initial state instead of taking the
 * first action for it.
 */
const after = (...actions: { type: string }[]) => ({ GENERAL: actions.reduce(generalReducer, undefined) });

test('a screen finds the tasks that it started, to cancel them when it goes', () => {
  const [one, two, other] = [run(), run(), run()];
  const added = [
    addReduxTaskToSagasKey('screen', one),
    addReduxTaskToSagasKey('screen', two),
    addReduxTaskToSagasKey('other screen', other),
    addReduxTaskToSagasKey(undefined, one),
    addReduxTaskToSagasKey('screen'),
  ];
  expect(reduxTasksForKey(after(...added), 'screen')).toEqual([one, two]);
  expect(reduxTasksForKey(after(...added, removeReduxTaskFromSagasKey('screen', one)), 'screen')).toEqual([
    two,
  ]);
  const emptied = after(...added, removeAllReduxTasksFromSagasKey('screen'));
  expect(emptied.GENERAL?.WORKFLOW_KEY_TO_TASKS_MAP.screen).toEqual([]);
  expect(reduxTasksForKey(emptied, 'other screen')).toEqual([other]);

  // Taking tasks off the lists stopped none of them, so all three are still held and can be
  // cancelled.
  cancelHeldTasks();
  expect([one, two, other].map((task) => task.isCancelled())).toEqual([true, true, true]);
});
