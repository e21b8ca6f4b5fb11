/*
 * Finds the daily cases of a date range in the feed store, where they lie under a feed name made
 * from the range's filters.
 */
import { weakMapMemoize } from '@reduxjs/toolkit';
import { TAG_UUID_VLM } from '@/base/constants';
import { constructFeedName, PROJECT_FEED_COMP_API_FN } from '@/domain/feeds/kinds';
import { feedSelectors } from '@/domain/feeds/selectors';
import type { FeedFilters } from '@/models/feedFilters';
import type { AppState } from '@/runtime/store/state';
import type { DateRange } from './actions';

/** The daily cases of a range are the project's cases that carry the programme's tag. */
export const getVlmBaseFeedFilters = ({ startDate, endDate }: DateRange): FeedFilters => ({
  start_datetime: startDate.toISOString(),
  end_datetime: endDate.toISOString(),
  tags: [TAG_UUID_VLM],
});

/**
 * Remembers by the `Date` objects themselves, not by their time: two equal dates that are separate
 * objects give a new feed object, so a caller should hold on to its dates.
 */
const feedOf = weakMapMemoize((startDate: Date, endDate: Date) => ({
  feedName: constructFeedName(PROJECT_FEED_COMP_API_FN, getVlmBaseFeedFilters({ startDate, endDate })),
}));

export const trainingSelectors = {
  getTrainingState: (state: AppState) => state.TRAINING,
  getVlmsForDateRange: (state: AppState, { startDate, endDate }: DateRange) =>
    feedSelectors.items(state, feedOf(startDate, endDate)),
  getVlmStatusForDateRange: (state: AppState, { startDate, endDate }: DateRange) =>
    feedSelectors.status(state, feedOf(startDate, endDate)),
};
