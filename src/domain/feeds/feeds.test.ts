import { homeActions } from '@/domain/home/actions';
import { homeSelectors } from '@/domain/home/selectors';
import { getVlms, packActions } from '@/domain/packs/actions';
import { packSelectors } from '@/domain/packs/selectors';
import { trainingSelectors } from '@/domain/packs/trainingSelectors';
import { Feed, FeedUpdateMode } from '@/models/feed';
import { FeedFilters } from '@/models/feedFilters';
import type { Pack } from '@/models/pack';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { feedActions } from './actions';
import { combine } from './combine';
import {
  constructFeedName,
  INBOX_FEED_COMP_API_FN,
  PACK_FEED_COMP_API_FN,
  PROJECT_FEED_COMP_API_FN,
} from './kinds';
import { feedSelectors } from './selectors';

const service = await serveApp();
const ended = (ask: (alwaysCallback: () => void) => unknown) =>
  new Promise<void>((resolve) => void ask(resolve));

test('filters that are not set leave no trace in a name, and those of the client are folded in', () => {
  expect(constructFeedName(INBOX_FEED_COMP_API_FN, { archived: false, unread: true, search_query: '' })).toBe(
    ':func:getInboxFeed(ff={"unread":true})',
  );
  expect(
    FeedFilters.transformForApi({
      inbox: true,
      archived: true,
      item_types: ['D'],
      client_trainingCases: true,
      client_insight_status_not_finalized: true,
      client_insight_status_in_progress: true,
    }),
  ).toEqual({ archived: true, item_types: ['D', 'MR', 'TC'], insight_statuses: ['IP', '¬F'] });
});

const feedOf = (ids: number[], updatedAt = '2024-03-05T10:00:00.100Z') =>
  Feed.fromJS({ items: ids.map((id) => ({ id, date: '2024-03-05T09:00:00Z', updatedAt })) });

test.each<[FeedUpdateMode, Feed, number[] | undefined]>([
  [FeedUpdateMode.RESET, feedOf([2, 5]), [2, 5]],
  [FeedUpdateMode.MERGE_OR_RESET, feedOf([5, 2]), [5, 2, 1, 3]],
  [FeedUpdateMode.MERGE_OR_RESET, feedOf([5]), [5]],
  [FeedUpdateMode.MERGE_OR_KEEP_UNCHANGED, feedOf([5]), undefined],
  [FeedUpdateMode.APPEND, feedOf([3, 4]), [1, 2, 3, 4]],
  [FeedUpdateMode.UPDATE, feedOf([2, 5], '2024-03-05T10:00:01Z'), [5, 2, 1, 3]],
  [FeedUpdateMode.UPDATE, feedOf([2, 5], '2024-03-05T10:00:00.900Z'), [5, 1, 2, 3]],
])('a page joins what is held: %s (%#)', (mode, page, expected) => {
  expect(combine(feedOf([1, 2, 3]), page, mode)?.items?.map(({ id }) => id)).toEqual(expected);
});

test('a case that a page leaves out, as it has just been read, keeps its place', () => {
  const entries = (...days: number[]) =>
    Feed.fromJS({ items: days.map((id) => ({ id, date: `2024-03-${10 + id}T09:00:00Z` })) });
  const merged = combine(entries(9, 8, 7, 6, 5), entries(9, 7), FeedUpdateMode.MERGE_OR_RESET);
  expect(merged?.items?.map(({ id }) => id)).toEqual([9, 8, 7, 6, 5]);
});

test.each([
  [[3, 4], true],
  [[2, 3], false],
  [[], false],
])('after a further page of %j that promises more, more is asked for: %s', (ids, expected) => {
  const page = { ...feedOf(ids), moreDataToLoad: true };
  expect(combine(feedOf([1, 2, 3]), page, FeedUpdateMode.APPEND)?.moreDataToLoad).toBe(expected);
});

test('a refresh of Home ends though the daily cases and a newer fetch come in between, and pages follow', async () => {
  await service.control('POST', 'cases', { title: 'Of today', isDaily: true });
  const store = await startSignedIn(service);
  const range = { startDate: new Date(Date.now() - 60_000), endDate: new Date(Date.now() + 60_000) };
  await Promise.all([
    ended((alwaysCallback) =>
      store.dispatch(homeActions.refreshHomeData({ getImpactSummary: false, alwaysCallback })),
    ),
    ended((alwaysCallback) => store.dispatch(getVlms({ ...range, alwaysCallback }))),
    ended((end) => store.dispatch(feedActions.getProjectFeed({}, undefined, undefined, undefined, end))),
  ]);
  expect(trainingSelectors.getVlmsForDateRange(store.getState(), range)?.[0]?.titleText).toBe('Of today');
  expect(homeSelectors.homeProjectFeedItemIsrlsToIgnore(store.getState())).toHaveLength(2);

  const named = { feedName: constructFeedName(PROJECT_FEED_COMP_API_FN) };
  expect(feedSelectors.numItems(store.getState(), named)).toBe(10);
  await ended((end) => store.dispatch(homeActions.getHomeProjectFeedMore({}, undefined, undefined, end)));
  expect(feedSelectors.numItems(store.getState(), named)).toBeGreaterThan(10);
});

test('a further page that hangs holds up none once the list was refreshed', async () => {
  const store = await startSignedIn(service);
  const refresh = () =>
    ended((end) => store.dispatch(feedActions.getProjectFeed({}, undefined, undefined, undefined, end)));
  await refresh();
  await service.control('POST', 'fault', { match: 'GET /apps/cases/api/v3/data/', hang: true });
  store.dispatch(feedActions.getProjectFeedMore({}));
  const calls: () => Promise<{ path?: string }[]> = () => service.control('GET', 'log');
  await vi.waitFor(async () =>
    expect((await calls()).filter(({ path }) => path?.endsWith('/project/feed'))).toHaveLength(2),
  );
  await refresh();
  await ended((end) => store.dispatch(feedActions.getProjectFeedMore({}, undefined, undefined, end)));
  const named = { feedName: constructFeedName(PROJECT_FEED_COMP_API_FN) };
  expect(feedSelectors.numItems(store.getState(), named)).toBeGreaterThan(10);
});

test.each([
  ['that tells nobody', undefined, 1],
  ['that tells of it itself', vi.fn(), 0],
])('who waits for a fetch hears once of the failure of a newer one %s', async (_, own, times) => {
  const store = await startSignedIn(service);
  const failureCallback = vi.fn();
  const errors = [{ title: 'Not now' }];
  await service.control('POST', 'fault', { match: 'GET /apps/cases/api/v3/data/', errors, times: 2 });
  await ended((alwaysCallback) => {
    store.dispatch(feedActions.getInboxFeed({ failureCallback, alwaysCallback }));
    store.dispatch(feedActions.getInboxFeed({ failureCallback: own }));
  });
  await service.control('POST', 'fault', {});
  expect(failureCallback.mock.calls).toMatchObject(Array(times).fill([errors]));
});

test("one pack's cases never follow another's", async () => {
  for (const title of ['A1', 'B1', 'B2'])
    await service.control('POST', 'cases', { title, pack: title.charAt(0) });
  const store = await startSignedIn(service);
  await ended((alwaysCallback) => store.dispatch(packActions.getPacks({ alwaysCallback })));
  const pack = (name: string) =>
    Object.values(packSelectors.getPacks(store.getState())).find(({ title }) => title === name) as Pack;
  await ended((end) =>
    store.dispatch(feedActions.getPackFeed(pack('A'), {}, undefined, undefined, undefined, end)),
  );
  await ended((end) => store.dispatch(feedActions.getPackFeedMore(pack('B'), {}, undefined, undefined, end)));
  const items = feedSelectors.items(store.getState(), { feedName: constructFeedName(PACK_FEED_COMP_API_FN) });
  expect(items?.map(({ titleText }) => titleText)).toEqual(['A1']);
});
