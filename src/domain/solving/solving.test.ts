/*
 * Tests the solving workflows with a real store against a service that runs for the test, into
 * which faults are put through its control calls. enterCase makes a case there, enters it and
 * returns helpers that dispatch an action and wait for its callbacks. The tests then look at the
 * store, at the service's own records and log, and at the balance. User 7 is the solver and starts
 * each test with 100, so one paid reward of 25 gives 125 and a second payment would show as 150.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { onPanesChange } from '@/base/device/panes';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { anonymityForm } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { chatActionTypes } from '@/domain/chats/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import { insightActions } from '@/domain/insights/actions';
import { insightSelectors } from '@/domain/insights/selectors';
import { insightApi } from '@/domain/insights/service';
import { offerActions } from '@/domain/offers/actions';
import { offerSelectors } from '@/domain/offers/selectors';
import { offerApi } from '@/domain/offers/service';
import { marketActions } from '@/domain/orders/actions';
import { getVlms } from '@/domain/packs/actions';
import { trainingSelectors } from '@/domain/packs/trainingSelectors';
import { recommendationActions } from '@/domain/recommendations/actions';
import { recommendationSelectors } from '@/domain/recommendations/selectors';
import { rangeOfDay } from '@/features/training/trainingDays';
import { Insight } from '@/models/insight';
import { isrlUtils } from '@/models/isrl';
import type { Offer } from '@/models/offer';
import { Recommendation } from '@/models/recommendation';
import { MainNavigationService } from '@/navigation/service';
import { loggedIn } from '@/runtime/auth/selectors';
import { errorSelectors } from '@/runtime/errorDialog/selectors';
import { formKept } from '@/runtime/forms/actions';
import { ownSteps } from '@/runtime/steps/slice';
import { connectionChange } from '@/runtime/store/connectivity';
import { StoreSingletons } from '@/runtime/store/handles';
import { shownAs } from '../../../service/areas/cases/members';
import { insightStatusOf } from '../../../service/areas/insights/records';
import { isrlText } from '../../../service/isrl';
import { serveApp, startAgain, startSignedIn, startWholeStore } from '../../../service/testApp';
import { caseSummaryActions, solveActions } from './actions';
import { solveStep, storedAnswer } from './selectors';

// Spying keeps the real behaviour but records the calls, so that the helper see can find the
// registered listeners and call them.
vi.mock('@/base/device/panes', { spy: true });

/**
 * One service serves the whole file, so cases and log entries of earlier tests are still there;
 * checks therefore go by case or path.
 */
const service = await serveApp();
const NEXT_CASES = 'GET /api/v1/get-next-recommendations';
const REFUSED = [{ title: 'Refused', desc: 'Not now.', level: 'error' }];

type Store = Awaited<ReturnType<typeof startSignedIn>>;
type Failure = ServiceError[] | { errors: ServiceError[] };

/** A case of three findings and one question, entered by a solver. */
const enterCase = async (fields: object = {}, given?: Store) => {
  // With a store handed in, a second case is entered in the same session, which tests about two
  // cases need.
  const store = given ?? (await startSignedIn(service));
  const { isrl } = await service.control('POST', 'cases', {
    title: 'Chest pain',
    findings: ['Pain', 'Fever', 'Rub'],
    questions: [{ title: 'Diagnosis?', solution: 'Pericarditis' }],
    offer: { amount: 25, time_to_fulfill: 600 },
    ...fields,
  });
  const itemIsrl = isrlUtils.fromString(isrl);
  // Carries the same case under both names, because some selectors read itemIsrl and others
  // contextIsrl.
  const of = { itemIsrl, contextIsrl: itemIsrl };
  const visit = { itemIsrl, sagasUuid: `screen of ${isrl}` };
  const path = `/market/api/v1/item/${isrl}/offer`;

  /** Gives the title of the failure, if there is one. */
  const ask = (make: (callbacks: object) => UnknownAction) =>
    new Promise<string | undefined>((resolve) => {
      // Failures come either as a plain list or as an object with a list; both are brought down to
      // the title of the first error.
      const failureCallback = (failure: Failure) =>
        resolve(('errors' in failure ? failure.errors : failure)[0]?.title);
      // A promise settles once, so if the failure callback comes first, the later alwaysCallback
      // can not replace its title. Undefined thus stands for an end without a told failure.
      store.dispatch(make({ failureCallback, alwaysCallback: () => resolve(undefined) }));
    });
  const enter = () => ask((callbacks) => solveActions.enterSolveCase({ ...visit, ...callbacks }));
  await enter();

  return {
    ...{ store, isrl, of, visit, ask, enter },
    start: () => ask((callbacks) => solveActions.startSolveCase({ itemIsrl, ...callbacks })),
    async solve() {
      // Answers the first question, which is enough for the default case with its single one.
      const questionId = insightSelectors.questionsForContextIsrl(store.getState(), of)[0]?.id;
      const { questionInsight } = storedAnswer(store.getState(), { itemIsrl, questionId });
      const finalInsight = Insight.fromJS({
        clientGeneratedUuid: crypto.randomUUID(),
        questionInsightId: questionInsight?.id,
        submittedAt: new Date().toISOString(),
        insightElements: [{ title: 'Pericarditis', clientGeneratedUuid: crypto.randomUUID() }],
      });
      const answer = {
        contextIsrl: itemIsrl,
        questionInsight: questionInsight as never,
        finalInsight,
        rationales: [],
      };
      // The answer is handed over before the finish is dispatched. Its own failure title is
      // dropped here; the one that solve returns belongs to finishSolveCase.
      await ask((callbacks) =>
        insightActions.updateQuestionInsightWithFinalInsightAndRationales({ ...answer, ...callbacks }),
      );
      return ask((callbacks) => solveActions.finishSolveCase({ itemIsrl, ...callbacks }));
    },
    step: () => solveStep(store.getState(), of),
    offer: () => offerSelectors.getRawOfferForContextIsrl(store.getState(), of),
    // The fault hits requests of this method on this case's offer path, as many times as given, so
    // other cases in the same store are not disturbed.
    refuse: (method: string, times = 1) =>
      service.control('POST', 'fault', { match: `${method} ${path}`, errors: REFUSED, times }),
    // Gives the methods in the order in which they arrived, so a test can tell a single attempt
    // from a repeated one.
    offerCalls: async () =>
      ((await service.control('GET', 'log')) as { method?: string; path?: string }[])
        .filter((entry) => entry.path === path)
        .map(({ method }) => method),
    path,
  };
};

/**
 * Asks the service directly, past the store, so the result shows what was paid and not what the
 * app displays.
 */
const balanceOnService = async () =>
  (
    await service.call(
      'GET',
      '/economy/api/v2/impact/agent/summary?include_buckets=false',
      undefined,
      await service.signIn({ id: 7 }),
    )
  ).result.totals.net;

// Set anew each time, since the service keeps the balance of user 7 between tests.
beforeEach(() => service.control('POST', 'impact', { user_id: 7, net: 100 }));

test('a case is started, solved and summed up, and its reward is paid once', async () => {
  const { store, of, visit, ask, start, solve, step, offer, path } = await enterCase({ isDaily: true });
  // The case is made as a daily one and looked up in today's list, to see later that the solve
  // reaches this list too.
  const range = rangeOfDay(new Date());
  await ask((callbacks) => getVlms({ ...range, ...callbacks }));
  const inList = () =>
    trainingSelectors
      .getVlmsForDateRange(store.getState(), range)
      ?.find(({ itemIsrl }) => isrlUtils.isEqual(itemIsrl, of.itemIsrl));
  expect(inList()).toMatchObject({ titleText: 'Chest pain' });
  // One of the three findings is open before the start.
  expect(insightSelectors.revealedObservationIds(store.getState(), of)).toHaveLength(1);
  expect([step(), offer()?.amount]).toEqual(['GET_STARTED', 25]);

  expect(await start()).toBeUndefined();
  expect([step(), itemSettingSelectors.isSolver(store.getState(), of)]).toEqual(['QUESTION_ANSWER', true]);
  expect(await solve()).toBeUndefined();
  expect(step()).toBe('SOLVE_COMPLETED');
  // Waited for, because finishSolveCase answers its caller before it updates the feed entries, and
  // the reward is confirmed later still.
  await vi.waitFor(() => expect(inList()?.insightStatus).toBe('F'));
  await vi.waitFor(() => expect(getImpactNet(store.getState())).toBe(125));

  // The same claim once more, sent past the app. The service names 25 again, but the balance
  // checked next must stay at 125 and not go to 150.
  const again = {
    id: offer()?.id,
    contextInsightId: insightSelectors.contextInsightForContextIsrl(store.getState(), of)?.id,
  };
  expect((await service.call('PUT', path, again, await service.signIn({ id: 7 }))).result.impact).toBe(25);
  expect(await balanceOnService()).toBe(125);

  // After the solve, the summary has to bring the collective opinions and, as asked for here,
  // further recommendations.
  await ask((callbacks) =>
    caseSummaryActions.enterCaseSummary({ ...visit, ...callbacks, shouldGetNextRecommendations: true }),
  );
  await vi.waitFor(() => {
    expect(Object.keys(insightSelectors.collectiveOpinions(store.getState(), of))).toHaveLength(1);
    expect(recommendationSelectors.recommendations(store.getState())?.length).toBeGreaterThan(0);
  });

  const question = () => insightSelectors.questionsForContextIsrl(store.getState(), of)[0];
  const questionPath = `/api/v1/question/${question()?.id}/`;
  const reworded = { question_dict: { title: 'What is it?' } };
  // Another user changes the title on the service, so the store now holds an old text until the
  // summary is entered with refreshData.
  await service.call('PUT', questionPath, reworded, await service.signIn({ id: 43 }));
  await ask((callbacks) =>
    caseSummaryActions.enterCaseSummary({ ...visit, ...callbacks, refreshData: true }),
  );
  expect(question()?.title).toBe('What is it?');
});

test.each(['is hidden', 'can not be hidden'])(
  'whoever could not join at the start, and answers anonymously, does not answer before their name %s',
  async (outcome) => {
    const { store, of, start, solve } = await enterCase();
    const uuid = of.itemIsrl?.objectUuid ?? '';
    // The refusal hits the join, the last step of a start. By then the answer record exists, so
    // the solve can still be handed in below.
    await service.control('POST', 'fault', { match: `POST /api/v1/128/${uuid}/join`, errors: REFUSED });
    expect(await start()).toBe('Refused');
    // Chosen after the failed start, so joinAnonymously has to join and hide the solver before it
    // submits.
    store.dispatch(formKept(anonymityForm(uuid), { isAnonymous: true }));
    const isRefused = outcome === 'can not be hidden';
    // Here the join goes through but the change to anonymous is refused, which must stop the
    // submission.
    if (isRefused)
      await service.control('POST', 'fault', { match: `PUT /api/v1/128/${uuid}/members`, errors: REFUSED });
    expect(await solve()).toBe(isRefused ? 'Unable to submit solve' : undefined);
    const state = service.getState();
    const item = state.cases.get(uuid) as NonNullable<ReturnType<typeof state.cases.get>>;
    // Looked at through the eyes of user 43, since the point is what others see.
    const { name } = shownAs(state, item, { id: 43 }, isrlText('user', 7));
    // In the refused case the name is visible, but the status shows that no answer was handed in
    // under it. In the other case the answer is in and the name is hidden.
    expect([insightStatusOf(state, uuid, 7), name]).toEqual(
      isRefused ? ['IP', 'Maya Lindqvist'] : ['F', 'Anonymous'],
    );
  },
);

test('a finding whose reveal was refused stays hidden, also after coming back', async () => {
  const { store, of, ask, start, enter } = await enterCase();
  await start();
  const [questionInsight] = insightSelectors.questionInsightsForContextIsrl(store.getState(), of);
  // Made once and sent twice below, with the one finding that is open at this time as what the
  // solver had seen.
  const insight = Insight.fromJS({
    clientGeneratedUuid: crypto.randomUUID(),
    questionInsightId: questionInsight?.id,
    observationIds: insightSelectors.revealedObservationIds(store.getState(), of),
    submittedAt: new Date().toISOString(),
    insightElements: [],
  });
  const reveal = () =>
    ask((callbacks) => insightActions.createInsight({ contextIsrl: of.itemIsrl, insight, ...callbacks }));
  const seenOnReturn = async () => {
    await enter();
    return insightSelectors.revealedObservationIds(store.getState(), of).length;
  };
  // The fault is used up by the first reveal. Coming back must then show one finding, and after
  // the second, accepted reveal two: the one seen plus the next in order.
  await service.control('POST', 'fault', { match: 'POST /api/v1/question_insight/', errors: REFUSED });
  await reveal();
  expect(await seenOnReturn()).toBe(1);
  await reveal();
  expect(await seenOnReturn()).toBe(2);
});

test('an answer that was on its way to a finding when the app ended is there again, and the finding hidden', async () => {
  const { store, of, visit, start } = await enterCase();
  await start();
  const [{ id: questionInsightId, questionId } = {}] = insightSelectors.questionInsightsForContextIsrl(
    store.getState(),
    of,
  );
  const insight = Insight.fromJS({
    ...{ clientGeneratedUuid: crypto.randomUUID(), questionInsightId, submittedAt: new Date().toISOString() },
    observationIds: insightSelectors.revealedObservationIds(store.getState(), of),
    insightElements: [{ title: 'Pericarditis', clientGeneratedUuid: 'a' }],
  });
  // The request gets no answer, so the app ends with the answer still under way.
  await service.control('POST', 'fault', { match: 'POST /api/v1/question_insight/', hang: true });
  store.dispatch(insightActions.createInsight({ contextIsrl: of.itemIsrl, insight }));
  // A new start of the app, from what the device has kept. The case is entered again there, not in
  // the old store.
  const { dispatch, getState } = await startAgain();
  await new Promise<void>((alwaysCallback) =>
    dispatch(solveActions.enterSolveCase({ ...visit, alwaysCallback })),
  );
  expect(insightSelectors.revealedObservationIds(getState(), of)).toHaveLength(1);
  // The text is back as a draft: it has no submittedAt, and so findingsSeen adds no further
  // finding for it.
  const { elements, insight: draft } = storedAnswer(getState(), { ...of, questionId });
  expect([elements[0]?.title, draft?.submittedAt]).toEqual(['Pericarditis', undefined]);
});

const wasCalled = (call: string) =>
  vi.waitFor(async () => {
    // The log is compared by the start of the text, because some of the paths go on with an id
    // after the part that is given.
    const log: { method?: string; path?: string }[] = await service.control('GET', 'log');
    expect(log.some(({ method, path }) => `${method} ${path}`.startsWith(call))).toBe(true);
  });

// Each row hangs a different request of the hand-in, so the solve is cut off at several points and
// must be carried to its end from there.
test.each([
  'POST /api/v1/question_insight/',
  'POST /api/v1/rationale/',
  'PUT /api/v1/question_insight/',
  'POST /api/v1/context/',
])('a solve that was handed in arrives, though the app ended while %s hung', async (match) => {
  const { of, start, solve } = await enterCase();
  await start();
  await service.control('POST', 'fault', { match, hang: true });
  // Not awaited, since the hanging request would keep it from ending. The test waits until the
  // request has reached the service and then starts the app again.
  void solve();
  await wasCalled(match);
  const store = await startAgain();
  const status = () => insightStatusOf(service.getState(), of.itemIsrl?.objectUuid ?? '', 7);
  // Both must hold together: the service has the solve as finished, and the device has no steps
  // left to send.
  await vi.waitFor(() => expect([status(), ownSteps(store.getState())]).toEqual(['F', {}]));
  await vi.waitFor(async () => expect(await balanceOnService()).toBe(125));
});

test('an answer that was given on another device meanwhile stands', async () => {
  const { store, of, start, solve } = await enterCase();
  await start();
  // Holds back this device's answer, so that the one given elsewhere reaches the service first.
  await service.control('POST', 'fault', { match: 'POST /api/v1/question_insight/', hang: true });
  void solve();
  await wasCalled('POST /api/v1/question_insight/');

  const [{ id } = {}] = insightSelectors.questionInsightsForContextIsrl(store.getState(), of);
  const token = await service.signIn({ id: 7 });
  // Given as user 7 too, but with another diagnosis, so the end of the test can tell which of the
  // two stands.
  const answer = {
    insight_dict: { client_generated_uuid: 'desk', final_answer: true, submitted_at: new Date() },
    insight_element_dicts: [{ title: 'Myocarditis', client_generated_uuid: 'desk', position: 0 }],
  };
  await service.call('POST', `/api/v1/question_insight/${id}/insight/`, answer, token);
  const question_insight_dicts = [{ id, status: 'F' }];
  await service.call('PUT', '/api/v1/question_insight/', { question_insight_dicts }, token);

  const { getState } = await startAgain();
  // The steps kept on the device have to be dealt with before the check, or the older answer might
  // still be sent after it.
  await vi.waitFor(() => expect(ownSteps(getState())).toEqual({}));
  expect(insightSelectors.finalInsightElements(getState(), of)).toMatchObject([{ title: 'Myocarditis' }]);
});

test('a community case shows all its findings at once', async () => {
  // The type is the one difference from the default case, which shows one finding at first.
  const { store, of } = await enterCase({ item_type: 'CC' });
  expect(insightSelectors.revealedObservationIds(store.getState(), of)).toHaveLength(3);
});

test('an offer that has lapsed is replaced, and the start goes through', async () => {
  const { isrl, start, step, offer } = await enterCase();
  const lapsed = offer()?.id;
  // The offer lapses on the service while the store still holds the old one, so the press on Start
  // sends an id that is out of date.
  await service.control('POST', 'expire-offer', { user_id: 7, isrl });
  expect([await start(), step()]).toEqual([undefined, 'QUESTION_ANSWER']);
  // 600 seconds are 600,000 ms; a smaller value shows that the countdown has made at least one
  // tick with the new offer.
  await vi.waitFor(() => expect(offer()?.timeToFulfillLeft).toBeLessThan(600_000));
  expect(offer()?.id).not.toBe(lapsed);
});

test('nothing starts while no offer can be accepted, or no answer begun, and each says why', async () => {
  const { start, step, refuse, isrl } = await enterCase();
  // The faults are laid one after the other, so the presses fail at different places: first at the
  // offer, then at the answer record by a refusal, then at the same record by a dropped line. The
  // step must stay GET_STARTED until the last press, which meets no fault.
  await refuse('POST', 2);
  expect([await start(), step()]).toEqual(['Unable to accept', 'GET_STARTED']);
  const match = `GET /api/v1/context/${isrl}`;
  await service.control('POST', 'fault', { match, errors: REFUSED });
  expect([await start(), step()]).toEqual(['Refused', 'GET_STARTED']);
  // A dropped line brings no words of the service, so the general title of a failed start is
  // expected instead of its own.
  await service.control('POST', 'fault', { match, drop: true });
  expect([await start(), step()]).toEqual(['Unable to start solve', 'GET_STARTED']);
  expect([await start(), step()]).toEqual([undefined, 'QUESTION_ANSWER']);
});

test('a start that hangs holds up neither the next case nor the next try', async () => {
  const first = await enterCase();
  // The acceptance of the first offer gets no answer, so that start stays open while the others
  // are tried.
  await service.control('POST', 'fault', { match: `POST ${first.path}`, hang: true });
  void first.start();
  // Entered in the same store, because starts in separate stores could not hold each other up.
  const next = await enterCase({}, first.store);
  for (const { start, step } of [next, first])
    expect([await start(), step()]).toEqual([undefined, 'QUESTION_ANSWER']);
});

test('an offer that the market has withdrawn keeps nobody from starting', async () => {
  const { start, step, offer, refuse, path } = await enterCase();
  // The acceptance is refused, and the fetch that follows is told that there is no offer. The
  // first press then fails and the offer is gone from the store; the second finds nothing to
  // accept and goes through.
  await refuse('POST');
  const errors = [{ code: 'CVN-MARKET-ERR-3', level: 'error' }];
  await service.control('POST', 'fault', { match: `GET ${path}`, errors });
  expect([await start(), offer()]).toEqual(['Unable to accept', undefined]);
  expect([await start(), step()]).toEqual([undefined, 'QUESTION_ANSWER']);
});

test('no clock runs for a case that was left while its offer was being accepted', async () => {
  // One second to solve, so a countdown that was wrongly running would reach zero within the wait
  // below.
  const { store, visit, start, offer } = await enterCase({ offer: { amount: 5, time_to_fulfill: 1 } });
  const started = start();
  // Dispatched while the start is still waiting for the market, which is what followVisit has to
  // notice.
  store.dispatch(solveActions.exitSolveCase(visit));
  await started;
  // Longer than the one tick that would set the amount to 0 and bring up the dialog.
  await new Promise((resolve) => setTimeout(resolve, 1300));
  expect(errorSelectors.error(store.getState())).toBeFalsy();
  expect(offer()?.amount).toBe(5);
});

test.each([
  ['tells those who have it open', 'CaseScreen', 'Case permission error'],
  ['disturbs nobody who has left it', 'InboxTab', undefined],
])('a case that is deleted while it is solved %s', async (_, name, title) => {
  const { store, isrl, of, start } = await enterCase({ creator_id: 41 });
  await start();
  const routes = [{ name, params: { itemIsrlStr: isrl } }];
  // Decides which screen counts as open: the case itself in one row, another tab in the other.
  const state = vi.spyOn(MainNavigationService, 'getRootState').mockReturnValue({ routes } as never);
  onTestFinished(() => state.mockRestore());
  const path = '/apps/cases/api/v3/interact/inbox/interaction/delete';
  const deletion = { item_isrls: [isrl], delete: true, propagate_to_item_setting: true };
  // Deleted by user 41, who made the case, straight on the service; the store learns nothing of it
  // by this call.
  await service.call('POST', path, deletion, await service.signIn({ id: 41 }));
  // Dispatched by hand to make the app take note of the change to the case.
  store.dispatch({ type: chatActionTypes.REFRESH_ITEM.RESPONSE, payload: { result: { item_isrl: isrl } } });
  await vi.waitFor(() => {
    // The membership is gone in both rows; just the dialog depends on what is open.
    expect(itemSettingSelectors.hasMembership(store.getState(), of)).toBe(false);
    expect(errorSelectors.error(store.getState())?.title).toBe(title);
  });
});

test('an offer that arrives just after the press on Start is accepted too', async () => {
  const { store, of, start, offer, offerCalls } = await enterCase();
  // Kept aside, so that the same offer can be put back once the press has been made.
  const late = offer() as Offer;
  // Empties the store of the offer, as if it had not arrived yet.
  store.dispatch(offerActions.fetchOfferSuccessAction(of.itemIsrl, undefined as never));
  const started = start();
  // Comes after the press but before the start is through, so acceptOffer has to look for it a
  // second time.
  store.dispatch(offerActions.setActiveOfferAction(of.itemIsrl, late));
  expect(await started).toBeUndefined();
  // The GET belongs to entering the case. A single POST shows that the offer was accepted once and
  // not fetched again.
  expect(await offerCalls()).toEqual(['GET', 'POST']);
  await vi.waitFor(() => expect(offer()?.timeToFulfillLeft).toBeLessThan(600_000));
});

test('whoever only wants to look accepts no offer, also when declining fails', async () => {
  const { store, of, ask, refuse, offerCalls } = await enterCase({ item_type: 'CC' });
  // Declining is sent by POST as well; its refusal must not keep the user from joining.
  await refuse('POST');
  await ask((callbacks) => solveActions.bypassSolveCase({ ...of, ...callbacks }));
  // One POST means that the failed refusal of the offer was not repeated.
  expect(await offerCalls()).toEqual(['GET', 'POST']);
  // The role given by a bypass; a start makes the user a solver instead.
  expect(itemSettingSelectors.myItemMembershipRole(store.getState(), of)).toBe('COM');
});

/** The screen of a case, or of something else, comes to be seen. */
const see = (itemIsrlStr?: string) => {
  // The route alone is not enough: nothing would look at it again until the listeners recorded by
  // the spy are called.
  vi.mocked(MainNavigationService.getCurrentRoute).mockReturnValue({
    key: 'shown',
    name: itemIsrlStr ? 'CaseScreen' : 'InboxTab',
    params: { itemIsrlStr },
  });
  for (const [look] of vi.mocked(onPanesChange).mock.calls) look();
};

test('the time runs out once however often the case is entered, whatever happens in other cases', async () => {
  // Three seconds leave room to start, enter again and leave the other case before the time is up.
  const made = await enterCase({ offer: { amount: 5, time_to_fulfill: 3 } });
  const { store, isrl, start, enter, solve, offer } = made;
  const other = await enterCase({}, store);
  const route = vi.spyOn(MainNavigationService, 'getCurrentRoute');
  onTestFinished(() => route.mockRestore());
  // Collects whatever the error state held at each change of the store, so a dialog that came and
  // went between two checks is still found.
  const dialogs = new Set<unknown>();
  store.subscribe(() => dialogs.add(errorSelectors.error(store.getState())));
  // The other case is in view while the time runs out, so the dialog has to wait.
  see(other.isrl);
  await start();
  // Coming back to the case must not lead to a second dialog later on.
  await enter();
  // Leaves the other case, which must not end this one's countdown.
  store.dispatch(solveActions.exitSolveCase(other.visit));

  await vi.waitFor(() => expect(offer()).toMatchObject({ amount: 0, timeToFulfillLeft: 0 }));
  // The time is up, but nothing has been shown, because the case it concerns is out of sight.
  expect([...dialogs].filter(Boolean)).toEqual([]);
  // Now the waiting dialog may appear, and the list checked below must hold exactly one.
  see(isrl);
  await solve();
  await vi.waitFor(() => expect(offer()?.timeRemaining).toBe(0));
  expect([...dialogs].filter(Boolean)).toMatchObject([{ title: 'Time has expired!' }]);
  // Solved after the time was up, so the balance is still the 100 it began with.
  expect(await balanceOnService()).toBe(100);
});

test('the time goes on as before when the clock of the device is set', async () => {
  const { start, offer } = await enterCase();
  await start();
  // Waits for the first tick, so the countdown is under way before the clock is changed.
  await vi.waitFor(() => expect(offer()?.timeToFulfillLeft).toBeLessThan(600_000));
  const { now } = Date;
  // Eleven minutes forward is more than the ten minutes of the offer: a countdown that went by
  // this clock would drop to zero at once.
  vi.spyOn(Date, 'now').mockImplementation(() => now() + 11 * 60_000);
  onTestFinished(() => void vi.mocked(Date.now).mockRestore());
  await vi.waitFor(() => expect(offer()?.timeToFulfillLeft).toBeLessThan(598_000));
  // The two bounds belong together: below 598,000 the countdown is still moving, and above 500,000
  // it has not taken the 660,000 ms of the jump for time spent.
  expect(offer()?.timeToFulfillLeft).toBeGreaterThan(500_000);
});

test('a reward that the market refuses is not shown', async () => {
  const { store, start, solve, refuse } = await enterCase();
  await start();
  await refuse('PUT');
  // Keeps each balance that was shown, because a reward that appears and is taken back would be
  // missed by a single look at the end.
  const shown = new Set<number>();
  store.subscribe(() => shown.add(getImpactNet(store.getState())));
  await solve();
  // There is nothing to wait for when something must not happen, so time is given for a late
  // reward to show up.
  await new Promise((resolve) => setTimeout(resolve, 3500));
  // Needs at least one change of the store: the maximum of an empty set would be minus infinity
  // and fail the test.
  expect(Math.max(...shown)).toBe(100);
});

test('a case whose offer could not be fetched is rewarded all the same', async () => {
  const { store, of, start, solve, offer } = await enterCase();
  // Takes the offer out of the store but leaves it on the service, so the start finds nothing to
  // accept at first and has to fetch it afterwards.
  store.dispatch(offerActions.withdrawOffer({ contextIsrl: of.itemIsrl }));
  await start();
  await vi.waitFor(() => expect(offer()?.amount).toBe(25));
  await solve();
  await vi.waitFor(async () => expect(await balanceOnService()).toBe(125));
});

test('a case is rewarded whose offer could only be fetched when its answer was handed in', async () => {
  const { store, of, start, solve, path } = await enterCase();
  store.dispatch(offerActions.withdrawOffer({ contextIsrl: of.itemIsrl }));
  // Uses up the fetch that a start makes for a missing offer. The next chance is the one in
  // finishSolveCase, just before the answer is submitted.
  await service.control('POST', 'fault', { match: `GET ${path}`, drop: true });
  await start();
  await solve();
  await vi.waitFor(async () => expect(await balanceOnService()).toBe(125));
});

test('a reward that could not be claimed is claimed again once the line is better', async () => {
  const { store, start, solve, offerCalls, path } = await enterCase();
  await start();
  // The solve gets through and the claim for the reward does not, so the claim has to be kept and
  // sent again.
  await service.control('POST', 'fault', { match: `PUT ${path}`, drop: true });
  await solve();
  await vi.waitFor(async () => expect(await offerCalls()).toContain('PUT'));
  await vi.waitFor(async () => {
    // Dispatched on each attempt of the wait, as the app takes a returning connection as the
    // occasion to claim again.
    store.dispatch(connectionChange(true));
    expect(await balanceOnService()).toBe(125);
  });
});

test('a reward whose claim was open when the app ended is claimed at its next start', async () => {
  const { start, solve, refuse } = await enterCase();
  await start();
  // The claim is refused, but the test goes on from the moment before that refusal had arrived.
  await refuse('PUT');
  const write = vi.spyOn(storage, 'setMap');
  // Picks out the writes of the open claims. Of the three that are expected, the second is put
  // back into storage, which undoes what the third had recorded.
  const writes = () => write.mock.calls.filter(([key]) => key === STORAGE_KEYS.OPEN_CLAIMS);
  await solve();
  // Before the solve, before the claim, and after its answer.
  await vi.waitFor(() => expect(writes()).toHaveLength(3));
  // What the device held while the answer was awaited.
  for (const held of writes().slice(1, 2)) storage.setMap(...held);
  // A second store built from the storage stands for the next start of the app. Its claim meets no
  // refusal and brings the balance to 125.
  const { store, restored } = startWholeStore();
  await restored;
  await vi.waitFor(async () => {
    store.dispatch(connectionChange(true));
    expect(await balanceOnService()).toBe(125);
  });
});

test('a solve whose answer was lost is rewarded once the case shows as solved', async () => {
  const { isrl, visit, ask, start, solve, step } = await enterCase();
  await start();
  const match = `POST /api/v1/context/${isrl}/finalize/`;
  // The service finishes the solve, but its reply does not arrive, so the two sides disagree.
  await service.control('POST', 'fault', { match, lose_answer: true });
  // The solver is told of a failure here, although the service has the answer.
  expect(await solve()).toBeTruthy();
  // Loading the case again shows it as solved, and that has to be enough to set off the claim.
  await ask((callbacks) => solveActions.enterSolveCase({ ...visit, refreshData: true, ...callbacks }));
  expect(step()).toBe('SOLVE_COMPLETED');
  await vi.waitFor(async () => expect(await balanceOnService()).toBe(125));
});

test('an open claim waits at a start until the login is back', async () => {
  const { isrl } = await enterCase();
  // Written to storage before the store is started, as if an earlier run had left a claim open.
  storage.setMap(STORAGE_KEYS.OPEN_CLAIMS, { [isrl]: { contextInsightId: 1 } });
  const isLoggedIn: boolean[] = [];
  const claim = vi.spyOn(offerApi, 'fulfillOffer').mockImplementation(async () => {
    // Notes the login at the moment of the call. The one entry expected below shows both that the
    // claim was made once and that it was not made too early.
    isLoggedIn.push(loggedIn(StoreSingletons.store?.getState()));
    return { result: undefined, errors: REFUSED as ServiceError[] };
  });
  onTestFinished(() => claim.mockRestore());
  await startWholeStore().restored;
  await vi.waitFor(() => expect(isLoggedIn).toEqual([true]));
});

test('a solve whose answer is lost has not failed where the case was found solved meanwhile', async () => {
  const { visit, ask, start, solve } = await enterCase();
  await start();
  const { finalizeContextInsight } = insightApi;
  // Replaced for a single call: the real request is made, the case is loaded again as solved while
  // the hand-in still waits, and then the reply is lost.
  vi.spyOn(insightApi, 'finalizeContextInsight').mockImplementationOnce(async (contextIsrl) => {
    await finalizeContextInsight(contextIsrl);
    await ask((callbacks) => solveActions.enterSolveCase({ ...visit, refreshData: true, ...callbacks }));
    throw new Error('Lost');
  });
  // No failure may be told, because by the time of the error the store already shows the case as
  // solved.
  expect(await solve()).toBeUndefined();
});

test('the next case is the first recommendation that names another one than the one in view', async () => {
  const { store, isrl } = await enterCase();
  const params = { itemIsrlStr: isrl };
  const route = vi.spyOn(MainNavigationService, 'getCurrentRoute');
  route.mockReturnValue({ key: 'shown', name: 'CaseScreen', params });
  onTestFinished(() => void route.mockRestore());
  // Clears the calls of earlier tests and keeps the navigation from really happening; what counts
  // is the arguments it is given.
  const reset = vi.spyOn(MainNavigationService, 'resetToRouteNames').mockReset().mockResolvedValue();
  const { isrl: other } = await service.control('POST', 'cases', { title: 'Fever' });
  // The ids follow the positions. Entry 0 names the case in view and is passed over, entry 1 names
  // none and is reported, entry 2 is opened, and entry 3 must still be in the list afterwards.
  const recommendations = [isrl, undefined, other, other].map((itemIsrl, id) =>
    Recommendation.fromJS({ id, instructionMessage: itemIsrl && { itemIsrl } }),
  );
  store.dispatch(recommendationActions.setRecommendations(recommendations));
  store.dispatch(solveActions.goToNextCase(null, false, null));
  await vi.waitFor(() => expect(reset).toHaveBeenCalled());
  expect(reset.mock.calls[0]?.[1]).toMatchObject([
    null,
    { itemIsrlStr: other, currentRecommendation: { id: 2 } },
  ]);
  expect(recommendationSelectors.recommendations(store.getState())).toMatchObject([{ id: 3 }]);
});

test('a second press on the way to the next case passes over none', async () => {
  const { store, isrl, of } = await enterCase();
  const reset = vi.spyOn(MainNavigationService, 'resetToRouteNames').mockReset().mockResolvedValue();
  // Two entries, so it can be told whether the second press used one up.
  const result = [1, 2].map((id) => ({ id, instruction_message: { item_isrl: isrl } }));
  await service.control('POST', 'fault', { match: NEXT_CASES, body: { result, errors: [] } });
  // Dispatched back to back, so the second press falls into the time when the first is still
  // waiting for its recommendations.
  for (const _ of [1, 2]) store.dispatch(solveActions.goToNextCase(null, false, of.itemIsrl));
  await vi.waitFor(() => expect(reset).toHaveBeenCalled());
  // One call in total, for entry 1; entry 2 must be left in the store.
  expect(reset.mock.calls).toMatchObject([[expect.anything(), [null, { currentRecommendation: { id: 1 } }]]]);
  expect(recommendationSelectors.recommendations(store.getState())).toMatchObject([{ id: 2 }]);
});

test('whoever has gone elsewhere while the next case was looked for stays there, and can go on from there', async () => {
  const { store, isrl } = await enterCase();
  const reset = vi.spyOn(MainNavigationService, 'resetToRouteNames').mockReset().mockResolvedValue();
  const route = vi.spyOn(MainNavigationService, 'getCurrentRoute');
  onTestFinished(() => void route.mockRestore());
  // The key stands for the screen on which the press is made; goToNextCase compares it again after
  // its request.
  const pressOn = (key: string) => {
    route.mockReturnValue({ key, name: 'CaseScreen' });
    store.dispatch(solveActions.goToNextCase(null, false, null));
  };
  const hold = (ids: number[]) =>
    store.dispatch(
      recommendationActions.setRecommendations(
        ids.map((id) => Recommendation.fromJS({ id, instructionMessage: { itemIsrl: isrl } })),
      ),
    );
  hold([]);
  // The reply is held back until it is released, which keeps the first press waiting for as long
  // as the test needs.
  await service.control('POST', 'fault', { match: NEXT_CASES, hold: true });
  pressOn('left');
  // Filled in after the first press, so that the second finds entries at once and does not need a
  // request.
  hold([101, 102]);
  pressOn('shown');
  await vi.waitFor(() => expect(reset).toHaveBeenCalled());
  // Now the first press goes on. Its key was left and the current one is shown, so it has to stop
  // without opening a case.
  await service.control('POST', 'release', {});
  const held = () => recommendationSelectors.recommendations(store.getState());
  // The held reply has replaced the remaining entry 102, which shows that the late answer has been
  // taken in before the calls are counted.
  await vi.waitFor(() => expect(held()).not.toMatchObject([{ id: 102 }]));
  expect(reset.mock.calls).toMatchObject([
    [expect.anything(), [null, { currentRecommendation: { id: 101 } }]],
  ]);
});

test('a way to the next case that fails is told, and not taken for the end of the cases', async () => {
  const { store } = await enterCase();
  // An empty list forces a request, so the refusal is met.
  store.dispatch(recommendationActions.setRecommendations([]));
  await service.control('POST', 'fault', { match: NEXT_CASES, errors: REFUSED });
  const onNone = vi.fn();
  store.dispatch(solveActions.goToNextCase(null, false, null, onNone));
  await vi.waitFor(() => expect(errorSelectors.error(store.getState())).toMatchObject({ title: 'Refused' }));
  // This callback is for the end of the cases; a failure must reach the user as a dialog instead.
  expect(onNone).not.toHaveBeenCalled();
});

test('an offer that nobody accepts gives way to its successor, also after a failed fetch', async () => {
  const { enter, offer, refuse, path } = await enterCase();
  // The offer that the service really holds. The one that lapses is made up below and served in
  // its place for one fetch.
  const successor = offer()?.id;
  const lapsing = { id: 999, amount: 3, time_to_accept: 1, time_to_fulfill: 60 };
  // With one second to accept, polling fetches again after 1,000 ms. That fetch is refused, the
  // old offer is kept, and after another second the next one brings the successor.
  await service.control('POST', 'fault', { match: `GET ${path}`, body: { result: lapsing, errors: [] } });
  await refuse('GET');
  await enter();
  expect(offer()?.id).toBe(999);
  await vi.waitFor(() => expect(offer()?.id).toBe(successor));
});

test('an order for experts sets the reward, and offers none once it is filled', async () => {
  // A panel of one, so that a single solve fills the order.
  const { start, solve, offer, path } = await enterCase({ item_type: 'CC', panelSize: 1 });
  expect(offer()).toMatchObject({
    amount: 25,
    order: { numFulfilledOffersRequested: 1, numOffersFulfilled: 0 },
  });
  await start();
  await solve();
  await vi.waitFor(async () => expect(await balanceOnService()).toBe(125));
  // Asked as another user, for whom there must be no offer left once the one place is taken.
  const { errors } = await service.call('GET', path, undefined, await service.signIn({ id: 41 }));
  expect(errors).toMatchObject([{ code: 'CVN-MARKET-ERR-3' }]);
});

test("a summary waits for its own case's order, not for one that an earlier summary asked for", async () => {
  const { store, isrl, visit, ask } = await enterCase({ item_type: 'CC', creatorId: 7 });
  const other = await enterCase({}, store);
  const order = { id: 1, isrl, context_isrl: isrl, status: 'F' };
  // Fakes the answer to the order request of one case and sets how long it takes.
  const delay = (of: string, delay_ms: number, result: typeof order | null = null) =>
    service.control('POST', 'fault', {
      match: `GET /market/api/v1/context/${of}/order`,
      delay_ms,
      body: { result, errors: [] },
    });
  // The other case's answer comes first and is empty, this one's comes 400 ms later with an order.
  // A summary that took the first answer for its own would go on as if there were no order.
  await delay(other.isrl, 200);
  await delay(isrl, 600, order);
  store.dispatch(marketActions.fetchOrderRequestAction(other.isrl));
  await ask((callbacks) => caseSummaryActions.enterCaseSummary({ ...visit, ...callbacks }));
  // The request for the benefit of this case in the log is the sign that the summary has seen its
  // own order.
  await vi.waitFor(async () =>
    expect(JSON.stringify(await service.control('GET', 'log'))).toContain(`/benefit/${isrl}`),
  );
});
