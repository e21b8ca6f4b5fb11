/*
 * Tests the prompt that edits one profile field, with the real reducers and the inputs of several
 * kinds of field. `edit` draws it over a store that records the actions and has no middleware, so
 * requests stay open until a test calls their callbacks or dispatches a result. Most tests then
 * type, press and compare what "Save" would send. Errors go to mocks, which are cleared before
 * each test.
 */
import { configureStore, Tuple, type UnknownAction } from '@reduxjs/toolkit';
import { act, cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { Provider } from 'react-redux';
import { storeReducer } from '@/app/rootReducer';
import { myUserActionTypes, type UpdateUserPayload } from '@/domain/myUser/actions';
import { startOnboarding } from '@/domain/onboarding/actions';
import { profileActions } from '@/domain/profile/actions';
import { tagActions } from '@/domain/tags/actions';
import { Affiliation, Association } from '@/models/affiliation';
import { Specialty, Tag } from '@/models/tag';
import { User } from '@/models/user';
import type { AppState } from '@/runtime/store/state';
import { UpdateUserPrompt, type UpdateUserPromptProps } from './UpdateUserPrompt';

/**
 * Created with `vi.hoisted` because the factory below returns this object and runs before the rest
 * of the module.
 */
const failures = vi.hoisted(() => ({ showError: vi.fn(), showFailure: vi.fn(), hideError: vi.fn() }));
vi.mock('@/ui/overlay/failures', () => failures);
// Runs the callback at once, as there is no splash screen to wait for.
vi.mock('@/runtime/bootSplash', () => ({
  callbackOnBootsplashIsHidden: (callback: () => void) => callback(),
}));
beforeEach(() => vi.clearAllMocks());

const user = User.fromJS({ id: 7, fullName: 'Ada', community: 'HP' });

/**
 * Draws the prompt for one field and returns the means to drive it. `props` come last, so a test
 * can replace the user as well.
 */
const edit = async (
  apiField: UpdateUserPromptProps['apiField'],
  props: Partial<UpdateUserPromptProps> = {},
) => {
  const sent: UnknownAction[] = [];
  const store = configureStore({
    // Records each action before the real reducer sees it, including those that Redux sends itself
    // when the store is created.
    reducer: (state: AppState | undefined, action: UnknownAction) => {
      sent.push(action);
      return storeReducer(state, action);
    },
    // An empty list of middleware: no side effects run, and no check objects to callbacks in the
    // actions.
    middleware: () => new Tuple(),
  });
  render(
    <Provider store={store}>
      <UpdateUserPrompt user={user} apiField={apiField} {...props} />
    </Provider>,
  );
  await screen.findByRole('button', { name: 'Save' });
  // Filters the record anew at each call, so it includes updates that were sent after `edit`
  // returned.
  const updates = () =>
    sent
      .filter(({ type }) => type === myUserActionTypes.UPDATE_USER.REQUEST)
      .map(({ payload }) => payload as UpdateUserPayload);
  return {
    sent,
    dispatch: (action: UnknownAction) => act(() => void store.dispatch(action)),
    updates,
    // Compares with exactly 1, so showing the progress twice for one save would fail, too.
    isInProgress: () => store.getState().PROGRESS?.main.progressBarCounter === 1,
    /** What a press on "Save" sends. */
    saved: () => {
      // Updates from before are counted first, so only what this very press sends is returned, and
      // `undefined` when it sends nothing.
      const before = updates().length;
      fireEvent.click(screen.getByText('Save'));
      const [update] = updates().slice(before);
      // Ends the request without success or failure, so the same prompt can be saved again later
      // in the test.
      act(() => update?.alwaysCallback?.());
      return update?.userDict;
    },
  };
};

const field = () => screen.getByTestId<HTMLInputElement>('Input-SearchSingle');
const type = (value: string) => fireEvent.change(field(), { target: { value } });
const press = (...keys: string[]) => {
  for (const key of keys) fireEvent.keyDown(field(), { key });
};
/**
 * `queryAllByRole` gives an empty list when no entries are shown, where `getAllByRole` would
 * throw.
 */
const options = () => screen.queryAllByRole('option').map((option) => option.textContent);

test('a double press saves once, and a failed save keeps what was typed for another try', async () => {
  const onPrimaryPress = vi.fn();
  const { updates, saved, isInProgress } = await edit('full_name', { onPrimaryPress });
  expect(screen.getByText('Edit name')).toBeTruthy();
  // The user's name is just "Ada", and a single name is refused before anything is sent.
  saved();
  expect(failures.showError).toHaveBeenCalledWith('Please enter a first and last name');

  type(' Ada Lovelace ');
  const button = screen.getByText('Save');
  // Both clicks happen inside one `act`, so the second comes before the button could be redrawn as
  // disabled. The prompt has to block it without waiting for a render.
  act(() => {
    button.click();
    button.click();
  });
  expect(updates()).toHaveLength(1);
  // While the request runs, the progress is shown and the field is locked.
  expect([isInProgress(), field().readOnly]).toEqual([true, true]);

  const errors = [{ title: 'Busy' }];
  act(() => {
    updates()[0]?.failureCallback?.({ errors });
    updates()[0]?.alwaysCallback?.();
  });
  expect(failures.showFailure).toHaveBeenCalledWith(errors);
  // The field keeps its spaces after the failure; they are trimmed only in what is sent and handed
  // on.
  expect([isInProgress(), field().readOnly, field().value]).toEqual([false, false, ' Ada Lovelace ']);
  expect(onPrimaryPress).not.toHaveBeenCalled();

  expect(saved()).toEqual({ full_name: 'Ada Lovelace' });
  // Only success calls `onPrimaryPress`; the failure before did not.
  act(() => updates()[1]?.successCallback?.({ user }));
  expect(onPrimaryPress).toHaveBeenCalledWith('Ada Lovelace');
});

test('a late answer says nothing to who has cancelled, and leads nobody on who has cancelled or left', async () => {
  const onPrimaryPress = vi.fn();
  const { updates, saved } = await edit('full_name', { onPrimaryPress });
  type('Ada Lovelace');
  saved();
  fireEvent.click(screen.getByText('Cancel'));
  // Arrives after "Cancel", so no message may appear, though the prompt is still mounted.
  updates()[0]?.failureCallback?.({ errors: [{ title: 'Timed out' }] });
  expect(failures.showFailure).not.toHaveBeenCalled();
  act(() => {
    updates()[0]?.successCallback?.({ user });
    updates()[0]?.alwaysCallback?.();
  });
  saved();
  // Now the prompt is gone altogether when the second answer comes, and that must not lead on
  // either.
  cleanup();
  updates()[1]?.successCallback?.({ user });
  expect(onPrimaryPress).not.toHaveBeenCalled();
});

test('hooks can stop both buttons', async () => {
  const onSecondaryPress = vi.fn();
  const hook = vi.fn();
  const { updates, saved } = await edit('about', {
    title: '',
    onPrimaryPrePressHook: hook,
    onSecondaryPrePressHook: hook,
    onSecondaryPress,
  });
  // An empty title leaves the heading out instead of falling back to the default one.
  expect(screen.queryByText(/^Edit/)).toBeNull();
  type(' Hello ');
  saved();
  fireEvent.click(screen.getByText('Cancel'));
  // The hook returned `undefined`, which stops both the save and the cancelling.
  expect([updates().length, onSecondaryPress.mock.calls.length]).toEqual([0, 0]);
  // From here on the hook returns true and both buttons work.
  hook.mockReturnValue(true);
  fireEvent.click(screen.getByText('Cancel'));
  expect(saved()).toEqual({ about: 'Hello' });
  expect(onSecondaryPress).toHaveBeenCalledWith('Hello');
});

test('a role is found by its letters and picked by key or press; what is only typed is none', async () => {
  const { saved } = await edit('role');
  // The list is offered before anything is typed.
  expect(options().slice(0, 3)).toEqual(['Advanced Practice Registered Nurse', 'Attending', 'Audiologist']);

  // Beginnings of words are enough, even with letters left out between them.
  type('resp thera');
  expect(options()).toEqual(['Respiratory Therapist', 'Respiratory Therapy Student']);
  // The text matches entries, but none was picked, so there is no role to save.
  expect(saved()).toBeUndefined();
  expect(failures.showError).toHaveBeenCalledWith('Please select a valid role');

  // There are two entries. Up from no active row goes to index 1, down wraps to 0, and up wraps to
  // 1 again, so the student is active.
  press('ArrowUp', 'ArrowDown', 'ArrowUp');
  const active = screen.getByRole('option', { selected: true });
  expect(field().getAttribute('aria-activedescendant')).toBe(active.id);
  press('Enter');
  // After the pick the field shows the title and the list is closed.
  expect([field().value, options()]).toEqual(['Respiratory Therapy Student', []]);
  expect(saved()).toEqual({ role: 'RTS' });

  // A letter is missing, yet "Attending" is found, and Return takes it as the first entry without
  // an arrow key.
  type('atend');
  press('Enter');
  expect(saved()).toEqual({ role: 'A' });
  // Nothing matches, so Return has nothing to take and leaves the text alone.
  type('xyz');
  press('Enter');
  expect(field().value).toBe('xyz');

  // Emptying the field brings the whole list back, where the entry can be pressed.
  type('');
  fireEvent.click(screen.getByText('Audiologist'));
  expect(saved()).toEqual({ role: 'AUDIO' });
});

test('an institution comes from the search, and not from an older name typed over', async () => {
  // The position serves as id, so Riverside has 0. The last save of the test thereby shows that an
  // id of 0 counts as a chosen institution.
  const [riverside, hill] = ['Riverside', 'Hill Clinic'].map((name, id) => Association.fromJS({ id, name }));
  const { sent, dispatch, saved } = await edit('association', {
    user: User.fromJS({ currentAffiliation: Affiliation.fromJS({ association: riverside }) }),
  });
  expect([field().value, options()]).toEqual(['Riverside', []]);
  type('Hill');
  expect(sent.at(-1)).toMatchObject({ payload: { searchTerm: 'Hill' } });
  // A typed name without an id is refused, even though an institution was on file before.
  expect(saved()).toBeUndefined();
  expect(failures.showError).toHaveBeenCalledWith('Please select a valid institution');

  dispatch(profileActions.searchAssociationsSuccess([riverside as Association]));
  const pressed = screen.getByText('Riverside');
  dispatch(profileActions.searchAssociationsSuccess([hill as Association]));
  // The row for Riverside was replaced when the new results came. If rows were keyed by position,
  // this element would now stand for Hill Clinic, and the late press would pick it.
  fireEvent.click(pressed);
  expect(field().value).toBe('Hill');
  fireEvent.click(screen.getByText('Hill Clinic'));
  expect(saved()).toEqual({ association: { id: 1, name: 'Hill Clinic' } });

  // On a slow line the entries of the text before are still there.
  type('River');
  // The search for "River" is still open and no row is active, so Return must not take the
  // outdated first entry.
  press('Enter');
  expect(field().value).toBe('River');
  dispatch(profileActions.searchAssociationsSuccess([riverside as Association]));
  // The results alone don't end the search; the callback of the latest request does. After that
  // Return may take the first entry.
  act(() => sent.findLast(profileActions.searchAssociationsRequest.match)?.payload.successCallback?.());
  press('Enter');
  expect(saved()).toEqual({ association: { id: 0, name: 'Riverside' } });
});

test('specialties are chosen by press or by name, dropped again, and created once when they are new', async () => {
  const [heart, skin, bones] = ['Heart', 'Skin', 'Bones'].map((text) => Specialty.fromJS({ id: text, text }));
  const { sent, dispatch, saved } = await edit('specialties', {
    user: User.fromJS({ specialties: [heart] }),
  });
  dispatch(profileActions.searchSpecialtiesSuccess([heart, skin, bones] as Specialty[]));

  fireEvent.click(screen.getByRole('button', { name: 'Skin' }));
  type('bone');
  // Part of a name that is left behind in the field adds nothing to the list that is saved.
  fireEvent.blur(field());
  expect(saved()).toEqual({ specialties: [{ id: 'Heart' }, { id: 'Skin' }] });
  // The complete name with Return chooses "Bones", whatever its capitals.
  type('bones');
  press('Enter');
  const remove = screen.getByRole('button', { name: 'Remove Heart' });
  // A disabled state also applies to what lies inside an element, so the remove button must not
  // sit within the disabled pill.
  expect(remove.closest('[aria-disabled="true"]')).toBeNull();
  fireEvent.click(remove);
  // Choosing has emptied the field, and the remaining specialties keep the order in which they
  // were chosen.
  expect([field().value, saved()]).toEqual(['', { specialties: [{ id: 'Skin' }, { id: 'Bones' }] }]);

  // Differs from a chosen one only by capitals and a space, so it isn't offered as something new.
  type('SKIN ');
  expect(screen.queryByRole('button', { name: 'SKIN' })).toBeNull();
  // The second round chooses the same new name while the first creation is still open, and must
  // not send another request.
  for (const _ of [1, 2]) {
    type(' Teeth ');
    fireEvent.click(screen.getByRole('button', { name: 'Teeth' }));
  }
  const created = sent.filter(tagActions.postTag.match);
  expect(created).toHaveLength(1);
  // Only the answer brings the id; the new specialty then stands last in the saved list.
  act(() => created[0]?.payload.successCallback?.(Tag.fromJS({ id: 'new', name: 'Teeth' })));
  expect(saved()).toEqual({ specialties: [{ id: 'Skin' }, { id: 'Bones' }, { id: 'new' }] });
});

test('what was saved, and is taken out after all, is taken out at the service, too', async () => {
  const [heart, skin] = ['Heart', 'Skin'].map((text) => Specialty.fromJS({ id: text, text })) as Specialty[];
  const { dispatch, saved, updates } = await edit('specialties');
  dispatch(profileActions.searchSpecialtiesSuccess([heart, skin] as Specialty[]));
  for (const name of ['Heart', 'Skin']) fireEvent.click(screen.getByRole('button', { name }));
  saved();
  // With this answer both specialties count as saved, though the `user` prop still has none.
  act(() => updates()[0]?.successCallback?.({ user }));
  fireEvent.click(screen.getByRole('button', { name: 'Remove Skin' }));
  saved();
  const newest = User.fromJS({ specialties: [heart, skin] });
  // `withNewest` works the update out again from the user as the service has it now. That user
  // includes Skin from the first save, so its removal has to be applied there as well.
  expect(updates()[1]?.withNewest?.(newest)).toEqual({ specialties: [{ id: 'Heart' }] });
});

test.each([
  ['still being created', () => fireEvent.click(screen.getByRole('button', { name: 'Teeth' }))],
  ['only typed', () => undefined],
])('a new specialty is saved with the others, also when it is %s', async (_, pick) => {
  const { sent, saved, updates } = await edit('specialties');
  type('Teeth');
  pick();
  // No update goes out yet, because the new specialty has no id before its creation is answered.
  expect(saved()).toBeUndefined();
  const { successCallback, alwaysCallback } = sent.filter(tagActions.postTag.match)[0]?.payload ?? {};
  // The waiting save goes on after a promise, so `act` has to be async.
  await act(async () => {
    successCallback?.(Tag.fromJS({ id: 'new', name: 'Teeth' }));
    alwaysCallback?.();
  });
  // The update follows by itself, without another press, and just once.
  expect(updates().map(({ userDict }) => userDict)).toEqual([{ specialties: [{ id: 'new' }] }]);
});

test('one of two answers says whether the user works in medicine', async () => {
  const { dispatch, saved } = await edit('community');
  const rows = () => within(screen.getByRole('radiogroup')).getAllByRole('radio');
  const shown = () => rows().map((row) => [row.textContent, row.getAttribute('aria-checked')]);
  // The first answer is checked because the user's community is "HP".
  expect(shown()).toEqual([
    ['I am a medical professional or trainee', 'true'],
    ['I am looking for medical answers', 'false'],
  ]);
  // During onboarding the same two answers are worded as yes and no.
  dispatch(startOnboarding());
  fireEvent.click(screen.getByText('Yes'));
  expect(shown()).toEqual([
    ['Yes', 'true'],
    ['No', 'false'],
  ]);
  // The arrow key moves focus and choice together, as is usual in a group of radio buttons.
  fireEvent.keyDown(rows()[0] as HTMLElement, { key: 'ArrowDown' });
  expect([document.activeElement?.textContent, saved()]).toEqual(['No', { community: 'O' }]);
});

test('a day of birth counts once it is picked, within a lifetime, and is the same day everywhere', async () => {
  // This zone is ahead of UTC: midnight on 1 May 1990 there is 21:00 UTC on 30 April. A date
  // converted by way of local time would be saved as the day before.
  vi.stubEnv('TZ', 'Europe/Helsinki');
  // Registered right away, so the zone is restored even when an expectation below fails.
  onTestFinished(() => void vi.unstubAllEnvs());
  const { saved } = await edit('date_of_birth');
  const day = screen.getByLabelText<HTMLInputElement>('Date of birth');
  const year = new Date().getFullYear();
  expect(day.value).toMatch(`${year - 18}-`);
  // The field shows a day 18 years back, but nobody has picked it, so null is sent.
  expect(saved()).toEqual({ date_of_birth: null });

  fireEvent.change(day, { target: { value: '1990-05-01' } });
  // A day in the coming year is out of range, so on blur the field returns to the last valid one.
  fireEvent.change(day, { target: { value: `${year + 1}-05-01` } });
  fireEvent.blur(day);
  expect([day.value, saved()]).toEqual(['1990-05-01', { date_of_birth: '1990-05-01T00:00:00.000Z' }]);
});
