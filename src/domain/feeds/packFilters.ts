import type { CategoryToggles, FeedFilters } from '@/models/feedFilters';
import type { Pack } from '@/models/pack';

// The list may come to differ from pack to pack; so far all get the same.
const BASE_FILTERS: FeedFilters = {};
const CATEGORIES: CategoryToggles = {
  ITEM_TYPE: false,
  INBOX_VIEW: false,
  ROLE: false,
  INTERACTION_STATUS: true,
};

/** What every request for a pack's cases carries beneath the caller's own filters. */
export const getPackBaseFeedFilters = (_: { pack?: Pack }) => BASE_FILTERS;

/** Which filters the list of a pack's cases offers. */
export const getPackBaseFilterCategories = (_: { pack?: Pack }) => CATEGORIES;
