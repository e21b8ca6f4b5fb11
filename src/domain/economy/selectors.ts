/*
 * Reads the economy's parts of the store for the rest of the app. The slices may be absent from
 * the state, so the readers fall back to an initial state, 0, null or undefined instead of
 * throwing. The chart selectors form a memoised chain: the buckets give one list per amount, and
 * such a list together with the all-time total gives a running total, so unchanged buckets and
 * totals keep the same arrays. Transactions are looked up by a key made from the filter, so a
 * reader has to pass the filter that the fetch was made with.
 */
import { createSelector } from '@reduxjs/toolkit';
import { DEFAULT_IMPACT_SUMMARY_TIME_INTERVAL } from '@/base/constants';
import { DateTime, TIME_INTERVAL_UNIT_TO_DATE_UNIT } from '@/base/dateTime';
import { NOTIFICATION_PREFERENCE_OBJECT_IDS, PREFERENCE_TYPE } from '@/base/enums';
import { myUserSelectors, ownSwitch } from '@/domain/myUser/selectors';
import { type GoalDefinition, GoalProgressStatus } from '@/models/goal';
import { isrlUtils } from '@/models/isrl';
import type { Order } from '@/models/order';
import { stepNamed } from '@/runtime/steps/slice';
import type { AppState } from '@/runtime/store/state';
import type { TransactionFilter } from './actions';
import { NEEDS_BENEFIT } from './benefitSlice';
import { INITIAL_LEADERBOARD_STATE } from './leaderboardSlice';
import { getEconomyKey, INITIAL_ECONOMY_STATE, INITIAL_SINGLE_ECONOMY_STATE } from './transactionsSlice';

// Impact

type Amount = 'net' | 'sum' | 'earned' | 'spent';

export const getImpactState = (state: AppState) => state.IMPACT;
export const getImpactTotals = (state: AppState) => state.IMPACT?.totals;
export const hasImpactFailed = (state: AppState) => state.IMPACT?.hasFailed === true;
export const getImpactChartData = (state: AppState) => state.IMPACT?.impactChartData;

/**
 * A slice without this amount gives 0 too, so a caller who must tell an unknown balance from an
 * empty one has to look at getImpactTotals.
 */
const total = (amount: Amount) => (state: AppState) => getImpactTotals(state)?.[amount] ?? 0;

/** The user's balance; 0 before the first fetch. */
export const getImpactNet = total('net');
export const getImpactSum = total('sum');
export const getImpactEarned = total('earned');
export const getImpactSpent = total('spent');

/**
 * Each call makes a selector with a cache of its own, so the result has to be kept in a constant;
 * made anew on each use, it would remember nothing. A bucket without the amount counts as 0 and
 * keeps its place, which lets the lists be matched by index with the date ranges.
 */
const series = (amount: Amount) =>
  createSelector([getImpactChartData], (buckets) => buckets?.map((bucket) => bucket[amount] ?? 0));

export const getImpactChartDataNetValues = series('net');
export const getImpactChartDataEarnedValues = series('earned');
export const getImpactChartDataSpentValues = series('spent');
export const getImpactChartDataVolumeValues = series('sum');

/**
 * Zero counts as positive here: a list of zeros has positive values and no negative ones. An empty
 * list gives false, missing buckets give undefined.
 */
export const getImpactChartDataNetHasPosVals = (state: AppState) =>
  getImpactChartDataNetValues(state)?.some((net) => net >= 0);
export const getImpactChartDataNetHasNegVals = (state: AppState) =>
  getImpactChartDataNetValues(state)?.some((net) => net < 0);

/** A running total that ends at the all-time total, although the buckets reach back for a year only. */
const accumulate = (values: number[] | undefined, allTime: number) => {
  // What is left after taking all buckets off the total was gathered before the first bucket. With
  // 100 in all and buckets of 5, 10 and 20 it starts at 65, and the list becomes 70, 80, 100.
  let running = (values ?? []).reduce((rest, value) => rest - value, allTime);
  return values?.map((value) => {
    running += value;
    return running;
  });
};

export const getImpactCumulativeChartDataEarnedValues = createSelector(
  [getImpactChartDataEarnedValues, getImpactEarned],
  accumulate,
);
export const getImpactCumulativeChartDataSpentValues = createSelector(
  [getImpactChartDataSpentValues, getImpactSpent],
  accumulate,
);

export interface DateRange {
  start?: DateTime | null;
  end?: DateTime | null;
}

/**
 * The end is worked out from the bucket's own start and not from the next bucket, so the last
 * range has one as well. The length is that of the default interval, so the buckets have to be
 * fetched with it.
 */
export const getImpactChartDataDateRanges = createSelector([getImpactChartData], (buckets) =>
  buckets?.map(({ startDatetime }): DateRange => {
    const start = DateTime.fromAny(startDatetime);
    const unit = TIME_INTERVAL_UNIT_TO_DATE_UNIT[DEFAULT_IMPACT_SUMMARY_TIME_INTERVAL];
    return { start, end: DateTime.fromAny(start?.t.add(1, unit)) };
  }),
);

/**
 * Relies on the buckets running from the oldest to the newest, as the running totals do.
 */
export const getLatestImpactValue = (state: AppState) => getImpactChartData(state)?.at(-1);
export const getLatestImpactNetValue = (state: AppState) => getLatestImpactValue(state)?.net;
export const getLatestImpactEarnedValue = (state: AppState) => getLatestImpactValue(state)?.earned;
export const getLatestImpactSpentValue = (state: AppState) => getLatestImpactValue(state)?.spent;

// Transactions

const EconomyFullData = (state: AppState) => state.ECONOMY ?? INITIAL_ECONOMY_STATE;
/**
 * A filter that was never fetched gives the shared initial object, the same one each time, so
 * comparing by reference shows no change. Its offset of 0 and moreDataToLoad of true are what let
 * the saga ask for a first page.
 */
const EconomyData = (state: AppState, filter?: TransactionFilter) =>
  EconomyFullData(state)[getEconomyKey(filter)] ?? INITIAL_SINGLE_ECONOMY_STATE;

export const transactionSelectors = {
  EconomyFullData,
  EconomyData,
  transactions: (state: AppState, filter?: TransactionFilter) => EconomyData(state, filter).transactions,
  offset: (state: AppState, filter?: TransactionFilter) => EconomyData(state, filter).offset,
  limit: (state: AppState, filter?: TransactionFilter) => EconomyData(state, filter).limit,
  moreDataToLoad: (state: AppState, filter?: TransactionFilter) => EconomyData(state, filter).moreDataToLoad,
};

// Leaderboards

const getLeaderboardState = (state: AppState) => state.LEADERBOARD ?? INITIAL_LEADERBOARD_STATE;

export const leaderboardSelectors = {
  getLeaderboardState,
  getLeaderboards: (state: AppState) => getLeaderboardState(state).leaderboards,
};

// Goals

export const getCurrentActiveGoal = (
  goalDefinitions?: Record<string, GoalDefinition> | null,
): GoalDefinition | null =>
  Object.values(goalDefinitions ?? {}).find(
    ({ activeGoalProgress }) => activeGoalProgress?.status === GoalProgressStatus.ACTIVE,
  ) ?? null;

export const goalSelectors = {
  goalDefinitions: (state: AppState) => state.GOALS?.goalDefinitions,
  // Gives the stored object itself, so the reference stays the same until the goal is replaced. If
  // several are active, the first in the order of the record's keys is taken.
  activeGoalDefinition: (state: AppState) => getCurrentActiveGoal(state.GOALS?.goalDefinitions),
  isGoalsReminderPushAllowed: (state: AppState): boolean => {
    const { GOALS_REMINDER_PUSH } = NOTIFICATION_PREFERENCE_OBJECT_IDS;
    const step = stepNamed(state, ownSwitch(PREFERENCE_TYPE.NOTIFICATION_GROUP, GOALS_REMINDER_PUSH));
    // A step for this switch overrules the loaded preferences even when it turns the reminder off,
    // so its presence is tested first and its value only then.
    if (step) return Boolean(step.to);
    const wanted = myUserSelectors.notificationGroup(state);
    // Being on the list is what allows the push; while no list is loaded, it counts as not
    // allowed.
    return wanted?.some(({ objectId }) => objectId === GOALS_REMINDER_PUSH) ?? false;
  },
};

// Benefits of orders

export const benefitFromOrder = (state: AppState, { order }: { order?: Order | null }) =>
  state.BENEFIT?.[isrlUtils.toString(order?.isrl)];

/** Only once the service has said so: an order that nobody asked about needs nothing. */
export const orderNeedsBenefit = (state: AppState, ofOrder: { order?: Order | null }): boolean =>
  benefitFromOrder(state, ofOrder) === NEEDS_BENEFIT;
