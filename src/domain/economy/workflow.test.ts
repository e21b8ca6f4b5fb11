/*
 * Runs sagas, reducers and selectors together against a served test app: a test dispatches actions
 * on a signed-in store and reads the outcome through the selectors. The service is started once
 * for all tests, while the store is new for each. Through service.control a test changes balances,
 * causes faults or reads the log without the app's knowledge, so the app learns of such a change
 * only by asking. Where no callback tells that something has arrived, the tests poll for it.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { connectSocket, disconnectSocket } from '@/runtime/socket/actions';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { giftActions, goalActions, impactSummaryActions, transactionActions } from './actions';
import * as selectors from './selectors';

/**
 * vi.mock is moved above the imports and runs before the service has a URL, so the holder has to
 * be hoisted too. The getter reads it at each access, whereas a plain property would keep the
 * value from the time of mocking.
 */
const socketRoot = vi.hoisted(() => ({ url: '' }));
vi.mock('@/base/settings', async (original) => ({
  ...(await original<object>()),
  get CVN_SOCKET_ROOT_URL() {
    return socketRoot.url;
  },
}));

const service = await serveApp();
socketRoot.url = service.url;

let store: Awaited<ReturnType<typeof startSignedIn>>;
beforeEach(async () => {
  store = await startSignedIn(service);
});

/**
 * Resolves when the always callback is called, after a failure as well as a success, so a test has
 * to check the state itself.
 */
const ask = (request: (callbacks: { alwaysCallback(): void }) => UnknownAction) =>
  new Promise<void>((alwaysCallback) => void store.dispatch(request({ alwaysCallback })));

test('the running totals end at the all-time ones, and a check of the balance leaves the weeks alone', async () => {
  await ask(impactSummaryActions.getImpactSummaryData);
  const before = store.getState();
  const earned = selectors.getImpactCumulativeChartDataEarnedValues(before);
  expect(earned).toHaveLength(52);
  expect(earned?.at(-1)).toBe(selectors.getImpactEarned(before));
  expect(selectors.getImpactCumulativeChartDataSpentValues(before)?.at(-1)).toBe(
    selectors.getImpactSpent(before),
  );
  const [first, second] = selectors.getImpactChartDataDateRanges(before) ?? [];
  // Each end is computed from its own start, so meeting the next start shows that the assumed
  // length fits the buckets.
  expect(first?.end?.valueOf()).toBe(second?.start?.valueOf());

  await service.control('POST', 'impact', { user_id: 7, net: -5 });
  await ask((callbacks) =>
    impactSummaryActions.getImpactSummaryData({ includeBuckets: false, ...callbacks }),
  );
  expect(selectors.getImpactNet(store.getState())).toBe(-5);
  // The very same array has to remain, not just an equal one, or the memoised chart lists would be
  // worked out again.
  expect(selectors.getImpactChartData(store.getState())).toBe(selectors.getImpactChartData(before));
});

test('an older balance that comes last does not take the place of the newer one', async () => {
  // Taken before the spy is in place, so that the mocked fetch can call the real one and not
  // itself.
  const { fetch } = globalThis;
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  const answered = vi.fn();
  // Holds back the first request only; later ones go to the real fetch. The answer is fetched at
  // once and then withheld, so it carries the balance from before the change.
  vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...call) => {
    const answer = await fetch(...call);
    answered();
    await arrival;
    return answer;
  });
  const older = ask(impactSummaryActions.getImpactSummaryData);
  // Were the balance changed before the service had answered, both answers would say 77 and the
  // order would not matter.
  await vi.waitFor(() => expect(answered).toHaveBeenCalled());
  await service.control('POST', 'impact', { user_id: 7, net: 77 });
  await ask(impactSummaryActions.getImpactSummaryData);
  // The older answer is let through only after the newer one is in the store.
  arrive();
  await older;
  expect(selectors.getImpactNet(store.getState())).toBe(77);
});

test('transactions come page by page, and a refresh finds new ones after the last page', async () => {
  const filter = { reason: 'SIM' };
  let net = 10000;
  // Each change of the balance leaves one SIM transaction with the service, so twelve calls make
  // twelve of them.
  const mint = () => {
    net += 1;
    return service.control('POST', 'impact', { user_id: 7, net });
  };
  const fetchPage = async (more?: object) => {
    await ask((callbacks) => transactionActions.getAgentTransactions({ ...filter, ...more, ...callbacks }));
    const { transactions, moreDataToLoad } = selectors.transactionSelectors.EconomyData(
      store.getState(),
      filter,
    );
    return [transactions.length, moreDataToLoad];
  };
  for (let count = 0; count < 12; count += 1) await mint();

  // The first page is full, 10 of 10, so more is expected. The second starts at offset 10, brings
  // 2 and thereby marks the end.
  expect(await fetchPage()).toEqual([10, true]);
  expect(await fetchPage()).toEqual([12, false]);
  await mint();
  // With the end reached and no offset given, the saga settles without a request, so the new
  // transaction isn't seen yet.
  expect(await fetchPage()).toEqual([12, false]);
  // An offset of 0 asks all the same. Of the 12 that come 11 are known, and the new one makes 13;
  // as 12 fills the limit, more is expected again.
  expect(await fetchPage({ offset: 0, limit: 12 })).toEqual([13, true]);
});

test('a gift that hangs says nothing more once it was given at the next try, after which the balance is the true one', async () => {
  await ask(impactSummaryActions.getImpactSummaryData);
  // The context is declared further down, which works because this function is called only after
  // that.
  const give = (callbacks: object) =>
    giftActions.postGift({ amount: 2, gifteeIsrl: 'CAEQABgAIAw=', contextIsrl, ...callbacks });
  const { isrl: contextIsrl } = await service.control('POST', 'cases', { title: 'Fever' });
  await service.control('POST', 'fault', { match: 'POST /market', hang: true });
  const failureCallback = vi.fn();
  const successCallback = vi.fn(() => store.dispatch(impactSummaryActions.incrementImpactSummaryData(-2)));
  const first = ask((callbacks) => give({ ...callbacks, failureCallback }));
  // The second try has to start while the first hangs, so this waits until the first has reached
  // the service.
  await vi.waitFor(async () =>
    expect(JSON.stringify(await service.control('GET', 'log'))).toContain('/gift/'),
  );
  await service.control('POST', 'impact', { user_id: 7, net: 50 });
  await ask((callbacks) => give({ ...callbacks, successCallback }));
  // The try that was replaced still calls its always callback, or this would never resolve.
  await first;
  // The app last fetched the balance before it became 50, so 48, which is 50 less the gift of 2,
  // needs a new fetch after the gift and has to be waited for.
  await vi.waitFor(() => expect(selectors.getImpactNet(store.getState())).toBe(48));
  expect([failureCallback.mock.calls.length, successCallback.mock.calls.length]).toEqual([0, 1]);
});

test('a goal is made and changed over the socket, and a refused fetch does not take it away', async () => {
  const me = myUserSelectors.isrl(store.getState());
  const goal = () => selectors.goalSelectors.activeGoalDefinition(store.getState());
  const hasTarget = (amount: number) =>
    vi.waitFor(() => expect(goal()?.completionCriteria).toEqual({ amount }));
  store.dispatch(connectSocket());

  // Before the first one is answered, the app still believes that there is none to change.
  for (const amount of [3, 4])
    store.dispatch(goalActions.createGoalDefinition(me, 'CS', { amount }, 'CWK', { amount: 0 }));
  await hasTarget(4);
  const log: { event?: string }[] = await service.control('GET', 'log');
  // Two creations in quick succession must end with the later amount and still ask the service
  // only once to create a goal.
  expect(log.filter(({ event }) => event?.includes('create_goal'))).toHaveLength(1);
  const onFailure = vi.fn();
  for (const amount of [5, 6])
    store.dispatch(
      goalActions.updateGoalDefinition({ ...goal(), completionCriteria: { amount } }, onFailure),
    );
  await hasTarget(6);
  expect(onFailure).not.toHaveBeenCalled();
  const updates = (await service.control('GET', 'log')).filter(({ event }: { event?: string }) =>
    event?.includes('update_goal'),
  );
  // The update is built from a model, whose own field names must be turned back into those of the
  // service.
  expect(JSON.stringify(updates)).toMatch(/"class_id":/);
  expect(JSON.stringify(updates)).not.toMatch(/"(classId|modelName)":/);
  // No goal has this id, so the service refuses. The same callback was given to the two updates
  // before and must not have been called by them.
  store.dispatch(goalActions.updateGoalDefinition({ ...goal(), id: -1, isrl: null }, onFailure));
  await vi.waitFor(() => expect(onFailure).toHaveBeenCalledOnce());

  // Emptied first, so that the target can only come back through the fetch.
  store.dispatch(goalActions.setGoalDefinitions({}));
  store.dispatch(goalActions.getGoalDefinitions(me));
  await hasTarget(6);
  const kept = goal();
  store.dispatch(goalActions.getGoalDefinitions('CAEQABgAIAw='));
  await vi.waitFor(async () => {
    const log: { event?: string }[] = await service.control('GET', 'log');
    expect(log.filter(({ event }) => event?.includes('get_goal'))).toHaveLength(2);
  });
  // Another round trip after the refused request was logged leaves time for its answer to arrive
  // before the goal is compared.
  await service.control('GET', 'log');
  expect(goal()).toBe(kept);
  store.dispatch(disconnectSocket());
});
