/*
 * Runs the economy reducers directly on hand-made states and actions, without a store, and
 * compares what comes back. The clock stands still at `NOW`, because the impact chart opens its
 * buckets by the time of the call. Several cases use `toBe` rather than `toEqual`: there the
 * reducer must hand back the very same object, not just an equal one. The paging case feeds each
 * result into the next call, so its steps depend on their order.
 */
import { DateTime } from '@/base/dateTime';
import { GoalDefinition } from '@/models/goal';
import { isrlUtils } from '@/models/isrl';
import {
  giftActions,
  goalActions,
  impactSummaryActions,
  setBenefitAction,
  transactionActions,
} from './actions';
import { benefitReducer, NEEDS_BENEFIT } from './benefitSlice';
import { giftReducer } from './giftSlice';
import { goalsReducer, INITIAL_GOAL_PROGRESS_STATE } from './goalsSlice';
import { DEFAULT_IMPACT_STATE, type ImpactState, impactReducer } from './impactSlice';
import { economyReducer, getEconomyKey, INITIAL_ECONOMY_STATE } from './transactionsSlice';

const NOW = new Date('2024-05-20T12:00:00Z');
const { setImpactSummaryData, incrementImpactSummaryData } = impactSummaryActions;
const { putGoalDefinition } = goalActions;
const { setAgentTransactions } = transactionActions;
const { setGiftTotalForContextIsrl } = giftActions;

beforeEach(() => {
  // The chart reducer reads the clock itself, so without a frozen one the number of opened buckets
  // would depend on the day of the run.
  vi.useFakeTimers({ now: NOW });
});
afterEach(() => {
  vi.useRealTimers();
});

describe('Impact', () => {
  const amounts = { net: 10, sum: 20, earned: 15, spent: 5 };

  // `net` follows the sign while `sum` grows by the size of the move: -3 takes net from 10 to 7,
  // sum from 20 to 23 and spent from 5 to 8. Zero changes nothing.
  test.each([
    [-3, { net: 7, sum: 23, earned: 15, spent: 8 }],
    [3, { net: 13, sum: 23, earned: 18, spent: 5 }],
    [0, amounts],
  ])('moves by %i at once', (impact, totals) => {
    expect(impactReducer({ totals: amounts }, incrementImpactSummaryData(impact)).totals).toEqual(totals);
  });

  const daysAgo = (days: number) => DateTime.fromAny(new Date(NOW.getTime() - days * 24 * 3600 * 1000));
  // Each bucket starts with the same amounts, a net of 10 among them, so a fresh or changed bucket
  // stands out by its numbers.
  const chartOf = (...days: number[]) => days.map((day) => ({ ...amounts, startDatetime: daysAgo(day) }));
  const startsOf = ({ impactChartData }: ImpactState) =>
    impactChartData?.map(({ startDatetime }) => DateTime.fromAny(startDatetime)?.valueOf());

  it('opens a bucket for every week that began meanwhile', () => {
    const before = impactReducer(
      DEFAULT_IMPACT_STATE,
      setImpactSummaryData({
        impactSummaryData: { totals: amounts, buckets: chartOf(29, 22, 15) },
        bucketTimeIntervalUnit: 'W',
      }),
    );
    // As it comes back from storage.
    const restored: ImpactState = JSON.parse(JSON.stringify(before));

    // The last bucket began 15 days ago, so those of 8 days and 1 day ago are opened; the next
    // would begin in 6 days. Three buckets remain, and those of 29 and 22 days ago drop out.
    const after = impactReducer(restored, incrementImpactSummaryData(4));

    expect(startsOf(after)).toEqual([15, 8, 1].map((day) => daysAgo(day)?.valueOf()));
    // The skipped week stays at 0, and only the newest bucket takes the 4.
    expect(after.impactChartData?.map(({ net }) => net)).toEqual([10, 0, 4]);
  });

  it('stays in the newest bucket until its week is over', () => {
    // The next bucket would begin exactly at `NOW`, and one is opened only when its start lies
    // before the present. No unit is given, so the default one applies.
    const state = { impactChartData: chartOf(14, 7) };
    expect(startsOf(impactReducer(state, incrementImpactSummaryData(4)))).toEqual(startsOf(state));
  });

  it('waits for the first fetch', () => {
    expect(impactReducer(DEFAULT_IMPACT_STATE, incrementImpactSummaryData(4))).toBe(DEFAULT_IMPACT_STATE);
  });
});

describe('transactions', () => {
  // Without a filter the key is ALL. Otherwise five places are joined by dashes, empty ones
  // included: the reason is the third, the context the fourth and the period the fifth.
  test.each([
    [{}, 'ALL'],
    [{ reason: 'G' }, '--G--'],
    [{ contextIsrl: 'CAEQARgtIKwC', economicPeriodId: 4 }, '---CAEQARgtIKwC-4'],
  ])('of %o are kept under %s', (filter, key) => {
    expect(getEconomyKey(filter)).toBe(key);
  });

  it('are listed once, and never lost when paging starts over', () => {
    const page = { transactions: [{ id: 1 }, { id: 2 }], offset: 2, limit: 2, moreDataToLoad: true };
    const first = economyReducer(INITIAL_ECONOMY_STATE, setAgentTransactions(page));
    // Movement 2 comes again at the start of the second page, as happens when the list shifts
    // between two fetches. It must appear once.
    const next = { transactions: [{ id: 2 }, { id: 3 }], offset: 4, limit: 2, moreDataToLoad: false };
    const second = economyReducer(first, setAgentTransactions(next));
    expect(second.ALL).toEqual({ ...next, transactions: [{ id: 1 }, { id: 2 }, { id: 3 }] });

    // An action without transactions only resets the paging: the list stays the same object, while
    // the old `limit` goes.
    const restarted = economyReducer(second, setAgentTransactions({ offset: 0, moreDataToLoad: true }));
    expect(restarted.ALL?.transactions).toBe(second.ALL?.transactions);
    expect(restarted.ALL?.limit).toBeUndefined();

    // The fetched page leads and the rest follows in its old order without repeats: 4 and 1, then
    // 2 and 3.
    const top = { transactions: [{ id: 4 }, { id: 1 }], offset: 2, moreDataToLoad: true };
    const refreshed = economyReducer(restarted, setAgentTransactions(top));
    expect(refreshed.ALL?.transactions.map(({ id }) => id)).toEqual([4, 1, 2, 3]);
  });
});

it('keeps gifts, goals and benefits by identifier', () => {
  const isrl = isrlUtils.fromString('CAEQARgtIKwC');
  const gifts = giftReducer(undefined, setGiftTotalForContextIsrl({ contextIsrl: isrl, total: 12 }));
  expect(gifts).toEqual({ CAEQARgtIKwC: { total: 12 } });

  const goal = GoalDefinition.fromJS({ id: 1, isrl });
  const goals = goalsReducer(undefined, putGoalDefinition(goal));
  expect(goals.goalDefinitions.CAEQARgtIKwC).toBe(goal);
  // A goal without an identifier has no key to be kept under, so the state comes back untouched.
  const unnamed = putGoalDefinition(GoalDefinition.fromJS({ id: 2 }));
  expect(goalsReducer(undefined, unnamed)).toBe(INITIAL_GOAL_PROGRESS_STATE);

  // Null means that the user was asked and has not answered, which is kept as a marker and later
  // replaced by the answer.
  const due = benefitReducer(undefined, setBenefitAction('CAEQARgtIKwC', null));
  expect(due.CAEQARgtIKwC).toBe(NEEDS_BENEFIT);
  const answered = benefitReducer(due, setBenefitAction('CAEQARgtIKwC', { benefited: true }));
  expect(answered.CAEQARgtIKwC).toEqual({ benefited: true });
});
