import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { caseActions } from '@/domain/cases/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { insightApi } from '@/domain/insights/service';
import { postTag } from '@/domain/tags/service';
import { EntityName } from '@/models/entityName';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { Question } from '@/models/question';
import { Tag } from '@/models/tag';
import { connectionChange } from '@/runtime/store/connectivity';
import { showFailure } from '@/ui/overlay/failures';
import type { JsonRecord } from '../../../service/shape';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { _areAnswerOptionsEquivalent, _generateAnswerOptionsFromEntityNames } from './answerOptions';
import { QuestionRows } from './QuestionRows';
import {
  canSubmit,
  newQuestion,
  tidied,
  whatIsMissing,
  withOptions,
  withoutLineBreaks,
} from './questionRules';
import { useCaseTags } from './useCaseTags';
import { useQuestions } from './useQuestions';

vi.mock('@/ui/overlay/failures');

const service = await serveApp();
beforeEach(() => void vi.clearAllMocks());

const choices = (...rows: Partial<EntityName>[]) =>
  _generateAnswerOptionsFromEntityNames(rows.map((row) => EntityName.fromJS(row)));

test('blank and repeated rows become no choices', () => {
  const options = choices(
    { text: ' sepsis ' },
    { text: 'sepsis' },
    { text: '' },
    { id: '5', text: 'A' },
    { id: '5', text: 'B' },
  );
  expect(options.map(({ name }) => name)).toEqual([' sepsis ', 'A']);
});

test.each([
  ['Fever\r\n5 days', 'Fever 5 days'],
  ['K 3 \n\n 5 mmol\n', 'K 3 5 mmol'],
  [' Fever  for 5 days ', ' Fever  for 5 days '],
])('%j becomes the title %j', (pasted, title) => {
  expect(withoutLineBreaks(pasted)).toBe(title);
});

const flu = { clientGeneratedUuid: 'a', text: 'Flu' };
const cold = { clientGeneratedUuid: 'b', text: 'Cold' };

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

test.each([
  ['SEARCH', ['Flu', '', 'Flu'], 'SELECT', 1],
  ['SELECT', [''], 'SEARCH', 0],
  ['FFT', [], 'FFT', 0],
])('a question of type %s with the choices %j is saved as %s', (type, names, savedAs, count) => {
  const { answerType } = tidied(
    Question.fromJS({ answerType: { type, options: names.map((name) => ({ name })) } }),
    true,
  );
  expect([answerType?.type, answerType?.options.length]).toEqual([savedAs, count]);
});

test.each([
  ['Fever', [' '], false, 'Please fill in all question titles'],
  [' ', ['Why?'], true, 'Please provide a title'],
  ['Fever', ['Why?', ''], true, 'Please fill in all question titles'],
  ['Fever', ['Why?'], true, undefined],
])('the case %j with the questions %j', (title, titles, isEnabled, missing) => {
  const draft = { title, questions: titles.map((one) => ({ title: one })) };
  expect([canSubmit(draft, true), whatIsMissing(draft)]).toEqual([isEnabled, missing]);
});

const editDraft = async (given?: Awaited<ReturnType<typeof startSignedIn>>) => {
  const store = given ?? (await startSignedIn(service));
  const made = await service.control('POST', 'cases', {
    title: 'Fever',
    item_type: 'CC',
    status: 'DR',
    creator_id: 7,
  });
  const contextIsrl = isrlUtils.fromString(made.isrl as string);
  const enter = () =>
    new Promise<void>((alwaysCallback) => {
      store.dispatch(
        caseActions.enterCase({ sagasUuid: 'a', itemIsrl: contextIsrl, refreshData: true, alwaysCallback }),
      );
    });
  await enter();
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const stored = () => insightSelectors.questionsForContextIsrl(store.getState(), { contextIsrl });
  const editor = renderHook(() => useQuestions(contextIsrl), { wrapper });
  return { contextIsrl, enter, stored, store, wrapper, ...editor };
};

test('a question whose save has failed is sent again on leaving', async () => {
  const { result, unmount, stored } = await editDraft();
  await service.control('POST', 'fault', { match: 'POST /api/v1/context/', errors: [{ title: 'No' }] });
  act(() => result.current.setTitle(result.current.placeholder as Question, 'Why?'));
  await waitFor(() => expect(showFailure).toHaveBeenCalled());
  unmount();
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
});

test('a question that was left while offline is saved once the network is back', async () => {
  const { result, unmount, stored, store } = await editDraft();
  store.dispatch(connectionChange(false));
  await service.control('POST', 'fault', { match: 'POST /api/v1/context/', drop: true, times: 2 });
  act(() => result.current.setTitle(result.current.placeholder as Question, 'Why?'));
  await waitFor(() => expect(showFailure).toHaveBeenCalledOnce());
  unmount();
  await waitFor(() => expect(showFailure).toHaveBeenCalledTimes(2));
  store.dispatch(connectionChange(true));
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
});

test.each<JsonRecord>([{ delay_ms: 100 }, { errors: [{ title: 'No' }] }, { lose_answer: true }])(
  'what is typed while the first question is being made ends up in one question (%j)',
  async (fault) => {
    const { result, unmount, enter, stored } = await editDraft();
    const question = result.current.placeholder as Question;

    await service.control('POST', 'fault', { match: 'POST /api/v1/context/', ...fault });
    act(() => {
      result.current.create(question);
      result.current.setTitle(question, 'Why?');
      result.current.setOptions(question, choices(flu, cold));
    });
    unmount();

    const expected = [
      { title: 'Why?', answerType: { type: 'SELECT', options: [{ name: 'Flu' }, { name: 'Cold' }] } },
    ];
    await waitFor(() => expect(stored()).toMatchObject(expected));
    await enter();
    expect(stored()).toMatchObject(expected);
  },
);

test('a question does not wait for that of another case, which hangs', async () => {
  const hanging = await editDraft();
  await service.control('POST', 'fault', { match: 'POST /api/v1/context/', hang: true });
  act(() => hanging.result.current.create(hanging.result.current.placeholder as Question));
  const { result, stored } = await editDraft(hanging.store);
  act(() => result.current.setTitle(result.current.placeholder as Question, 'Why?'));
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
});

test('a question that is added shows at once, and does not wait for another one, which hangs', async () => {
  const { result, stored } = await editDraft();
  await service.control('POST', 'fault', { match: 'POST /api/v1/context/', hang: true });
  act(() => result.current.setTitle(result.current.placeholder as Question, 'Why?'));
  act(() => result.current.create(newQuestion(result.current.questions[0]?.contextIsrl as ISRL, 1)));
  expect(result.current.questions).toMatchObject([{ title: 'Why?' }, { title: '' }]);
  act(() => result.current.setTitle(result.current.questions[1] as Question, 'Since when?'));
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Since when?' }]));
  expect(result.current.questions).toMatchObject([{ title: 'Why?' }, { title: 'Since when?' }]);
  expect(result.current.areMade).toBe(false);
});

test('only what was changed here is sent, so that it undoes no change of a colleague', async () => {
  const { result, stored } = await editDraft();
  act(() => result.current.setTitle(result.current.placeholder as Question, 'Why?'));
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
  const [question] = result.current.questions as [Question];
  act(() => {
    result.current.setTitle(question, 'Why?');
    result.current.saveAll();
    result.current.setTitle(question, 'Why now?');
  });
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why now?' }]));
  const log: { method: string; path: string }[] = await service.control('GET', 'log');
  expect(log.filter(({ method, path }) => method === 'PUT' && path.includes('/question/'))).toHaveLength(1);

  await insightApi.updateQuestion({ id: question.id, title: 'Why him?' } as Question);
  act(() => result.current.setOptions(question, choices(flu)));
  await waitFor(() =>
    expect(stored()).toMatchObject([{ title: 'Why him?', answerType: { options: [{ name: 'Flu' }] } }]),
  );
});

test('a change whose answer was lost is taken back when it is undone', async () => {
  const { result, stored } = await editDraft();
  act(() => result.current.setTitle(result.current.placeholder as Question, 'Why?'));
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
  const [question] = result.current.questions as [Question];
  const held = () => service.getState().questions.get(question.id as number)?.title;
  await service.control('POST', 'fault', { match: 'PUT /api/v1/question/', lose_answer: true });
  act(() => result.current.setTitle(question, 'Why now?'));
  await waitFor(() => expect(showFailure).toHaveBeenCalled());
  expect(held()).toBe('Why now?');
  act(() => result.current.setTitle(question, 'Why?'));
  await waitFor(() => expect(held()).toBe('Why?'));
});

test.each<[string, (field: HTMLElement) => void, number]>([
  ['only passed by the focus', () => {}, 0],
  ['pressed', (field) => fireEvent.click(field), 1],
  ['typed into', (field) => fireEvent.change(field, { target: { value: 'W' } }), 1],
])('a first question whose field is %s', async (_, use, count) => {
  const { result, wrapper } = await editDraft();
  const question = result.current.placeholder as Question;
  render(
    <QuestionRows
      questions={result.current}
      {...{ question, autoFocus: false, reveal: vi.fn(), setIsDragging: vi.fn() }}
    />,
    { wrapper },
  );
  const field = screen.getByRole('textbox');
  fireEvent.focus(field);
  use(field);
  fireEvent.blur(field);
  expect(result.current.questions).toHaveLength(count);
});

test('fields that were left alone undo nothing that a colleague has changed since they were opened', async () => {
  const { result, stored, enter, wrapper } = await editDraft();
  act(() => result.current.setTitle(result.current.placeholder as Question, 'Why?'));
  await waitFor(() => expect(stored()).toMatchObject([{ title: 'Why?' }]));
  const rows = () => (
    <QuestionRows
      question={result.current.questions[0] as Question}
      questions={result.current}
      autoFocus={false}
      reveal={() => {}}
      setIsDragging={() => {}}
    />
  );
  const { rerender, unmount } = render(rows(), { wrapper });

  await insightApi.updateQuestion(
    withOptions({ ...(stored()[0] as Question), title: 'Why now?' }, choices(flu)),
  );
  await act(enter);
  rerender(rows());
  const [title] = screen.getAllByRole('textbox') as [HTMLElement];
  fireEvent.focus(title);
  fireEvent.blur(title);
  unmount();
  expect(result.current.questions).toMatchObject([
    { title: 'Why now?', answerType: { options: [{ name: 'Flu' }] } },
  ]);
});

test('tags that were entered one after the other while offline are all saved once the network is back', async () => {
  const { contextIsrl, store, wrapper } = await editDraft();
  const { result } = renderHook(() => useCaseTags(contextIsrl), { wrapper });
  const made = await Promise.all(['lake', 'swim'].map((name) => postTag(Tag.fromJS({ name }))));
  const tags = made.flatMap((reply) => reply?.result ?? []);
  store.dispatch(connectionChange(false));
  await service.control('POST', 'fault', { match: 'GET /api/v1/128', drop: true, times: 2 });
  for (const count of [1, 2]) {
    act(() => result.current[1](tags.slice(0, count)));
    await waitFor(() => expect(showFailure).toHaveBeenCalledTimes(count));
  }
  act(() => void store.dispatch(connectionChange(true)));
  const saves = async () => {
    const log: { method: string; body?: JsonRecord }[] = await service.control('GET', 'log');
    return log.flatMap(({ method, body }) =>
      method === 'PUT' && body?.item_setting ? [body.item_setting] : [],
    );
  };
  await waitFor(async () => expect(await saves()).toHaveLength(1));
  const own = ['3330008b-dfa2-4636-9a34-9d1464b864cc'];
  expect((await saves())[0]).toMatchObject({ tag_uuids: [...own, ...tags.map(({ id }) => id)] });
});
