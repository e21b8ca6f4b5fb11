/*
 * Runs the reducer and the selector together, without a store, to pin how a refusal is kept, taken
 * back and left alone.
 */
import { notificationReminderActions } from './actions';
import { shouldNotShowReminder } from './selectors';
import { INITIAL_STATE, remindersReducer } from './slice';

test('a reminder is shown until the user refuses it, and again when the user thinks better of it', () => {
  const refuse = (state: typeof INITIAL_STATE, isRefused: boolean, key?: string) =>
    remindersReducer(state, notificationReminderActions.setDoNotShowReminder(key, isRefused));
  const refused = refuse(INITIAL_STATE, true, 'APP_NOTIFICATIONS');
  const isHidden = (REMINDERS?: typeof refused) => shouldNotShowReminder({ REMINDERS }, 'APP_NOTIFICATIONS');

  // An absent slice and an empty one both count as not refused.
  expect([undefined, INITIAL_STATE, refused].map(isHidden)).toEqual([false, false, true]);
  expect(isHidden(refuse(refused, false, 'APP_NOTIFICATIONS'))).toBe(false);
  // Without a key the reducer must return the very same object, hence toBe and not toEqual.
  expect(refuse(refused, true)).toBe(refused);
  expect(isHidden(refuse(refused, true, 'GoalsModal'))).toBe(true);
});
