/*
 * Runs the sections of the case summary against a test service and a real store, and checks what a
 * reader sees and what is sent or opened. Most tests create a case through show, which signs in,
 * enters the summary and renders the section; press then works the controls. The service is shared
 * by all tests, so faults set on it act beyond the component under test. Navigation is replaced by
 * spies, and a screen that would open next is rendered by hand with the parameters they caught.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { goalActions } from '@/domain/economy/actions';
import { insightActionTypes } from '@/domain/insights/actionTypes';
import { insightSelectors } from '@/domain/insights/selectors';
import { caseSummaryActions } from '@/domain/solving/actions';
import { GoalDefinition } from '@/models/goal';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';
import { holdsTypedText } from '@/navigation/typedText';
import type { JsonRecord } from '../../../service/shape';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { AnswerSolutionSection } from './AnswerSolutionSection';
import { BenefitPrompt } from './BenefitPrompt';
import { CaseRatingSection } from './CaseRatingSection';
import { GoalProgress } from './GoalProgress';
import { MergeCollectiveModal } from './MergeCollectiveModal';
import { QuestionCollectiveSection } from './QuestionCollectiveSection';
import { ScoreSection } from './ScoreSection';
import { TeachingPointsSection } from './TeachingPointsSection';
import { ViewAnswersScreen } from './ViewAnswersScreen';

const service = await serveApp();

/**
 * User 7 is the one signed in, and own holds that user's terms, best guess first. User 40 always
 * gives the same four, with Gout second, and several expectations below rest on that.
 */
const question = (own: string[]) => ({
  title: 'Diagnosis?',
  accepted: ['Gout', 'Crystal arthritis'],
  answers: [
    { by: 7, terms: own, reason: '' },
    { by: 40, terms: ['Podagra', 'Gout', 'Trauma', 'Cellulitis'], reason: 'The first toe.' },
  ],
  teachingPoints: ['One', 'Two', 'Three', 'Four'].map((text) => ({ text, files: ['ecg_original.jpg'] })),
});

/** The summary of a case that the signed-in user has solved. */
async function show(fields: JsonRecord, draw: (contextIsrl: ISRL) => ReactNode) {
  // The given fields come last, so a test can replace the title or the findings as well as add to
  // them.
  const { isrl } = await service.control('POST', 'cases', { title: 'A hot toe', findings: ['a'], ...fields });
  const itemIsrl = isrlUtils.fromString(isrl as string);
  const store = await startSignedIn(service);
  // Rendering waits until the saga calls back, so the sections start from a summary that has been
  // entered. Faults for the loading therefore have to be set before show is called.
  await new Promise<void>((alwaysCallback) =>
    store.dispatch(caseSummaryActions.enterCaseSummary({ sagasUuid: 'visit', itemIsrl, alwaysCallback })),
  );
  // Renders one more tree on the same store. Earlier trees stay in the document, so screen queries
  // see them too.
  const add = (view: ReactNode) => render(<Provider store={store}>{view}</Provider>);
  add(draw(itemIsrl));
  return { store, contextIsrl: itemIsrl, add };
}

const press = async (name: string, role = 'button') =>
  fireEvent.click(await screen.findByRole(role, { name }));

/** The parameters with which the next screen is opened. */
const opened = () => {
  // Call opened before the press that navigates, or the real navigation runs. The returned
  // function reads the latest call, so it belongs after the press.
  const navigate = vi.spyOn(activeNavigationService, 'navigate').mockResolvedValue();
  return () => ({ params: navigate.mock.lastCall?.[1] as never });
};

test.each([
  [
    ['Sepsis', 'Crystal arthritis'],
    'One of your responses was an accepted answer.',
    '1. GoutYour second choice2. Crystal arthritis',
  ],
  [
    ['Sepsis'],
    'Nothing on your differential matched with the current list of accepted answers.',
    '1. Gout2. Crystal arthritis',
  ],
])('the answer %j is compared with the accepted ones', async (own, verdict, list) => {
  const route = opened();
  const { add } = await show({ questions: [question(own)] }, (isrl) => (
    <AnswerSolutionSection contextIsrl={isrl} />
  ));
  await screen.findByText(verdict);
  await press('View all answers');
  // textContent joins everything without separators, so the string fixes the order of the answers
  // and of the label among them.
  expect(add(<ViewAnswersScreen route={route()} />).container.textContent).toBe(`Answers${list}`);
});

test('a reader who never solved the case is shown its answer as it is now, without a verdict', async () => {
  const fields = { members: [[7, 'V']], questions: [{ title: 'Diagnosis?', accepted: ['Gout'] }] };
  const { store, contextIsrl } = await show(fields, (isrl) => <AnswerSolutionSection contextIsrl={isrl} />);
  await screen.findByText('Gout');
  expect(screen.queryByText(/accepted answer/)).toBeNull();

  const [question] = insightSelectors.questionsForContextIsrl(store.getState(), { contextIsrl });
  const solutions = insightSelectors.solutionsForQuestionIdV2(store.getState(), { contextIsrl, question });
  // Plays a later reply from the service: the solutions in the store are copied with another term
  // and sent back as a successful load. The section has to follow the store and not keep what it
  // first drew.
  const questionSolutions = solutions?.map((solution) => ({ ...solution, term: 'Sepsis' }));
  const type = insightActionTypes.GET_QUESTION_SOLUTIONS.SUCCESS;
  // The void keeps the callback from returning the action, so act treats it as synchronous work.
  act(() => void store.dispatch({ type, payload: { contextIsrl, questionSolutions } }));
  await screen.findByText('Sepsis');
});

test('a case to which nobody gave an answer does not wait for one', async () => {
  await show({ members: [[7, 'V']], questions: [{ title: 'Diagnosis?' }] }, (isrl) => (
    <AnswerSolutionSection contextIsrl={isrl} />
  ));
  await waitFor(() => expect(screen.queryByRole('heading')).toBeNull());
});

test('a solver whose scores do not come is shown the answer all the same, and the verdict later', async () => {
  // Only the request for the scores is dropped. The answer must appear without it, and the verdict
  // once the retry has gone through.
  await service.control('POST', 'fault', { match: 'GET /api/v1/question_insight/', drop: true });
  await show({ questions: [question(['Gout'])] }, (isrl) => (
    <>
      <AnswerSolutionSection contextIsrl={isrl} />
      <ScoreSection contextIsrl={isrl} />
    </>
  ));
  await screen.findByText('Gout');
  await press('Retry now');
  await screen.findByText('One of your responses was an accepted answer.');
});

test('what could not be loaded says so, and no longer claims to be loading', async () => {
  const refused = { match: 'GET /api/v1/question/', errors: [{ level: 'error' }], times: 20 };
  await service.control('POST', 'fault', refused);
  // The fault would last for up to 20 requests and the service outlives this test, so it is
  // replaced by an empty one even if an expectation fails.
  onTestFinished(async () => void (await service.control('POST', 'fault', {})));
  await show({ questions: [question(['Gout'])] }, (isrl) => (
    <>
      <AnswerSolutionSection contextIsrl={isrl} />
      <QuestionCollectiveSection contextIsrl={isrl} />
    </>
  ));
  // One message for each of the two sections, after which no loading bar may remain.
  await waitFor(() => expect(screen.getAllByText(/could not be loaded/)).toHaveLength(2));
  expect(screen.queryByRole('progressbar')).toBeNull();
});

test('scores add up over the questions, and can be asked for again', async () => {
  await service.control('POST', 'fault', { match: 'GET /api/v1/question_insight/', drop: true, times: 2 });
  await show({ questions: [question(['Gout']), question(['Sepsis', 'Gout'])] }, (isrl) => (
    <>
      <AnswerSolutionSection contextIsrl={isrl} />
      <ScoreSection contextIsrl={isrl} />
    </>
  ));
  await screen.findByText('Still calculating scores...');
  // The callback runs again and again until its expectation holds, so it presses retry whenever
  // the button is there. That copes with both dropped requests without knowing how many retries
  // they take.
  await waitFor(() => {
    const retry = screen.queryByText('Retry now');
    if (retry) fireEvent.click(retry);
    expect(screen.getByTestId('AccuracyScore').textContent).toBe('27 / 30');
  });
  expect(screen.getByTestId('EfficiencyScore').textContent).toBe('30 / 30');
  expect(screen.getAllByTestId('Star')).toHaveLength(1);
  expect(screen.queryByText('The correct answer is:')).toBeNull();
});

test('a rating is sent, and the one that was given before is shown', async () => {
  const { store, contextIsrl, add } = await show({ questions: [question(['Gout'])] }, (isrl) => (
    <CaseRatingSection contextIsrl={isrl} />
  ));
  await press('Great', 'radio');
  // Waits for the store to hold the rating, because the second section added next has to read it
  // from there.
  await waitFor(() => expect(insightSelectors.rating(store.getState(), { contextIsrl })?.enum).toBe('GR'));
  add(<CaseRatingSection contextIsrl={contextIsrl} />);
  // Two sections are on the page by now, so two checked buttons are expected, one in each.
  expect(screen.getAllByRole('radio', { checked: true }).map(({ textContent }) => textContent)).toEqual([
    'Great',
    'Great',
  ]);
  await service.control('POST', 'fault', { match: 'POST /', errors: [{ title: 'Not now' }], times: 9 });
  fireEvent.click(screen.getAllByRole('radio', { name: 'Good' })[0] as HTMLElement);
  const chosen = () => screen.getAllByRole('radio', { checked: true }).map(({ textContent }) => textContent);
  // Read straight after the click, before the refusal arrives: the first section already shows the
  // new choice, while the second still shows the stored one. Once the service has refused, the
  // first goes back to Great.
  expect(chosen()).toEqual(['Good', 'Great']);
  await waitFor(() => expect(chosen()).toEqual(['Great', 'Great']));
});

test('the first teaching points are shown, and all of them opened, also their pictures', async () => {
  const route = opened();
  await show({ questions: [question(['Gout'])] }, (isrl) => <TeachingPointsSection contextIsrl={isrl} />);
  fireEvent.click(await screen.findByText('View all 4 teaching points'));
  // The fourth point is not on the page, though all four are handed to the screen that opens.
  expect(screen.queryByText('Four')).toBeNull();
  expect(route().params).toMatchObject({ teachingPoints: { length: 4 } });
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  fireEvent.click(screen.getAllByRole('button', { name: /^Image/ })[0] as HTMLElement);
  expect(navigate).toHaveBeenCalledWith(
    'ViewMediaModal',
    expect.objectContaining({ mediaUrls: [expect.stringContaining('ecg_original')] }),
  );
});

test('the collective of a training case opens row by row, down to the reasons and the report', async () => {
  const { store } = await show({ questions: [question(['Gout'])] }, (isrl) => (
    <QuestionCollectiveSection contextIsrl={isrl} />
  ));
  await screen.findByText('My first answer choice');
  screen.getByText('Marked as correct by the creator');
  const fills = screen.getAllByRole('meter').map(({ firstElementChild }) => firstElementChild as HTMLElement);
  // The widths belong to the three answers shown at first. The two users named four different
  // terms between them, so the fourth meter appears only after all answers are asked for.
  expect(fills.map(({ style }) => style.width)).toEqual(['75%', '50%', '17%']);
  await press('View all answers');
  expect(screen.getAllByRole('meter')).toHaveLength(4);

  await press('Gout');
  // User 40 put Gout second among four terms, which gives "2nd choice (of 4)". The name pressed
  // below belongs to the same user, so profile 40 must open.
  for (const text of ['1 explanation', '2nd choice (of 4)', 'The first toe.', '2 respondents'])
    screen.getByText(text);
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  fireEvent.click(screen.getByText('Hanna Sorel'));
  expect(navigate).toHaveBeenCalledWith('ProfileScreenModal', expect.objectContaining({ userId: 40 }));
  await press('Report');
  expect(store.getState().INSIGHT_REPORT).toMatchObject({
    reportedContextName: 'Gout',
    reportedContextIsrls: { length: 2 },
  });
  // A second report of the same answer is prevented by the disabled button.
  expect(screen.getByRole('button', { name: 'Report' }).ariaDisabled).toBe('true');
});

test('whoever made a training case is told that it cannot be edited here', async () => {
  // The signed-in user is the creator, and nobody has answered. That is why QuestionCard offers to
  // update the choices, and openForEditing then refuses with an alert, which ends up in the ERROR
  // state.
  const made = { creator_id: 7, questions: [{ title: 'Diagnosis?', options: ['Gout', 'Sepsis'] }] };
  const { store } = await show(made, (isrl) => <QuestionCollectiveSection contextIsrl={isrl} />);
  await press('Update answer choices');
  expect(JSON.stringify(store.getState().ERROR)).toContain('Case type not supported');
});

test('answers of a community case can be merged, and the own one updated', async () => {
  const route = opened();
  const toggleEdit = vi.fn();
  const { add } = await show({ item_type: 'CC', questions: [question(['Gout'])] }, (isrl) => (
    <QuestionCollectiveSection contextIsrl={isrl} showEdit toggleEdit={toggleEdit} />
  ));
  await press('Update my answer');
  // The card passes on the index of its question, 0 for the only one.
  expect(toggleEdit).toHaveBeenCalledWith(0);

  await press('Gout');
  await press('Merge answer');
  add(<MergeCollectiveModal route={route()} />);
  // Trauma is pressed twice, which selects it and clears it again, so only the other two are
  // merged. The merged label lists them in another order than they were pressed.
  for (const name of ['Cellulitis', 'Trauma', 'Podagra', 'Trauma']) await press(name, 'checkbox');
  await press('Submit');
  await screen.findByText('Merged with: Podagra, Cellulitis');
});

test('a synthesis takes the place of a community case’s answers', async () => {
  await show(
    { item_type: 'CC', questions: [{ ...question(['Gout']), synthesis: 'All see gout.' }] },
    (isrl) => <QuestionCollectiveSection contextIsrl={isrl} />,
  );
  await screen.findAllByText(/All see gout/);
  // Meters are drawn with the answers, so their absence shows that the synthesis replaced them. In
  // a training case both would be there.
  expect(screen.queryByRole('meter')).toBeNull();
});

test('the weekly goal moves on by the case just solved', async () => {
  const { store, contextIsrl, add } = await show({ questions: [question(['Gout'])] }, () => null);
  // Sets the progress towards a goal of 3 cases for user 7. Progress of 1 leaves 2 to go, 2 leaves
  // 1, and 3 completes it.
  const solve = (progress: number) => {
    const goal = {
      completionCriteria: { amount: 3 },
      activeGoalProgress: { status: 'A', progress },
    } as const;
    act(() => void store.dispatch(goalActions.setGoalDefinitions({ 7: GoalDefinition.fromJS(goal) })));
  };
  solve(1);
  add(<GoalProgress contextIsrl={contextIsrl} />);
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  fireEvent.click(screen.getByText(/^2 CASES/));
  expect(navigate).toHaveBeenCalledWith('GoalsModal', expect.anything());
  solve(2);
  // The word boundary makes sure that the singular is used, since "1 CASES" would not match.
  await screen.findByText(/^1 CASE\b/);
  solve(3);
  await screen.findByText('YOU COMPLETED YOUR GOAL!');
});

test('what was typed about a benefit survives a change of mind, and holds its screen until it is handed on', async () => {
  const store = await startSignedIn(service);
  // Actions are recorded but go no further, so the submissions are judged by the last action alone
  // and change nothing in the store.
  const dispatch = vi.spyOn(store, 'dispatch').mockImplementation((action) => action);
  const onSubmit = vi.fn();
  // The prompt finds its screen through this route context, and holdsTypedText is asked about the
  // same route object.
  const route = { key: 'case', name: 'CaseScreen' };
  render(
    <Provider store={store}>
      <NavigationRouteContext.Provider value={route}>
        <BenefitPrompt orderIsrl="order" topLevelItemId="case" onSubmit={onSubmit} />
      </NavigationRouteContext.Provider>
    </Provider>,
  );
  await press('Yes');
  screen.getByRole('button', { name: 'Skip' });
  fireEvent.change(screen.getByRole('textbox'), { target: { value: ' Too vague ' } });
  // The text was typed under Yes; going back and choosing No must keep it.
  for (const name of ['Back', 'No']) await press(name);
  expect(holdsTypedText(route)).toBe(true);
  await press('Submit');
  expect(holdsTypedText(route)).toBe(false);
  // The explanation is sent without the spaces around it, and with the answer chosen last.
  expect(dispatch.mock.lastCall?.[0]).toMatchObject({
    payload: { orderIsrl: 'order', benefited: false, explanation: 'Too vague' },
  });
  // Checked before the second submission below, which would add to the count.
  expect(onSubmit).toHaveBeenCalledOnce();
  for (const name of ['Back', 'Yes', 'Submit']) await press(name);
  expect(dispatch.mock.lastCall?.[0]).toMatchObject({ payload: { benefited: true } });
});
