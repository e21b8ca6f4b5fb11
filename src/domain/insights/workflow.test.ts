/*
 * Drives the insight workflows from end to end: actions are dispatched to the app's store, which
 * talks to a served test service, and selectors or the service's log and reports tell what came of
 * them. Most tests go through `begin`, which makes a case, signs in, opens the case and hands back
 * helpers tied to it. Faults are set through `service.control` shortly before the call they are to
 * hit, so their place in a test matters. Restarts and a second device show what outlives the
 * store.
 */
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { Insight, InsightElement } from '@/models/insight';
import { isrlUtils } from '@/models/isrl';
import { MergeVote } from '@/models/mergeVote';
import { Question } from '@/models/question';
import { Rating } from '@/models/rating';
import { Rationale } from '@/models/rationale';
import { onFailure } from '@/runtime/callbacks';
import { ownSteps } from '@/runtime/steps/slice';
import { isrlText } from '../../../service/isrl';
import type { JsonRecord } from '../../../service/shape';
import { serveApp, startAgain, startOnAnotherDevice, startSignedIn } from '../../../service/testApp';
import { insightActions as actions, insightReportActions, scoreActions } from './actions';
import { scoringSelectors } from './scoreSelectors';
import { insightSelectors as select } from './selectors';
import { insightApi } from './service';

/**
 * One service serves the whole file. The top-level await has it running before the tests below are
 * even registered.
 */
const service = await serveApp();
const REFUSED = { errors: [{ title: 'Not now', desc: 'Later', level: 'error' }] };
/**
 * The answer already given holds Podagra and Gout, so a user who answers Gout and Sepsis brings
 * the collective to three different terms. The merge test counts on that number.
 */
const QUESTION = {
  title: 'Diagnosis?',
  solution: 'Gout',
  answers: [{ by: 40, terms: ['Podagra', 'Gout'] }],
  synthesis: 'Gout.',
};

/**
 * Gives the first truthy value of `read`, trying every 10 ms. A `read` that throws ends the wait
 * at once, so paths that may not exist yet need `?.`. Assertions that may fail at first go into
 * `vi.waitFor` instead.
 */
const until = <Value>(read: () => Value) => vi.waitUntil(read, { interval: 10 });

/** The signed-in user has begun a case. */
async function begin(fields: JsonRecord = {}) {
  // `fields` is spread last so that a test can replace a default: `questions: []` gives a case
  // without questions.
  const { isrl } = await service.control('POST', 'cases', {
    title: 'A hot toe',
    findings: ['a'],
    questions: [QUESTION],
    ...fields,
  });
  const contextIsrl = isrlUtils.fromString(isrl as string);
  const { dispatch, getState } = await startSignedIn(service);
  dispatch(actions.getOrCreateContextInsight(contextIsrl));
  // The ids below are read once and kept in `of`, so the case has to be loaded by then.
  await until(() => !select.isPreview(getState(), { contextIsrl }));

  // Reads the state at each call, so a second submission carries the question insight as the first
  // one left it.
  const answerAt = (index = 0) =>
    select.questionInsightsForContextIsrl(getState(), { contextIsrl })[index] as never;
  // In a case without questions both ids are undefined, and `of` then names only the case.
  const { id: questionInsightId, questionId } =
    select.questionInsightsForContextIsrl(getState(), { contextIsrl })[0] ?? {};
  const of = { contextIsrl, questionInsightId, questionId };

  // Each title doubles as the element's client id, and its index is the position: `['Sepsis',
  // 'Gout']` gives positions 0 and 1. The shared `insightUuid` ties the elements to the insight
  // built after them.
  const draft = (titles: string[], { id } = { id: questionInsightId }) => {
    const insightUuid = createUuid();
    const insightElements = titles.map((title, position) =>
      InsightElement.fromJS({ title, position, insightUuid, clientGeneratedUuid: title }),
    );
    return Insight.fromJS({
      clientGeneratedUuid: insightUuid,
      questionInsightId: id,
      insightElements,
      observationIds: [],
    });
  };
  /** Gives what the sender heard. */
  const heardOf = (make: (callbacks: object) => { type: string }) =>
    new Promise<string[]>((resolve) => {
      // Callbacks leave their names in the order they are called, and `alwaysCallback` hands over
      // the list. `['failure']` thus means one failure and no success. A workflow that never calls
      // `alwaysCallback` leaves the test waiting until it times out.
      const heard: string[] = [];
      const successCallback = () => heard.push('success');
      const failureCallback = () => heard.push('failure');
      dispatch(make({ successCallback, failureCallback, alwaysCallback: () => resolve(heard) }));
    });
  // The reason's text shows which try it came from. An array in a template is joined by commas, so
  // `['Gout', 'Trauma']` becomes `For Gout,Trauma`.
  const submit = (titles: string[], index = 0) =>
    heardOf((callbacks) =>
      actions.updateQuestionInsightWithFinalInsightAndRationales({
        contextIsrl,
        questionInsight: answerAt(index),
        finalInsight: { ...draft(titles, answerAt(index)), submittedAt: new DateTime() },
        rationales: [
          Rationale.fromJS({ questionInsightId: (answerAt(index) as Insight).id, text: `For ${titles}` }),
        ],
        ...callbacks,
      }),
    );
  const finish = () => heardOf((callbacks) => actions.submitContextInsight({ contextIsrl, ...callbacks }));
  // Looks at the first question, whatever `index` was submitted. `terms` is undefined while no
  // final answer is found there.
  const shown = () => ({
    terms: select.finalInsightElements(getState(), of)?.map(({ title }) => title),
    reasons: select.getRationalesForQuestionInsightId(getState(), of).map(({ text }) => text),
  });
  const collective = () =>
    select.collectiveOpinionForQuestionId(getState(), of)?.data?.elements.map(({ label }) => label);
  return { dispatch, getState, contextIsrl, of, draft, submit, finish, shown, collective };
}

// Three calls times three faults give nine runs. A submission makes all these calls, so each
// `match` breaks it at another point.
describe.each(['POST /api/v1/question_insight/', 'POST /api/v1/rationale/', 'PUT /api/v1/question_insight/'])(
  'when %s',
  (match) => {
    // The faults differ in what the sender can know: an error, an answer without a result, or no
    // answer although the service did the work. In the last case the next try meets traces of the
    // first.
    test.each([
      ['is refused', REFUSED],
      ['answers nothing', { body: { result: null, errors: [] } }],
      ['is carried out but not answered', { lose_answer: true }],
    ])('%s, only the answer of the next try counts, here and on another device', async (_, fault) => {
      const { submit, finish, shown, of } = await begin();
      await service.control('POST', 'fault', { match, ...fault });
      // Nothing lifts the fault before the second try, so the test counts on it hitting one call
      // only.
      expect(await submit(['Sepsis'])).toEqual(['failure']);
      expect(await submit(['Gout'])).toEqual(['success']);
      expect(await finish()).toEqual(['success']);
      expect(shown()).toEqual({ terms: ['Gout'], reasons: ['For Gout'] });

      // Another device has no local answers, so it shows what the service kept. With both tries
      // stored as final the count would be 2, and the wait would run out.
      const other = await startOnAnotherDevice(service);
      other.dispatch(actions.getContextInsight(of.contextIsrl, true));
      await until(
        () =>
          Object.values(select.getInsightState(other.getState(), of)?.insightsServer ?? {}).filter(
            (one) => one.finalAnswer,
          ).length === 1,
      );
      expect(select.finalInsightElements(other.getState(), of)).toMatchObject([{ title: 'Gout' }]);
    });
  },
);

test('an answer that never arrived is not shown as the user’s', async () => {
  const { submit, shown } = await begin();
  await service.control('POST', 'fault', { match: 'POST /api/v1/question_insight/', ...REFUSED });
  await submit(['Sepsis']);
  // Undefined, not an empty list: no final answer is found at all, though Sepsis was written and
  // sent from here.
  expect(shown().terms).toBeUndefined();
});

test('a second submission amends the first, unless no answer comes', async () => {
  const { submit, shown } = await begin({ item_type: 'CC' });
  await submit(['Sepsis', 'Gout']);
  // This body is plain text, not the usual object with `result` and `errors`, and must still end
  // in the failure callback.
  await service.control('POST', 'fault', { match: 'POST /api/v1/question_insight/', body: 'Bad gateway' });
  expect(await submit(['Trauma'])).toEqual(['failure']);
  expect(await submit(['Gout', 'Trauma'])).toEqual(['success']);
  // Sepsis came with the first submission and Trauma alone with the failed one. Just the last set
  // and its single reason may show, so a later submission replaces terms and reasons and does not
  // add to them.
  expect(shown()).toEqual({ terms: ['Gout', 'Trauma'], reasons: ['For Gout,Trauma'] });
});

test('a solve that comes back unfinished has failed', async () => {
  const { finish } = await begin();
  // The answer has a result and no errors, so only its status tells that the solve did not go
  // through.
  await service.control('POST', 'fault', {
    match: 'POST /api/v1/context/',
    body: { result: { id: 1, status: 'IP' } },
  });
  expect(await finish()).toEqual(['failure']);
});

test('what is asked at the same moment for different things all arrives', async () => {
  const { dispatch, getState, contextIsrl, of, submit, finish } = await begin({
    questions: [QUESTION, QUESTION],
  });
  await submit(['Gout']);
  await submit(['Gout'], 1);
  await finish();
  // Each question gives three callbacks, one for itself and two for its syntheses, so two
  // questions make 6. The score requests take no callback and are counted in the state.
  const heard = vi.fn();
  for (const { id, questionId } of select.questionInsightsForContextIsrl(getState(), of)) {
    dispatch(scoreActions.getOrCreateScoreSummaryForQuestionInsight(id));
    dispatch(actions.getQuestion({ questionId, successCallback: heard }));
    // Both forms are asked for at once. The watcher keeps them apart by question id and
    // `coreOnly`; by the id alone the second request would supersede the first, and the core text
    // would be missing below.
    for (const coreOnly of [true, false])
      dispatch(actions.getQuestionSynthesis({ contextIsrl, questionId, coreOnly, successCallback: heard }));
  }
  await until(
    () =>
      heard.mock.calls.length === 6 &&
      Object.keys(scoringSelectors.allScoreSummarys(getState())).length === 2,
  );
  expect(select.synthesisCoreForQuestion(getState(), of)?.text).toBe('Gout.');
  expect(select.synthesisForQuestion(getState(), of)?.text).toBe('<syn score="100">Podagra</syn>Gout.');
});

test('whoever comes back for the answer does not wait for the call that hung', async () => {
  const { dispatch, getState, contextIsrl, of, submit, finish } = await begin();
  await submit(['Gout']);
  await finish();
  const ask = () => dispatch(actions.getQuestionSolutions(contextIsrl, of.questionId));
  await service.control('POST', 'fault', { match: `GET /api/v1/question/${of.questionId}/`, hang: true });
  ask();
  // The second request must come while the first call is under way, and the log shows that the
  // service has it. Without this wait the first could be superseded before it was sent, and the
  // hang would hit the second.
  await vi.waitFor(async () =>
    expect(JSON.stringify(await service.control('GET', 'log'))).toContain('/solutions/'),
  );
  ask();
  await until(() => select.solutionsForQuestionIdV2(getState(), of)?.length);
});

test('of ratings chosen in a hurry the last one stays', async () => {
  const { dispatch, getState, contextIsrl, of } = await begin();
  for (const code of ['G', 'GR', 'S'])
    dispatch(actions.submitRating(contextIsrl, Rating.fromJS({ enum: code })));
  await until(() => select.rating(getState(), of)?.enum === 'S');
  // GR was chosen while G was being handled and was overtaken by S. Its absence from the log shows
  // that such a choice is never sent, not merely overwritten later.
  expect(JSON.stringify(await service.control('GET', 'log'))).not.toContain('"GR"');
});

test('a rating that was asked for before another was chosen does not replace that', async () => {
  const { dispatch, getState, contextIsrl, of } = await begin();
  // A promise runs its executor at once, so this placeholder is replaced before anybody calls it.
  let answerLate = () => {};
  const late = new Promise<{ result: Rating; errors: [] }>((resolve) => {
    answerLate = () => resolve({ result: Rating.fromJS({ enum: 'G' }), errors: [] });
  });
  // Only the next call gets the held answer; later ones reach the real function again.
  vi.spyOn(insightApi, 'getRating').mockReturnValueOnce(late);
  dispatch(actions.getRating(contextIsrl));
  dispatch(actions.submitRating(contextIsrl, Rating.fromJS({ enum: 'S' })));
  // S is in the state before the older answer G is let go. A workflow that stored every answer on
  // arrival would end with G.
  await until(() => select.rating(getState(), of)?.enum === 'S');
  answerLate();
  // All that follows from the answer has happened by the next task.
  await new Promise((resolve) => setTimeout(resolve));
  expect(select.rating(getState(), of)?.enum).toBe('S');
});

const vote = (term2: string) => MergeVote.fromJS({ term1: 'Gout', term2, relationship: 'TFC' });

// Each row holds a title, the piece of the URL path by which its calls are counted, and a maker of
// the action. `satisfies` gives `of` the type that `begin` returns.
test.each([
  [
    'a merging of answers',
    'merge_votes',
    ({ contextIsrl, questionId }) => actions.postMergeVotes(contextIsrl, questionId, [vote('Sepsis')]),
  ],
  ['a report', 'report', ({ contextIsrl }) => actions.postReport({ contextIsrl, reason: 'S' })],
] satisfies [string, string, (of: Awaited<ReturnType<typeof begin>>['of']) => { type: string }][])(
  '%s arrives, though the app ended before the answer',
  async (_, path, make) => {
    const { dispatch, of, submit, finish } = await begin();
    await submit(['Gout', 'Sepsis']);
    await finish();
    // Counts the calls the service has received, answered or not, so one that hangs is included.
    const calls = async () => {
      const log: { method?: string; path?: string }[] = await service.control('GET', 'log');
      return log.filter((call) => call.method === 'POST' && call.path?.includes(path)).length;
    };
    // This matches any POST, so it may be set only after the answer and the solve are through.
    await service.control('POST', 'fault', { match: 'POST', hang: true });
    dispatch(make(of));
    await vi.waitFor(async () => expect(await calls()).toBe(1));
    const { getState } = await startAgain();
    // The second call shows that the new start repeats the step, and the empty `ownSteps` that it
    // is forgotten once done. Both are polled together, since the call is logged before its answer
    // can clear the step.
    await vi.waitFor(async () => expect([await calls(), ownSteps(getState())]).toEqual([2, {}]));
  },
);

test('merge votes change the collective until they are withdrawn', async () => {
  const { dispatch, getState, contextIsrl, of, submit, finish, collective } = await begin();
  await submit(['Gout', 'Sepsis']);
  await finish();
  // The second is sent while the first is still on its way.
  for (const term2 of ['Podagra', 'Sepsis'])
    dispatch(actions.postMergeVotes(contextIsrl, of.questionId, [vote(term2)]));
  // Podagra, Gout and Sepsis make three labels. The two votes tie the others to Gout, which leaves
  // 1, and withdrawing them brings back 3. If one vote were lost, 2 would remain.
  await until(() => collective()?.length === 1);
  dispatch(actions.deleteMergeVotes(contextIsrl, of.questionId, select.mergeVotes(getState(), of)));
  await until(() => collective()?.length === 3);
  // The left side is read before the new sign-in starts. Progress as it stands after solving,
  // merging and withdrawing has to equal what a new sign-in loads.
  expect(getState().PROGRESS).toEqual((await startSignedIn(service)).getState().PROGRESS);
});

test('an insight can be kept on the service while it is worked on, and handed on to the next finding', async () => {
  const { dispatch, getState, contextIsrl, of, draft } = await begin();
  // Read anew at each use, because `submitCurrentAndCreateInsight` makes another insight the
  // active one.
  const active = () => select.activeInsightForQuestionInsightId(getState(), of) as Insight;
  await new Promise<void>((alwaysCallback) =>
    dispatch(actions.createInsight({ contextIsrl, insight: draft(['Gout']), alwaysCallback })),
  );
  // Position 5 leaves a gap after Gout at 0. The final answer numbers its elements without gaps,
  // so Sepsis is expected at position 1 below.
  const added = InsightElement.fromJS({
    title: 'Sepsis',
    position: 5,
    clientGeneratedUuid: 'new',
    insightUuid: active().clientGeneratedUuid,
  });
  await new Promise<void>((done) =>
    dispatch(actions.createInsightElements(contextIsrl, [added], done, true)),
  );
  // `['a']` is the finding the new insight is about. The old one stays submitted but not final,
  // and the terms go on to the new one, which the next step finalizes.
  await new Promise<void>((done, failed) =>
    dispatch(actions.submitCurrentAndCreateInsight(contextIsrl, active(), ['a'], done, onFailure(failed))),
  );
  await new Promise<void>((done, failed) =>
    dispatch(actions.finalizeInsight(contextIsrl, active(), done, onFailure(failed))),
  );

  const entry = select.getInsightState(getState(), of);
  expect(Object.values(entry?.insightsServer ?? {})).toMatchObject([
    { observationIds: [], finalAnswer: false, submittedAt: expect.any(DateTime) },
    { observationIds: ['a'], finalAnswer: true },
  ]);
  expect(select.finalInsightElements(getState(), of)).toMatchObject([
    { title: 'Gout' },
    { title: 'Sepsis', position: 1 },
  ]);
});

test('an author adds a question, gives it a teaching point, and deletes it', async () => {
  const { dispatch, getState, contextIsrl, of } = await begin({ creator_id: 7, status: 'DR', questions: [] });
  const sent = Question.fromJS({ title: 'Next step?' });
  const question = await new Promise<Question>((done, failed) =>
    dispatch(actions.createQuestionAndQuestionInsight(contextIsrl, sent, done, onFailure(failed))),
  );
  expect(question.clientGeneratedUuid).toBe(sent.clientGeneratedUuid);

  // The editor still knows it by that where the service gives none back.
  const { clientGeneratedUuid } = sent;
  const changed = { id: question.id as number, title: 'And then?' };
  const result = { ...changed, context_isrl_string: isrlUtils.toString(contextIsrl) };
  // This answer has no `clientGeneratedUuid`. The workflow has to keep the one it knew, or the
  // expectation below finds none.
  await service.control('POST', 'fault', { match: 'PUT /api/v1/question/', body: { result } });
  await new Promise<Question>((done, failed) =>
    dispatch(actions.updateQuestion(contextIsrl, { ...question, ...changed }, done, onFailure(failed))),
  );
  expect(select.questionsForContextIsrl(getState(), of)).toMatchObject([{ ...changed, clientGeneratedUuid }]);

  // `questionId` ties the text to the question itself, where `submit` ties its reasons to a
  // question insight.
  const point = Rationale.fromJS({ questionId: question.id, text: 'Aspirate.' });
  await new Promise<void>((done, failed) =>
    dispatch(actions.createTeachingPoints(contextIsrl, [point], done, onFailure(failed))),
  );
  expect(select.getTeachingPointsForContextIsrl(getState(), of)).toMatchObject([{ text: 'Aspirate.' }]);

  const questionInsight = select.questionInsightForQuestionId(getState(), { contextIsrl, question }) as never;
  dispatch(actions.deleteQuestionAndQuestionInsight(contextIsrl, question, questionInsight));
  // The action takes no callback, so the state is polled until both the question and its question
  // insight are gone.
  await until(
    () =>
      !select.questionsForContextIsrl(getState(), of)[0] &&
      !select.questionInsightsForContextIsrl(getState(), of)[0],
  );
});

test('an answer can be flagged and reported while the report of the one before is on its way', async () => {
  const { dispatch, getState } = await startSignedIn(service);
  const [gout, sepsis] = [1, 2].map((id) => [isrlText('insightElement', id)]);
  const flag = (about: string[] = []) =>
    dispatch(insightReportActions.setInsightReportRequest(true, 'An answer', about));
  const submit = (words: string) => dispatch(insightReportActions.submitInsightReportRequest('S', words));
  flag(gout);
  submit('first');
  // The prompt opens again for the same answer while the first report is under way. The success of
  // that report must not clear the prompt, or `again` would lose what it is about.
  flag(gout);
  await until(() => JSON.stringify(getState().ERROR).includes('Your report has been submitted'));
  submit('again');
  flag(sepsis);
  submit('next');
  await vi.waitFor(async () => {
    const reports: { about: string[]; explanation: string }[] = await service.control('GET', 'reports');
    // Keyed by explanation, so the order of arrival does not matter, only that each text goes with
    // the right answer.
    const told = new Map(reports.map(({ about, explanation }) => [explanation, about]));
    expect(Object.fromEntries(told)).toEqual({ first: gout, again: gout, next: sepsis });
  });
});

test('a report of an answer that fails is told, and kept', async () => {
  const { dispatch, getState } = await startSignedIn(service);
  await service.control('POST', 'fault', { match: 'POST /api/v1/report', ...REFUSED });
  dispatch(insightReportActions.setInsightReportRequest(true, 'Gout', []));
  dispatch(insightReportActions.submitInsightReportRequest('S', ''));
  await until(() => JSON.stringify(getState().ERROR).includes('Submitting your report has failed'));
  // The message alone is not enough: the prompt has to stay open so that the report can be sent
  // again.
  expect(getState().INSIGHT_REPORT?.showReportPrompt).toBe(true);
});

test('a report of an answer arrives, though the app ended before the service answered', async () => {
  const { dispatch } = await startSignedIn(service);
  await service.control('POST', 'fault', { match: 'POST /api/v1/report', hang: true });
  const about = [isrlText('insightElement', 1)];
  dispatch(insightReportActions.setInsightReportRequest(true, 'Gout', about));
  dispatch(insightReportActions.submitInsightReportRequest('S', 'Wrong dose'));
  // Clears the prompt right after the submission, so the report has to live on from what was taken
  // over when it was submitted.
  dispatch(insightReportActions.clearInsightReportAction());
  await vi.waitFor(async () =>
    expect(JSON.stringify(await service.control('GET', 'log'))).toContain('/api/v1/report'),
  );
  // Starting again sooner could end the app before the call went out; the wait above makes sure
  // the service has received it.
  await startAgain();
  await vi.waitFor(async () =>
    expect(await service.control('GET', 'reports')).toMatchObject([{ about, explanation: 'Wrong dose' }]),
  );
});
