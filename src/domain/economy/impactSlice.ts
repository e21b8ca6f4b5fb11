/*
 * Keeps the user's impact totals and a chart of them by period. A fetch replaces both; between
 * fetches an increment moves the totals and the newest bucket at once, after `bringUpToDate` has
 * opened the periods begun since. The failure flag is raised only while there are no totals, and a
 * new request or a successful fetch clears it.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { serviceTime } from '@/base/clock';
import { DEFAULT_IMPACT_SUMMARY_TIME_INTERVAL } from '@/base/constants';
import { DateTime, TIME_INTERVAL_UNIT_TO_DATE_UNIT } from '@/base/dateTime';
import type { TIME_INTERVAL_UNIT } from '@/base/enums';
import { captureException } from '@/base/reports';
import { ImpactChartDataItem, type ImpactData } from '@/models/economy';
import { impactSummaryActions } from './actions';

export interface ImpactState {
  /** Missing before the first fetch. */
  totals?: ImpactData;
  /** Oldest first. */
  impactChartData?: ImpactChartDataItem[];
  /**
   * When missing, the chart is continued in steps of the default interval.
   */
  bucketTimeIntervalUnit?: TIME_INTERVAL_UNIT;
  /** Nothing is known, and the last try to fetch it failed. */
  hasFailed?: boolean;
}

declare module '@/runtime/store/state' {
  interface AppState {
    IMPACT?: ImpactState;
  }
}

export const DEFAULT_IMPACT_STATE: ImpactState = {
  totals: undefined,
  impactChartData: [],
  bucketTimeIntervalUnit: undefined,
};

/**
 * With net 10, sum 20 and spent 5, an impact of -3 gives net 7, sum 23 and spent 8: subtracting
 * the negative keeps `spent` positive. Other fields, such as a bucket's start, are carried over.
 */
const addImpact = <Amounts extends ImpactData>(amounts: Amounts, impact: number): Amounts => {
  const { net = 0, sum = 0, earned = 0, spent = 0 } = amounts;
  return {
    ...amounts,
    net: net + impact,
    sum: sum + Math.abs(impact),
    earned: impact >= 0 ? earned + impact : earned,
    spent: impact < 0 ? spent - impact : spent,
  };
};

/** The chart with a bucket for each period that began since it was fetched, as many in all as before. */
const bringUpToDate = (
  buckets: ImpactChartDataItem[],
  unit: TIME_INTERVAL_UNIT = DEFAULT_IMPACT_SUMMARY_TIME_INTERVAL,
): ImpactChartDataItem[] => {
  const now = serviceTime();
  const step = TIME_INTERVAL_UNIT_TO_DATE_UNIT[unit];
  const current = [...buckets];
  // A chart that comes from storage holds its times in their stored form.
  let next = DateTime.fromAny(buckets.at(-1)?.startDatetime)?.t.add(1, step);
  // For weekly buckets, a last start 15 days ago adds those of 8 days and 1 day ago, then stops.
  // If the last start can't be read, `next` is undefined and nothing is added.
  while (next?.isBefore(now)) {
    const startDatetime = DateTime.fromAny(next);
    current.push(ImpactChartDataItem.fromJS({ net: 0, sum: 0, earned: 0, spent: 0, startDatetime }));
    next = next.add(1, step);
  }
  // Needs at least one bucket: with none, `slice(-0)` would return the whole list instead of
  // cutting it.
  return current.slice(-buckets.length);
};

const addToChart = ({ impactChartData, bucketTimeIntervalUnit }: ImpactState, impact: number) => {
  if (!impactChartData?.length) return impactChartData;
  try {
    const buckets = bringUpToDate(impactChartData, bucketTimeIntervalUnit);
    return buckets.map((bucket, index) =>
      index === buckets.length - 1 ? addImpact(bucket, impact) : bucket,
    );
  } catch (error) {
    captureException(error);
    // The totals still move when the chart can't be continued, so one bad date doesn't block the
    // increment.
    return impactChartData;
  }
};

export const impactReducer = (state = DEFAULT_IMPACT_STATE, action: UnknownAction): ImpactState => {
  if (impactSummaryActions.setImpactSummaryData.match(action)) {
    const { impactSummaryData, bucketTimeIntervalUnit } = action.payload;
    return {
      totals: impactSummaryData.totals,
      impactChartData: impactSummaryData.buckets,
      bucketTimeIntervalUnit,
    };
  }
  if (impactSummaryActions.incrementImpactSummaryData.match(action)) {
    // Before the first fetch there is nothing to add to, and starting from zero would show the
    // increment as the whole total.
    if (!state.totals && !state.impactChartData?.length) return state;
    const { additionalImpact } = action.payload;
    return {
      ...state,
      totals: state.totals && addImpact(state.totals, additionalImpact),
      impactChartData: addToChart(state, additionalImpact),
    };
  }
  // Once totals are there, a failed refresh leaves them in place and raises no flag.
  if (impactSummaryActions.missImpactSummaryData.match(action) && !state.totals)
    return { ...state, hasFailed: true };
  if (impactSummaryActions.getImpactSummaryData.match(action) && state.hasFailed)
    return { ...state, hasFailed: false };
  return state;
};
