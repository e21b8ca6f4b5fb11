/*
 * Defines the filters a feed can carry and turns the form held by the client into the one that is
 * sent. The client's own toggles and whole tags stay in FeedFilters until transformForApi folds
 * them into plain lists of codes and ids. That result passes through filterForTruthy, which uses
 * isSet to drop what says nothing. The inputs are not changed: each step builds a new object and
 * keeps the order of the keys it copies.
 */
import { type Code, INSIGHT_STATUS_ENUM, ITEM_TYPE_ENUM } from '@/base/enums';
import { t } from '@/base/strings';
import { getExcludedQueryValue } from '@/base/text';
import { type AnyIsrl, isrlUtils } from './isrl';
import type { Tag } from './tag';

/** The keys of a feed's filters. Those that begin with "client_" are folded into the others before sending. */
export const FeedFilterOption = {
  RECOMMENDED: 'recommended',
  MARKET: 'market',
  ARCHIVED: 'archived',
  INBOX: 'inbox',
  UNREAD: 'unread',
  DELETED: 'deleted',
  FAVORITES: 'favorites',
  CONTEXT_ISRLS: 'context_isrls',
  TAG_UUIDS: 'tags',
  MY_CREATED_CASES: 'my_created_cases',
  MY_SOLVED_CASES: 'my_solved_cases',
  CREATE_STATUSES: 'create_statuses',
  INSIGHT_STATUSES: 'insight_statuses',
  MEMBERSHIP_SOURCES: 'membership_sources',
  MEMBERSHIP_ROLES: 'membership_roles',
  SEARCH_QUERY: 'search_query',
  ITEM_TYPES: 'item_types',
  ORDER_BY: 'order_by',
  ITEM_STATUSES: 'item_statuses',
  START_DATETIME: 'start_datetime',
  END_DATETIME: 'end_datetime',
  CME_REDEEMED: 'cme_redeemed',
  CME_CERT_GENERATED: 'cme_cert_generated',
  CLIENT_TAGS: 'client_tags',
  CLIENT_INSIGHT_CASES: 'client_insightCases',
  CLIENT_TRAINING_CASES: 'client_trainingCases',
  CLIENT_INSIGHT_STATUS_NOT_FINALIZED: 'client_insight_status_not_finalized',
  CLIENT_INSIGHT_STATUS_IN_PROGRESS: 'client_insight_status_in_progress',
  CLIENT_INSIGHT_STATUS_FINALIZED: 'client_insight_status_finalized',
} as const;
export type FeedFilterOption = Code<typeof FeedFilterOption>;

/**
 * Options without an entry, such as search_query, yield undefined, so a caller needs a fallback.
 * The texts are looked up once, when the module loads.
 */
export const FEED_FILTER_OPTION_TO_NAME: Partial<Record<FeedFilterOption, string>> = {
  recommended: t('feed_filter_option_recommended'),
  market: t('feed_filter_option_market'),
  archived: t('feed_filter_option_archived'),
  inbox: t('feed_filter_option_inbox'),
  unread: t('feed_filter_option_unread'),
  deleted: t('feed_filter_option_deleted'),
  favorites: t('feed_filter_option_favorites'),
  my_created_cases: t('feed_filter_option_my_created_cases'),
  my_solved_cases: t('feed_filter_option_my_solved_cases'),
  client_tags: t('feed_filter_option_client_tags'),
  client_insightCases: t('feed_filter_option_client_insight_cases'),
  client_trainingCases: t('feed_filter_option_client_training_cases'),
  client_insight_status_not_finalized: t('feed_filter_option_client_insight_status_not_finalized'),
  client_insight_status_in_progress: t('feed_filter_option_client_insight_status_in_progress'),
  client_insight_status_finalized: t('feed_filter_option_client_insight_status_finalized'),
};

/** The groups under which the filters are offered. */
export const FeedFilterCategory = {
  ITEM_TYPE: 'ITEM_TYPE',
  INBOX_VIEW: 'INBOX_VIEW',
  INTERACTION_STATUS: 'INTERACTION_STATUS',
  ROLE: 'ROLE',
  TAG: 'TAG',
} as const;
export type FeedFilterCategory = Code<typeof FeedFilterCategory>;

/**
 * A full Record, unlike the names of the options: a new category does not compile until it has a
 * name here.
 */
export const FEED_FILTER_CATEGORY_TO_NAME: Record<FeedFilterCategory, string> = {
  ITEM_TYPE: t('feed_filter_category_item_type'),
  INBOX_VIEW: t('feed_filter_category_inbox_view'),
  INTERACTION_STATUS: t('feed_filter_category_interaction_status'),
  ROLE: t('feed_filter_category_role'),
  TAG: t('feed_filter_category_tag'),
};

export type CategoryToggles = Partial<Record<FeedFilterCategory, boolean>>;
export type OptionToggles = Partial<Record<FeedFilterOption, boolean>>;

export const ORDER_BY_ENUM = {
  CREATED_AT_DESCENDING: '-created_at',
  CREATED_AT_ASCENDING: 'created_at',
} as const;

/**
 * Filters that carry a value. An option that is not listed here becomes a boolean flag in
 * FeedFilters, so a new option with a value must be added here too.
 */
interface ValueFilters {
  context_isrls?: readonly AnyIsrl[];
  tags?: readonly string[];
  create_statuses?: readonly string[];
  insight_statuses?: readonly string[];
  membership_sources?: readonly string[];
  membership_roles?: readonly string[];
  item_types?: readonly string[];
  item_statuses?: readonly string[];
  search_query?: string;
  order_by?: Code<typeof ORDER_BY_ENUM>;
  start_datetime?: string;
  end_datetime?: string;
  /**
   * Whole tags, of which only the ids are sent, ahead of those in tags.
   */
  client_tags?: readonly Tag[];
}

/** Only the keys that were set, in the order in which they were: that order is part of a feed's name. */
export type FeedFilters = ValueFilters & {
  /**
   * For archived, false and undefined differ: false asks for the inbox, undefined leaves the inbox
   * flag as it is.
   */
  [Flag in Exclude<FeedFilterOption, keyof ValueFilters>]?: boolean | null;
};

/**
 * Tells whether a filter says anything. Every number does, even 0; false, null, an empty string,
 * an empty list and an object without keys do not.
 */
const isSet = (value: unknown) => {
  if (typeof value === 'number') return true;
  return value && typeof value === 'object' ? Object.keys(value).length > 0 : Boolean(value);
};

/**
 * Copies the set filters in their old order, which matters because the order is part of a feed's
 * name. Null or undefined gives an empty object, and a flag that is false is dropped.
 */
const filterForTruthy = (filters?: FeedFilters | null): FeedFilters =>
  Object.fromEntries(Object.entries(filters ?? {}).filter(([, value]) => isSet(value)));

/**
 * Yields a list in either case, so that the result can be spread without a check.
 */
const when = (flag: unknown, ...codes: string[]) => (flag ? codes : []);

/** The filters as the services read them. */
const transformForApi = (filters?: FeedFilters | null): FeedFilters | undefined => {
  // No filters at all stays undefined, while filters that are all unset come out as an empty
  // object.
  if (!filters) return undefined;
  // All six "client_" keys are taken out here, so none of them can reach the service through the
  // spread of the rest.
  const {
    client_tags: tags,
    client_insightCases: insightCases,
    client_trainingCases: trainingCases,
    client_insight_status_in_progress: inProgress,
    client_insight_status_finalized: finalized,
    client_insight_status_not_finalized: notFinalized,
    ...sent
  } = filters;
  // Filtering comes last because archived decides inbox before it may vanish: { archived: false }
  // becomes { inbox: true }, and { archived: true } stays alone, its inbox being false. It also
  // removes the lists that stayed empty. With item_types ['X'] and client_trainingCases on, the
  // list sent is 'X' followed by the codes for morning reports and teaching cases. Tags without an
  // id are skipped.
  return filterForTruthy({
    ...sent,
    inbox: sent.archived === undefined ? sent.inbox : !sent.archived,
    tags: [...(tags ?? []).flatMap(({ id }) => id ?? []), ...(sent.tags ?? [])],
    insight_statuses: [
      ...(sent.insight_statuses ?? []),
      ...when(inProgress, INSIGHT_STATUS_ENUM.IN_PROGRESS),
      ...when(finalized, INSIGHT_STATUS_ENUM.FINALIZED),
      ...when(notFinalized, getExcludedQueryValue({ val: INSIGHT_STATUS_ENUM.FINALIZED })),
    ],
    item_types: [
      ...(sent.item_types ?? []),
      ...when(insightCases, ITEM_TYPE_ENUM.PATIENT_CASE, ITEM_TYPE_ENUM.COMMUNITY_CASE),
      ...when(trainingCases, ITEM_TYPE_ENUM.MORNING_REPORT, ITEM_TYPE_ENUM.TEACHING_CASE),
    ],
    context_isrls: sent.context_isrls?.map(isrlUtils.toString),
  });
};

export const FeedFilters = {
  filterForTruthy,
  transformForApi,
  // Looks at the filters as they are held, before any folding, so a flag that is false or an empty
  // list counts as none.
  hasAny: (filters?: FeedFilters | null) => Object.values(filters ?? {}).some(isSet),
  // Removes one key from a copy and leaves the others in order, unset ones included.
  without: (filters: FeedFilters | null | undefined, option: FeedFilterOption): FeedFilters =>
    Object.fromEntries(Object.entries(filters ?? {}).filter(([key]) => key !== option)),
};
