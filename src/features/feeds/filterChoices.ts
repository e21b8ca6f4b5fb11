import type {
  CategoryToggles,
  FeedFilterCategory,
  FeedFilterOption,
  FeedFilters,
  OptionToggles,
} from '@/models/feedFilters';

/** In the order in which they are offered. */
const OPTIONS_OF_CATEGORY: [FeedFilterCategory, FeedFilterOption[]][] = [
  ['INBOX_VIEW', ['archived', 'unread', 'deleted', 'favorites']],
  ['ITEM_TYPE', ['client_insightCases', 'client_trainingCases']],
  ['ROLE', ['my_created_cases', 'my_solved_cases']],
  [
    'INTERACTION_STATUS',
    [
      'client_insight_status_not_finalized',
      'client_insight_status_in_progress',
      'client_insight_status_finalized',
    ],
  ],
  ['TAG', []],
];

const HIDDEN_CATEGORIES: CategoryToggles = { TAG: false };
const HIDDEN_OPTIONS: OptionToggles = { deleted: false, favorites: false };

export const offeredFilters = (categories?: CategoryToggles, options?: OptionToggles) =>
  OPTIONS_OF_CATEGORY.filter(
    ([category]) => ({ ...HIDDEN_CATEGORIES, ...categories })[category] !== false,
  ).map(([category, all]) => ({
    category,
    options: all.filter((option) => ({ ...HIDDEN_OPTIONS, ...options })[option] !== false),
  }));

/** Of each category one option at most is on. */
export const toggleFilter = (filters: FeedFilters, pressed: FeedFilterOption): FeedFilters => {
  if (filters[pressed]) return { ...filters, [pressed]: false };
  const [, siblings = []] = OPTIONS_OF_CATEGORY.find(([, options]) => options.includes(pressed)) ?? [];
  return { ...filters, ...Object.fromEntries(siblings.map((option) => [option, option === pressed])) };
};
