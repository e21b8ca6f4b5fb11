/*
 * Checks the selection input from outside, by pressing rows, typing and reading what it reports.
 * Each report is stored as the names joined by commas, so the first entry is the one made on
 * mounting and an empty selection reads as ''. Time is faked, so the search delay and other timers
 * run only when a test moves the clock.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { DIAGNOSIS_FILTER } from '@/domain/search/ontology';
import { ontologySearchApi } from '@/domain/search/service';
import { RidadSemantic } from '@/models/semantic';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { SelectionInput, type SelectionInputProps } from './SelectionInput';
import type { Answer } from './selectionRules';

/**
 * Shared by all renders, since another array would start the selection anew.
 */
const options = ['A', 'B', 'C'].map((name) => ({ name }));

/**
 * Returns the array that later reports are pushed to, so a test can read it after acting. The
 * given props come last and replace the defaults.
 */
const show = (props?: Partial<SelectionInputProps>) => {
  const reports: string[] = [];
  const onChangeAnswers = (answers: Answer[]) => reports.push(answers.map(({ name }) => name).join());
  render(
    <SelectionInput
      answerTypeOptions={options}
      minAnswers={1}
      maxAnswers={0}
      allowCustom
      freeformConstructor={(typed) => typed}
      onChangeAnswers={onChangeAnswers}
      {...props}
    />,
  );
  return reports;
};

const press = (row: number) => fireEvent.click(screen.getByTestId(`ListItem-${row}`));
const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } });
/**
 * The asynchronous form also lets promises settle between timers, which the mocked search needs;
 * `act` applies the resulting state.
 */
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

// Without a limit, picks keep their order, so pressing C, A, C leaves A. A limit of 1 replaces the
// pick, while a limit of 2 refuses the third press without a report. Pressing the only pick again
// keeps it, as one answer is the minimum, yet reports it once more.
test.each([
  { maxAnswers: 0, presses: [2, 0, 2], reports: ['', 'C', 'C,A', 'A'] },
  { maxAnswers: 1, presses: [0, 2], reports: ['', 'A', 'C'] },
  { maxAnswers: 2, presses: [0, 1, 2], reports: ['', 'A', 'A,B'] },
  { maxAnswers: 0, presses: [1, 1], reports: ['', 'B', 'B'] },
])('with a limit of $maxAnswers, presses on $presses report $reports', ({ maxAnswers, presses, reports }) => {
  const reported = show({ maxAnswers });
  presses.forEach(press);
  expect(reported).toEqual(reports);
});

test.each([
  ['name', 'B'],
  [undefined, ''],
] as const)('a copy of an option, compared by %s, preselects "%s"', (comparatorKey, selected) => {
  expect(show({ preselectedAnswers: [{ name: 'B' }], comparatorKey })).toEqual([selected]);
});

test('a typed answer is added beyond the limit, unless an option has its name', () => {
  const alert = vi.spyOn(CvnAlertModal, 'alert').mockImplementation(() => {});
  const reports = show({ maxAnswers: 1, preselectedAnswers: options.slice(0, 1) });
  // The lone newline does nothing, 'b' matches option B despite its case and raises the alert, and
  // only 'Migraine' is added.
  for (const text of ['\n', 'b', 'b\n', 'Migraine', 'Migraine\n']) type(text);
  expect(alert).toHaveBeenCalledOnce();
  expect(reports).toEqual(['A', 'A,Migraine']);
});

test('a pause in typing starts one search, whose hits outlast a lost network and are logged when taken', async () => {
  const search = vi
    .spyOn(ontologySearchApi, 'ontologySearch')
    .mockResolvedValueOnce([
      RidadSemantic.fromJS({ name: 'Gout', previewString: 'Gout (disorder)', loggingUrl: '/log' }),
    ])
    .mockRejectedValue(new Error('No network'));
  const log = vi.spyOn(ontologySearchApi, 'logSearchResult').mockImplementation(() => undefined);
  const reports = show();
  // Each wait ends 1 ms short of the delay, so every new term starts it again and only 'gou' is
  // searched for.
  for (const text of ['g', 'go', 'gou']) {
    type(text);
    await wait(299);
  }
  await wait(1);
  expect(search.mock.calls).toEqual([['gou', [DIAGNOSIS_FILTER], '123']]);

  // This search is rejected, so the hit for 'gou' must still be there to press.
  type('gout');
  await wait(300);
  fireEvent.click(screen.getByText('Gout (disorder)'));
  // Logging is put off with a timer, so the clock has to run before it can be checked.
  await wait(0);
  expect(reports.at(-1)).toBe('Gout');
  expect(log.mock.calls).toEqual([['/log']]);

  // Cancelling removes the search list before its pause ends, so the count stays at two.
  type('x');
  fireEvent.click(screen.getByText('Cancel'));
  await wait(300);
  expect(search).toHaveBeenCalledTimes(2);
});
