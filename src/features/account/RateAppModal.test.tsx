/*
 * Renders the rating dialog with a real store and presses its buttons the way a user would.
 * Tracking calls, dispatched actions and the step back are written to one list of strings, so the
 * tests check their order relative to each other and not just that they happened.
 */
import { configureStore, type UnknownAction } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import * as analytics from '@/base/analytics';
import { RateAppModal } from './RateAppModal';

/**
 * Hoisted, because vi.mock is moved above the imports and its factory needs this object there.
 */
const store = vi.hoisted(() => ({ openStoreRating: vi.fn() }));
vi.mock('@/base/device/storeRating', () => store);

/** Actions, analytics and the way back, in their order. */
const open = () => {
  const events: string[] = [];
  const tell = (...words: unknown[]) => void events.push(words.join(' '));
  vi.spyOn(analytics, 'track').mockImplementation((object, action, more) =>
    tell(object.replace('app_review_prompt_', ''), action, ...Object.values(more ?? {})),
  );
  const reducer = (state = {}, { type, payload }: UnknownAction) => {
    // Leaves out Redux's own start-up actions, whose types begin with @@.
    if (!type.startsWith('@@')) tell(type, ...Object.values(payload ?? {}));
    return state;
  };
  render(
    <Provider store={configureStore({ reducer })}>
      <RateAppModal navigation={{ canGoBack: () => true, goBack: () => tell('back') }} />
    </Provider>,
  );
  // Checks the two events of the opening and empties the list in the same step, so each test sees
  // just what follows.
  expect(events.splice(0)).toEqual(['rate viewed', 'APP_INFO_PERSISTED:SET_LAST_RATING_TIME']);
  return events;
};

/**
 * The async act lets pending promises settle, such as the answer from the store, before the next
 * press.
 */
const press = (name: string) =>
  act(async () => void fireEvent.click(screen.getByRole('button', { name: RegExp(name) })));

afterEach(() => vi.restoreAllMocks());

// The second button is pressed twice in each row, yet its events are expected once: a dialog that
// is closing must not answer again. In the third row the store does not open, so the confirmation
// is missing.
test.each([
  ['Yes', 'Not now', true, ['rate clicked true', 'back', 'dismiss clicked RateApp']],
  ['Yes', 'Sure!', true, ['rate clicked true', 'back', 'redirect clicked', 'redirect confirmed']],
  ['Yes', 'Sure!', false, ['rate clicked true', 'back', 'redirect clicked']],
  ['Could be', 'Dismiss', true, ['rate clicked false', 'back', 'dismiss clicked SubmitFeedback']],
])('"%s", then "%s" twice (the store opens: %s)', async (first, second, opens, expected) => {
  store.openStoreRating.mockResolvedValue(opens);
  const events = open();
  for (const name of [first, second, second]) await press(name);
  expect(events).toEqual(expected);
});

test('feedback goes out as it was typed, but not when it is blank', async () => {
  const events = open();
  await press('Could be');
  for (const value of [' \n', ' Dosage tables ']) {
    fireEvent.change(screen.getByRole('textbox'), { target: { value } });
    await press('Submit');
  }
  // The slice skips the event of the first answer. The blank text leaves no trace, as Submit is
  // disabled for it. The two spaces in the pattern are the separator added by join and the one
  // typed before the text, which shows that nothing is trimmed.
  expect(events.slice(1)).toEqual([
    'back',
    expect.stringMatching(/FEEDBACK\w+ {2}Dosage tables $/),
    'submit_feedback confirmed',
  ]);
});
