// One person reads their lists while others post, write and delete, and the line drops now and then.
import { inboxActions } from '@/domain/inbox/actions';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { packActions } from '@/domain/packs/actions';
import { packSelectors } from '@/domain/packs/selectors';
import { Feed, FeedUpdateMode } from '@/models/feed';
import { FeedFilters } from '@/models/feedFilters';
import type { FeedItem } from '@/models/feedItem';
import { isrlUtils } from '@/models/isrl';
import { askVia, type Hearing } from '../../../service/askVia';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { feedActions } from './actions';
import { constructFeedName, PACK_FEED_COMP_API_FN, PROJECT_FEED_COMP_API_FN } from './kinds';
import { feedSelectors } from './selectors';

const service = await serveApp();
const API = '/apps/cases/api/v3';
const [ME, COLLEAGUE] = [7, 9];
const WITH_ME = { item_type: 'D', creator_id: COLLEAGUE, members: [{ user_id: ME, role: 'COM' }] };
const IN_PACK = { creator_id: COLLEAGUE, pack: 'Night shift' };

/** The same numbers for the same seed. */
const numbersFrom = (seed: number) => {
  let state = seed;
  return (below: number) => {
    state = (Math.imul(state, 1_664_525) + 1_013_904_223) | 0;
    return (state >>> 8) % below;
  };
};

const startShift = async (seed: number) => {
  const below = numbersFrom(seed);
  const cases: { isrl: string; chat_uuid: string }[] = [];
  const anyCase = () => cases[below(cases.length)] ?? { isrl: '', chat_uuid: '' };
  const post = async (fields: object) =>
    void cases.push(await service.control('POST', 'cases', { title: `Case ${cases.length}`, ...fields }));
  for (let count = 0; count < 45; count += 1) {
    await post(WITH_ME);
    await post(IN_PACK);
  }
  const [mine, theirs] = [await service.signIn({ id: ME }), await service.signIn({ id: COLLEAGUE })];
  const mark = (how: string, token: string, fields: object) =>
    service.call(
      'POST',
      `${API}/interact/inbox/interaction/${how}`,
      { item_isrls: [anyCase().isrl], ...fields },
      token,
    );
  const happenings = [
    () => post([WITH_ME, IN_PACK][below(2)] ?? {}),
    () => {
      const data = { message: 'She is worse, please call', client_generated_id: `${below(1e6)}` };
      return service.call('POST', `/api/v2/${anyCase().chat_uuid}/messages`, { data }, theirs);
    },
    () => mark('delete', theirs, { delete: true, propagate_to_item_setting: true }),
    () => mark('archive', mine, { archive: true }),
    () => mark('read', mine, { mark_unread: false }),
    async () => {
      const path = `/api/v1/context/${anyCase().isrl}/`;
      await service.call('GET', `${path}?allow_preview=false`, undefined, mine);
      await service.call('POST', `${path}finalize/`, {}, mine);
    },
    () => service.control('POST', 'fault', { match: `GET ${API}/data/`, drop: true }),
  ];
  return { below, happen: () => happenings[below(happenings.length)]?.(), token: mine };
};

const startReading = async () => {
  const store = await startSignedIn(service);
  const ask = askVia(store.dispatch);
  await ask((callbacks) => packActions.getPacks(callbacks));
  const pack = Object.values(packSelectors.getPacks(store.getState())).find(
    ({ title }) => title === IN_PACK.pack,
  );
  const packPath = `/cases/api/v1/pack/${isrlUtils.toString(pack?.isrl)}/case/feed`;
  const unsolved = { client_insight_status_not_finalized: true };
  const inOrder = (hearing: Hearing) => [hearing.successCallback, undefined, hearing.alwaysCallback] as const;

  const inbox = (feedFilters?: FeedFilters) => ({
    path: `${API}/data/visualizations/users/${ME}/feed`,
    filters: { inbox: true, ...feedFilters },
    open() {
      store.dispatch(inboxActions.setCurrentInboxFeedFilters(feedFilters));
      return inboxSelectors.currentFeedName(store.getState());
    },
    refresh: inboxActions.getCurrentInboxFeed,
    more: inboxActions.getCurrentInboxFeedMore,
  });
  const lists = {
    inbox: inbox(),
    'unread ones': inbox({ unread: true }),
    community: {
      path: `${API}/data/visualizations/project/feed`,
      filters: {},
      open: () => constructFeedName(PROJECT_FEED_COMP_API_FN),
      refresh: (hearing: Hearing) =>
        feedActions.getProjectFeed({}, FeedUpdateMode.MERGE_OR_RESET, ...inOrder(hearing)),
      more: (hearing: Hearing) => feedActions.getProjectFeedMore({}, ...inOrder(hearing)),
    },
    pack: {
      path: packPath,
      filters: unsolved,
      open: () => constructFeedName(PACK_FEED_COMP_API_FN, unsolved),
      refresh: (hearing: Hearing) =>
        feedActions.getPackFeed(pack as never, { feedFilters: unsolved }, undefined, ...inOrder(hearing)),
      more: (hearing: Hearing) =>
        feedActions.getPackFeedMore(pack as never, { feedFilters: unsolved }, ...inOrder(hearing)),
    },
  };
  return { store, ask, lists };
};

const rowOf = ({ titleText, isUnread }: FeedItem) => `${titleText}${isUnread ? ' (unread)' : ''}`;

test.each([1, 2, 3, 4])(
  'whoever scrolls to the end finds every case once, in its place and as it is now (%i)',
  async (seed) => {
    const { below, happen, token } = await startShift(seed);
    const { store, ask, lists } = await startReading();
    for (const [name, { path, filters, open, refresh, more }] of Object.entries(lists)) {
      const feedName = open();
      const held = () => feedSelectors.feed(store.getState(), { feedName });
      const rows = () => held()?.items?.map(({ id }) => id) ?? [];

      const visitCase = async () => {
        const before = rows();
        const itemIsrl = held()?.items?.[below(before.length)]?.itemIsrl;
        await ask((hearing) =>
          inboxActions.putInboxItemIsRead({ feedName, isRead: true, itemIsrls: [itemIsrl], ...hearing }),
        );
        const updateMode = FeedUpdateMode.MERGE_OR_KEEP_UNCHANGED;
        await ask((hearing) => inboxActions.getCurrentInboxFeed({ updateMode, ...hearing }));
        expect(rows()).toEqual(before);
      };

      while (!(await ask(refresh)).success);
      for (let page = 0; held()?.moreDataToLoad; page += 1) {
        expect(page).toBeLessThan(60);
        for (let count = page < 10 ? below(4) : 0; count > 0; count -= 1) await happen();
        if (page < 10 && below(3) === 0) await visitCase();
        await ask(more);
      }

      await service.control('POST', 'fault', {});
      const query = encodeURIComponent(JSON.stringify(FeedFilters.transformForApi(filters)));
      const { result } = await service.call(
        'GET',
        `${path}?limit=999&feed_filters=${query}`,
        undefined,
        token,
      );
      expect({ name, count: held()?.numUnread, rows: held()?.items?.map(rowOf) }).toEqual({
        name,
        count: result.unread_count || undefined,
        rows: Feed.fromApiData(result).items?.map(rowOf),
      });
    }
  },
);

test('the next page brings what is held along, however many cases have come above it meanwhile', async () => {
  const { store, ask, lists } = await startReading();
  const { open, refresh, more } = lists.community;
  const items = () => feedSelectors.items(store.getState(), { feedName: open() }) ?? [];
  const publish = async (count: number) => {
    for (let made = 0; made < count; made += 1) await service.control('POST', 'cases', { title: 'Ward' });
  };
  await publish(60);
  await ask(refresh);
  for (let page = 0; page < 4; page += 1) await ask(more);
  const before = items().map(({ id }) => id);
  await publish(before.length - 2);
  await ask(more);
  expect(items().map(({ id }) => id)).toEqual(expect.arrayContaining(before));
});
