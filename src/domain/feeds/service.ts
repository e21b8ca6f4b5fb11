import { TAG_UUID_CME } from '@/base/constants';
import { INSIGHT_STATUS_ENUM, MEMBERSHIP_ROLE } from '@/base/enums';
import { get, type ServiceError } from '@/base/http';
import { captureException } from '@/base/reports';
import { apiUrlV3 } from '@/base/settings';
import { CME_AGENT_ENDPOINT, getPackUrl } from '@/domain/marketPaths';
import { FEED_EXCLUDE_FIELDS, Feed } from '@/models/feed';
import { FeedFilters, ORDER_BY_ENUM } from '@/models/feedFilters';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';

export interface FeedOptions {
  /** Sent, and part of the feed's name. */
  feedFilters?: FeedFilters | null;
  /** Sent, but no part of the name: the page lands in the feed that it narrows. */
  serverOnlyFeedFilters?: FeedFilters;
  excludeFields?: readonly FEED_EXCLUDE_FIELDS[];
  offset?: number;
  limit?: number;
  /** Whose inbox, whose CME cases, which pack: the workflow fills these in. */
  agentId?: number;
  agentIsrl?: AnyIsrl;
  contextIsrl?: AnyIsrl;
}

export interface FeedReply {
  result?: Feed | null;
  errors?: ServiceError[] | null;
}

export const RECOMMENDATIONS_PAGE_SIZE = 2;
export const PAGE_SIZE = 20;
const NOBODY = -1;
const VISUALIZATIONS = `${apiUrlV3}/data/visualizations`;

const pageOf = (answer: Incoming | null): Incoming | undefined => {
  if (answer?.result && typeof answer.result === 'object') return answer.result;
  return answer?.visualization && { ...answer.visualization, more_data_to_load: answer.more_data_to_load };
};

const getFeed = async (endpoint: string, options: FeedOptions): Promise<FeedReply> => {
  const { feedFilters, serverOnlyFeedFilters, excludeFields, offset, limit } = options;
  const filters = (feedFilters || serverOnlyFeedFilters) && { ...feedFilters, ...serverOnlyFeedFilters };
  const answer = await get(endpoint, {
    feed_filters: filters ? JSON.stringify(FeedFilters.transformForApi(filters)) : undefined,
    exclude_fields: excludeFields && JSON.stringify(excludeFields),
    offset: offset || undefined,
    limit: limit || undefined,
  });
  const page = pageOf(answer);
  return { result: page ? Feed.fromApiData(page) : undefined, errors: answer?.errors };
};

/** What the caller gives wins over what a kind of feed starts from, filter by filter. */
const over = (defaults: FeedOptions, options: FeedOptions): FeedOptions => ({
  ...defaults,
  ...options,
  feedFilters: { ...defaults.feedFilters, ...options.feedFilters },
});

const RECOMMENDATIONS: FeedOptions = { limit: RECOMMENDATIONS_PAGE_SIZE, feedFilters: { recommended: true } };

const INBOX: FeedOptions = {
  limit: PAGE_SIZE,
  excludeFields: [FEED_EXCLUDE_FIELDS.PARTICIPANTS, FEED_EXCLUDE_FIELDS.TAGS],
  feedFilters: { inbox: true },
};

const CME: FeedOptions = {
  limit: PAGE_SIZE,
  excludeFields: [FEED_EXCLUDE_FIELDS.PARTICIPANTS],
  feedFilters: {
    inbox: true,
    tags: [TAG_UUID_CME],
    membership_roles: [MEMBERSHIP_ROLE.SOLVER, MEMBERSHIP_ROLE.REVIEWER],
    insight_statuses: [INSIGHT_STATUS_ENUM.FINALIZED],
    order_by: ORDER_BY_ENUM.CREATED_AT_DESCENDING,
  },
};

export const getProjectFeed = (options: FeedOptions) => getFeed(`${VISUALIZATIONS}/project/feed`, options);

export const getRecommendationsFeed = (options: FeedOptions) =>
  getProjectFeed(over(RECOMMENDATIONS, options));

export const getInboxFeed = (options: FeedOptions) =>
  getFeed(`${VISUALIZATIONS}/users/${options.agentId ?? NOBODY}/feed`, over(INBOX, options));

export const getPackFeed = (options: FeedOptions) =>
  getFeed(`${getPackUrl({ packIsrl: options.contextIsrl })}/case/feed`, over({ limit: PAGE_SIZE }, options));

export const getCmeFeed = async (options: FeedOptions): Promise<FeedReply> => {
  const user = isrlUtils.toString(options.agentIsrl);
  if (user) return getFeed(`${CME_AGENT_ENDPOINT}/${user}/case/feed`, over(CME, options));
  captureException(new Error('Missing `agentIsrl` parameter in `options` for `getCmeFeed`.'), { options });
  return { result: null, errors: [] };
};
