import type { Action } from '@reduxjs/toolkit';
import { call, put, race, select, take } from 'typed-redux-saga';
import { LoadingStatus } from '@/base/enums';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { type Feed, FeedUpdateMode } from '@/models/feed';
import { isrlUtils } from '@/models/isrl';
import { fail, settle, succeed } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, type Watcher } from '@/runtime/watchers';
import { type FeedRequest, feedActions, feedActionTypes as types } from './actions';
import { combine } from './combine';
import { feedEntrySagas } from './entriesWorkflow';
import { constructFeedName } from './kinds';
import { getPackBaseFeedFilters } from './packFilters';
import { feedSelectors } from './selectors';
import type { FeedOptions } from './service';

type Request = { type: string; payload: FeedRequest };
type StatusChange = ReturnType<typeof feedActions.setFeedLoadingStatus>;

const filtersOf = ({ pack, options: { feedFilters } }: FeedRequest) =>
  pack ? { ...getPackBaseFeedFilters({ pack }), ...feedFilters } : feedFilters;

const nameOf = (request: FeedRequest) => constructFeedName(request.apiFn, filtersOf(request));

/** Each kind of feed takes from these what its address needs. */
function* optionsOf(request: FeedRequest): Generator<unknown, FeedOptions> {
  return {
    contextIsrl: request.pack?.isrl,
    agentId: (yield* select(myUserSelectors.id)) || undefined,
    agentIsrl: yield* select(myUserSelectors.isrl),
    ...request.options,
    feedFilters: filtersOf(request),
  };
}

/** A further page fits only behind the very entries for which it was asked. */
const follows = (held: Feed | null | undefined, page: Feed, offset?: number) =>
  !held?.items ||
  (held.packIsrlStr === page.packIsrlStr && (offset ?? held.items.length) === held.items.length);

function* _getFeed(action: Request) {
  const request = action.payload;
  const { apiFn, updateMode, shouldPersist, pack } = request;
  const feedName = nameOf(request);
  const options = yield* optionsOf(request);
  const isFurtherPage = updateMode === FeedUpdateMode.APPEND;
  const setStatus = (status: LoadingStatus) => put(feedActions.setFeedLoadingStatus(feedName, status));

  yield* put(feedActions.setFeedFilters(feedName, options.feedFilters));
  yield* setStatus(isFurtherPage ? LoadingStatus.LOADING_MORE : LoadingStatus.LOADING);
  const reply = yield* callWithRetry(action, types.GET_FEED, apiFn.fetch, options);
  if (reply && (reply.errors.length > 0 || !reply.result)) {
    yield* put(feedActions.setFeedLoadingStatus(feedName, LoadingStatus.DONE_FAILURE, reply.errors));
    return fail(request, reply.errors);
  }

  const held = yield* select(feedSelectors.feed, { feedName });
  const packIsrlStr = pack && isrlUtils.toString(pack.isrl);
  const page = reply?.result && { ...reply.result, name: feedName, shouldPersist, packIsrlStr };
  if (!page || (isFurtherPage && !follows(held, page, options.offset))) {
    yield* setStatus(LoadingStatus.DONE_NO_OP);
    return settle(null, request);
  }
  const feed = combine(held, page, updateMode);
  if (feed) yield* put(feedActions.setFeed(feed));
  yield* put(feedActions.getFeedSuccess(page));
  yield* setStatus(LoadingStatus.DONE_SUCCESS);
  succeed(request, page);
}

/** One at a time, but a page that hangs holds up neither another feed nor, once it was refreshed, its own. */
function* _getFeedMore({ type, payload }: Request) {
  const of = { feedName: nameOf(payload) };
  if ((yield* select(feedSelectors.status, of)) === LoadingStatus.LOADING_MORE) return settle(null, payload);
  const offset = yield* select(feedSelectors.numItems, of);
  yield* _getFeed({ type, payload: { ...payload, options: { ...payload.options, offset } } });
}

const endsLoading = (feedName: string) => (action: Action) =>
  feedActions.setFeedLoadingStatus.match(action) &&
  action.payload.feedName === feedName &&
  action.payload.loadingStatus.startsWith('DONE');

/** A newer request for the same feed takes over. Who waited for the older one hears when that has ended. */
function* _getLatestFeed(action: Request) {
  const feedName = nameOf(action.payload);
  const replaces = (other: Action) =>
    other.type === action.type && nameOf((other as Request).payload) === feedName;
  const { newer } = yield* race({ newer: take<Request>(replaces), done: call(_getFeed, action) });
  if (!newer) return;
  const { errors } = (yield* take<StatusChange>(endsLoading(feedName))).payload;
  // A fetch in the background tells nobody of its failure.
  if (errors && !newer.payload.failureCallback) fail(action.payload, errors);
  else settle(null, action.payload);
}

const FIRST_PAGES = [
  types.GET_RECOMMENDATIONS_FEED,
  types.GET_PROJECT_FEED,
  types.GET_PACK_FEED,
  types.GET_INBOX_FEED,
  types.GET_CME_FEED,
];

const NEXT_PAGES = [
  types.GET_FEED_MORE,
  types.GET_PROJECT_FEED_MORE,
  types.GET_PACK_FEED_MORE,
  types.GET_INBOX_FEED_MORE,
  types.GET_CME_FEED_MORE,
];

export const feedSagas: Watcher[] = [
  every(types.GET_FEED.REQUEST, _getFeed),
  ...FIRST_PAGES.map(({ REQUEST }) => every(REQUEST, _getLatestFeed)),
  ...NEXT_PAGES.map(({ REQUEST }) => every(REQUEST, _getFeedMore)),
  ...feedEntrySagas,
];
