/*
 * Checks how a case's questions, choices and tags are edited and saved: first the pure rules, by
 * tables of input and result, then hooks and components against a service that runs within the
 * test. `makeDraft` gives a test its own case, entered into a signed-in store, with the means to
 * read it, render for it and add questions. Saves go on after the dispatch that starts them, so
 * results are awaited with `waitFor`, either in the store or in the service's own state and log.
 */
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { caseActions } from '@/domain/cases/actions';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { insightApi } from '@/domain/insights/service';
import { postTag } from '@/domain/tags/service';
import { EntityName } from '@/models/entityName';
import { isrlUtils } from '@/models/isrl';
import { AnswerType, type Question, withOptions } from '@/models/question';
import { RidadSemantic } from '@/models/semantic';
import { Tag } from '@/models/tag';
import { ownSteps } from '@/runtime/steps/slice';
import { connectionChange } from '@/runtime/store/connectivity';
import { CvnSuperimposerProvider } from '@/ui/overlay/CvnSuperimposer';
import { showFailure } from '@/ui/overlay/failures';
import type { JsonRecord } from '../../../service/shape';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { _areAnswerOptionsEquivalent, _generateAnswerOptionsFromEntityNames } from './answerOptions';
import { TagRow } from './CaseEditor';
import { QuestionRows } from './QuestionRows';
import { canSubmit, newQuestion, whatIsMissing, withoutLineBreaks } from './questionRules';
import { saveCase } from './saveCase';
import { useCaseTags } from './useCaseTags';

// Vitest hoists this above the imports, so the code under test gets the mocked `showFailure` too,
// whose calls the offline test counts.
vi.mock('@/ui/overlay/failures');

const service = await serveApp();
// Calls are counted from zero in each test; those left from an earlier one would be added
// otherwise.
beforeEach(() => void vi.clearAllMocks());

const choices = (...rows: Partial<EntityName>[]) =>
  _generateAnswerOptionsFromEntityNames(rows.map((row) => EntityName.fromJS(row)));

test('blank and repeated rows become no choices', () => {
  // Repetitions are found by the trimmed text, so the second "sepsis" goes, while the first keeps
  // its blanks. The empty row is filtered out before that. A and B differ in text but share the id
  // 5, which makes them one choice, and the first wins.
  const options = choices(
    { text: ' sepsis ' },
    { text: 'sepsis' },
    { text: '' },
    { id: '5', text: 'A' },
    { id: '5', text: 'B' },
  );
  expect(options.map(({ name }) => name)).toEqual([' sepsis ', 'A']);
});

// In the second row the break at the end is cut off first, then " \n\n " shrinks to one blank as a
// whole. The third has no line break, so its double blank and its outer blanks stay.
test.each([
  ['Fever\r\n5 days', 'Fever 5 days'],
  ['K 3 \n\n 5 mmol\n', 'K 3 5 mmol'],
  [' Fever  for 5 days ', ' Fever  for 5 days '],
])('%j becomes the title %j', (pasted, title) => {
  expect(withoutLineBreaks(pasted)).toBe(title);
});

/**
 * The uuids are fixed because the comparison includes them: two lists that are built separately
 * can be equal only this way.
 */
const flu = { clientGeneratedUuid: 'a', text: 'Flu' };
const cold = { clientGeneratedUuid: 'b', text: 'Cold' };

// No list and an empty one both count as length 0. Choices are compared place by place, so
// swapping two is a change. In the last row the name and uuid agree, and the id 7 alone makes the
// difference.
test.each([
  [[], undefined, true],
  [choices(flu, cold), choices(flu, cold), true],
  [choices(flu, cold), choices(cold, flu), false],
  [choices(flu), choices(flu, cold), false],
  [choices(flu), choices({ ...flu, text: 'Influenza' }), false],
  [choices(flu), choices({ ...flu, id: '7' }), false],
])('lists of choices are compared by identity, name, concept and order (%#)', (a, b, areEqual) => {
  expect(_areAnswerOptionsEquivalent(a, b)).toBe(areEqual);
});

// Having choices turns SEARCH into SELECT, and having none turns SELECT back into SEARCH; FFT
// stays as it is.
test.each([
  ['SEARCH', ['Flu'], 'SELECT'],
  ['SELECT', [], 'SEARCH'],
  ['FFT', [], 'FFT'],
] as const)('a question of type %s with the choices %j is saved as %s', (type, names, savedAs) => {
  const options = names.map((name) => RidadSemantic.fromJS({ name }));
  expect(withOptions(AnswerType.fromJS({ type }), options)).toMatchObject({ type: savedAs, options });
});

// `canSubmit` is asked with `true` here, so one titled question is enough and the case's own title
// doesn't count. `whatIsMissing` is stricter: it wants the title first, then every question. The
// second and third rows can therefore be submitted and still lack something.
test.each([
  ['Fever', [' '], false, 'Please fill in all question titles'],
  [' ', ['Why?'], true, 'Please provide a title'],
  ['Fever', ['Why?', ''], true, 'Please fill in all question titles'],
  ['Fever', ['Why?'], true, undefined],
])('the case %j with the questions %j', (title, titles, isEnabled, missing) => {
  const draft = { title, questions: titles.map((one) => ({ title: one })) };
  expect([canSubmit(draft, true), whatIsMissing(draft)]).toEqual([isEnabled, missing]);
});

/**
 * Pass a store to put a further case into it beside the first; without one, a new session is
 * started.
 */
const makeDraft = async (given?: Awaited<ReturnType<typeof startSignedIn>>) => {
  const store = given ?? (await startSignedIn(service));
  const made = await service.control('POST', 'cases', {
    title: 'Fever',
    item_type: 'CC',
    status: 'DR',
    creator_id: 7,
  });
  const itemIsrl = isrlUtils.fromString(made.isrl as string);
  // Resolves when the saga calls back. With `refreshData` it can be called again later, to bring
  // into the store what has changed on the service meanwhile.
  const enter = () =>
    new Promise<void>((alwaysCallback) => {
      store.dispatch(caseActions.enterCase({ sagasUuid: 'a', itemIsrl, refreshData: true, alwaysCallback }));
    });
  await enter();
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const stored = () => insightSelectors.questionsForContextIsrl(store.getState(), { itemIsrl });
  // Adds a question, writes its title and starts the save, but doesn't wait for it: callers watch
  // `stored()` for the arrival. The returned uuid is known before the service has made the
  // question, and is what `QuestionRows` is given to find it.
  const ask = () => {
    const question = newQuestion(itemIsrl, stored().length);
    store.dispatch(insightActions.addQuestion(itemIsrl, question));
    store.dispatch(insightActions.writeQuestion(itemIsrl, question, {}, { title: 'Why?' }));
    saveCase(itemIsrl);
    return question.clientGeneratedUuid;
  };
  return { itemIsrl, enter, stored, store, wrapper, ask };
};

test('a question waits neither for another one, nor for that of another case, which hang', async () => {
  const { store, ask, itemIsrl, stored } = await makeDraft();
  await service.control('POST', 'fault', { match: 'POST /api/v1/context/', hang: true });
  ask();
  ask();
  // One of the two gets through while the request of the other hangs; `writtenQuestions` counts
  // both at this point.
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
  expect(insightSelectors.writtenQuestions(store.getState(), { itemIsrl })).toHaveLength(2);
  // It has to be the same store, as the hanging request of the first case is still under way
  // there.
  const other = await makeDraft(store);
  other.ask();
  await waitFor(() => expect(other.stored()).toMatchObject([{ title: 'Why?' }]));
});

test('a question that was added without a network stays when its first words are taken back', async () => {
  const { store, itemIsrl } = await makeDraft();
  const question = newQuestion(itemIsrl, 0);
  // Nothing calls `saveCase` in this test, so the question is known only by what was written.
  store.dispatch(insightActions.addQuestion(itemIsrl, question));
  // The title goes from "" to "W" and back to "", which adds up to no change. The question must
  // outlive that: dropping it together with the cancelled words would lose what the user has
  // added.
  for (const [before, after] of [
    ['', 'W'],
    ['W', ''],
  ])
    store.dispatch(insightActions.writeQuestion(itemIsrl, question, { title: before }, { title: after }));
  expect(insightSelectors.writtenQuestions(store.getState(), { itemIsrl })).toHaveLength(1);
});

test('fields follow what a colleague changes, unless somebody is in them, and undo nothing of it', async () => {
  const { itemIsrl, stored, enter, wrapper, ask } = await makeDraft();
  const uuid = ask();
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
  render(
    <QuestionRows {...{ itemIsrl, uuid }} autoFocus={false} reveal={() => {}} setIsDragging={() => {}} />,
    { wrapper },
  );
  // Plays the colleague: the update goes straight to the service, past the store, and `enter` then
  // fetches it. The names serve as uuids as well, so "Flu" remains the same choice from one call
  // to the next.
  const change = async (title: string, ...names: string[]) => {
    const [{ id, answerType }] = stored() as [Question];
    const options = names.map((name) => RidadSemantic.fromJS({ name, clientGeneratedUuid: name }));
    await insightApi.updateQuestion({ id, title, answerType: withOptions(answerType, options) } as Question);
    await act(enter);
  };

  await change('Why now?', 'Flu');
  await waitFor(() => expect(screen.getByDisplayValue('Why now?')).toBeTruthy());
  expect(screen.getByText('Flu')).toBeTruthy();

  const title = screen.getByDisplayValue('Why now?');
  // From here on somebody is in the title field: the new choice "Cold" must appear, while the
  // title has to wait until the blur.
  fireEvent.focus(title);
  await change('Why him?', 'Flu', 'Cold');
  await waitFor(() => expect(screen.getByText('Cold')).toBeTruthy());
  // `toBe` compares the element itself, so a field that was mounted anew, and would have lost the
  // focus, fails here.
  expect(screen.getByDisplayValue('Why now?')).toBe(title);
  fireEvent.blur(title);
  await waitFor(() => expect(screen.getByDisplayValue('Why him?')).toBeTruthy());
  // Fetches once more, so that the service's version is checked: leaving the field without typing
  // must not have sent the outdated "Why now?" over the colleague's title.
  await enter();
  expect(stored()).toMatchObject([
    { title: 'Why him?', answerType: { options: [{ name: 'Flu' }, { name: 'Cold' }] } },
  ]);
});

test('whoever corrects one choice after the other is not asked about what they have made of the first', async () => {
  const { itemIsrl, stored, store, enter, wrapper, ask } = await makeDraft();
  const uuid = ask();
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
  const { questions } = service.getState();
  // This is the service's own record: changing it below prepares the stored choices, and reading
  // it later shows what has been saved.
  const [held] = [...questions.values()].filter(({ id }) => id === stored()[0]?.id);
  // As the service holds those that came from elsewhere: without all that the editor makes of a choice.
  const choice = (name: string) => ({ client_generated_uuid: name, name, model_name: 'RidadSemantic' });
  Object.assign(held?.answer_type ?? {}, { type: 'SELECT', options: [choice('50 mg'), choice('100 mg')] });
  await act(enter);
  render(
    <QuestionRows {...{ itemIsrl, uuid }} autoFocus={false} reveal={() => {}} setIsDragging={() => {}} />,
    { wrapper },
  );
  const enterRow = async (name: string) =>
    fireEvent.click(await screen.findByRole('button', { name: `Edit ${name}` }));
  await enterRow('50 mg');
  // Each entry has the present text, its correction and the row that is opened next. The second
  // one goes back to "5 mg", which can be found only if the first correction has replaced "50 mg"
  // in the list.
  for (const [name, corrected, next] of [
    ['50 mg', '5 mg', '100 mg'],
    ['100 mg', '10 mg', '5 mg'],
  ] as const) {
    const field = await screen.findByDisplayValue(name);
    fireEvent.focus(field);
    fireEvent.change(field, { target: { value: corrected } });
    // No blur is fired: opening another row has to be enough to save the correction.
    await enterRow(next);
    // The next correction starts only after this one has reached the service, so the second is
    // made on top of a choice that was already changed.
    await waitFor(() => expect(JSON.stringify(held?.answer_type)).toContain(`"${corrected}"`));
  }
  // Arrival at the service is not enough: `ownSteps` must become empty as well, with nobody having
  // answered anything.
  await waitFor(() => expect(ownSteps(store.getState())).toEqual({}));
});

test('a choice that is deleted by its bin is gone for everybody at once', async () => {
  const { itemIsrl, stored, enter, wrapper, ask } = await makeDraft();
  const uuid = ask();
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
  const [{ id, answerType }] = stored() as [Question];
  const options = ['Flu', 'Cold'].map((name) => RidadSemantic.fromJS({ name, clientGeneratedUuid: name }));
  await insightApi.updateQuestion({ id, answerType: withOptions(answerType, options) } as Question);
  await act(enter);
  render(
    <QuestionRows {...{ itemIsrl, uuid }} autoFocus={false} reveal={() => {}} setIsDragging={() => {}} />,
    { wrapper },
  );
  fireEvent.click(await screen.findByRole('button', { name: 'Edit Flu' }));
  const field = await screen.findByDisplayValue('Flu');
  fireEvent.focus(field);
  // A browser takes the focus to the bin first.
  fireEvent.blur(field);
  // The blur has already ended the editing of the row, and its bin must still be there and work.
  fireEvent.click(screen.getByRole('button', { name: 'Delete Flu' }));
  // Looks the question up anew at each call, so that repeated checks see the present state.
  const held = () => [...service.getState().questions.values()].find((one) => one.id === id)?.answer_type;
  // `toMatchObject` wants arrays of equal length, so this fails as long as "Flu" is in the list.
  await waitFor(() => expect(held()).toMatchObject({ options: [{ name: 'Cold' }] }));
});

test('tags that were entered one after the other while offline are all saved once the network is back', async () => {
  const { itemIsrl, store, wrapper } = await makeDraft();
  const { result } = renderHook(() => useCaseTags(itemIsrl), { wrapper });
  // The tags are made before the connection goes, as the save refers to them by id. `Promise.all`
  // keeps the order of the names, whichever answer comes first.
  const made = await Promise.all(['lake', 'swim'].map((name) => postTag(Tag.fromJS({ name }))));
  const tags = made.flatMap((reply) => reply?.result ?? []);
  store.dispatch(connectionChange(false));
  // Two drops for two tags: the loop below expects one reported failure for each.
  await service.control('POST', 'fault', { match: 'GET /api/v1/128', drop: true, times: 2 });
  for (const [place, tag] of tags.entries()) {
    const count = place + 1;
    // `result.current` is read again in each pass, so the second list is built on the first tag.
    // If a failed save took its tag back, "lake" would be missing in the end.
    act(() => result.current[1]([...(result.current[0] ?? []), tag]));
    await waitFor(() => expect(showFailure).toHaveBeenCalledTimes(count));
  }
  act(() => void store.dispatch(connectionChange(true)));
  // Picks the bodies that carry item settings out of the service's log and leaves out all other
  // requests.
  const saves = async () => {
    const log: { method: string; body?: JsonRecord }[] = await service.control('GET', 'log');
    return log.flatMap(({ method, body }) =>
      method === 'PUT' && body?.item_setting ? [body.item_setting] : [],
    );
  };
  // One request for both tags: the later list contains the earlier one, so sending each by itself
  // would be needless.
  await waitFor(async () => expect(await saves()).toHaveLength(1));
  // This tag was not added here and is expected all the same, in front: a save sends the whole
  // list, not just what is new.
  const own = ['3330008b-dfa2-4636-9a34-9d1464b864cc'];
  expect((await saves())[0]).toMatchObject({ tag_uuids: [...own, ...tags.map(({ id }) => id)] });
});

test('a tag that is half typed is there when the editor closes over it', async () => {
  const { itemIsrl, store, wrapper } = await makeDraft();
  const { unmount } = render(
    <CvnSuperimposerProvider>
      <TagRow itemIsrl={itemIsrl} reveal={() => {}} />
    </CvnSuperimposerProvider>,
    { wrapper },
  );
  // Neither Enter nor a blur follows, so unmounting is the only occasion to keep the text.
  fireEvent.change(screen.getByRole('combobox'), { target: { value: 'sepsis' } });
  unmount();
  // Read from the store, since the row is gone by now.
  const names = itemSettingSelectors.itemTags(store.getState(), { itemIsrl })?.map(({ name }) => name);
  expect(names).toContain('sepsis');
});

// The number says how often `onMake` is called. Passing through with the focus makes no question,
// while a press or a typed letter makes exactly one, and the blur afterwards adds none.
test.each<[string, (field: HTMLElement) => void, number]>([
  ['only passed by the focus', () => {}, 0],
  ['pressed', (field) => fireEvent.click(field), 1],
  ['typed into', (field) => fireEvent.change(field, { target: { value: 'W' } }), 1],
])('a first question whose field is %s', async (_, use, count) => {
  const { itemIsrl, wrapper } = await makeDraft();
  const onMake = vi.fn();
  // The draft has no questions, so this uuid matches nothing stored and the row stands for a
  // question yet to be made.
  const row = { itemIsrl, uuid: 'first', onMake, autoFocus: false, reveal() {}, setIsDragging() {} };
  render(<QuestionRows {...row} />, { wrapper });
  const field = screen.getByRole('textbox');
  fireEvent.focus(field);
  use(field);
  fireEvent.blur(field);
  expect(onMake).toHaveBeenCalledTimes(count);
});
