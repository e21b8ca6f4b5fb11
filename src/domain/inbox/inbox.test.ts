import { LoadingStatus } from '@/base/enums';
import { feedActions } from '@/domain/feeds/actions';
import { MAIN_INBOX_FEED_NAME as feedName } from '@/domain/feeds/selectors';
import type { Feed } from '@/models/feed';
import type { FeedItem } from '@/models/feedItem';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { inboxActions } from './actions';
import { inboxSelectors } from './selectors';

const service = await serveApp();
const ended = (ask: (alwaysCallback: () => void) => unknown) =>
  new Promise<void>((resolve) => void ask(resolve));

/** Held before the inbox, as after a look at the community's cases. */
const COMMUNITY = 'community';

const openInbox = async () => {
  await service.control('POST', 'cases', {
    title: 'News',
    item_type: 'D',
    members: [{ user_id: 7, role: 'COM' }],
  });
  const store = await startSignedIn(service);
  store.dispatch(feedActions.setFeed({ name: COMMUNITY, items: [] } as Feed));
  const load = () =>
    ended((alwaysCallback) => store.dispatch(inboxActions.getCurrentInboxFeed({ alwaysCallback })));
  const items = () => inboxSelectors.items(store.getState(), { feedName }) ?? [];
  await load();
  const entry = items().find(({ titleText }) => titleText === 'News') as FeedItem;
  return {
    store,
    load,
    entry,
    ids: () => items().map(({ id }) => id),
    count: () => inboxSelectors.numUnread(store.getState(), { feedName }),
  };
};

test('reading lowers the count at once, by what was unread, and the service agrees', async () => {
  const { store, load, entry, count } = await openInbox();
  const before = count();
  const read = () =>
    ended((alwaysCallback) =>
      store.dispatch(
        inboxActions.putInboxItemIsRead({ isRead: true, itemIsrls: [entry.itemIsrl], alwaysCallback }),
      ),
    );
  const calls = [read(), read()];
  expect(count()).toBe(before - 1);
  await Promise.all(calls);
  await load();
  expect(count()).toBe(before - 1);
});

test('all rows are read at once and stay so, also where another feed lists the same cases', async () => {
  const { store, count } = await openInbox();
  const rows = () => inboxSelectors.items(store.getState(), { feedName }) ?? [];
  store.dispatch(feedActions.setFeed({ name: COMMUNITY, items: rows() } as Feed));
  const unread = rows().filter(({ isUnread }) => isUnread);
  expect(unread.length).toBeGreaterThan(1);
  const before = count();
  const itemIsrls = unread.map(({ itemIsrl }) => itemIsrl);
  await ended((alwaysCallback) =>
    store.dispatch(inboxActions.putInboxItemIsRead({ isRead: true, itemIsrls, alwaysCallback })),
  );
  expect(rows().filter(({ isUnread }) => isUnread)).toEqual([]);
  expect(count()).toBe(before - unread.length);
});

test('an undo puts the entry back in its place, and waits for the call that it undoes', async () => {
  const { store, load, entry, ids } = await openInbox();
  const before = ids();
  const heard: boolean[] = [];
  await service.control('POST', 'fault', {
    match: 'POST /apps/cases/api/v3/interact/inbox/interaction/archive',
    delay_ms: 300,
    times: 1,
  });
  const names = {
    feedName,
    inboxItemId: entry.id,
    itemIsrl: entry.itemIsrl,
    inboxItem: entry,
    isInArchivedFeed: false,
  };
  const archive = (isArchived: boolean) =>
    ended((alwaysCallback) =>
      store.dispatch(
        inboxActions.putInboxItemIsArchived({
          ...names,
          isArchived,
          successCallback: () => heard.push(isArchived),
          alwaysCallback,
        }),
      ),
    );
  const first = archive(true);
  expect(ids()).not.toContain(entry.id);
  const undo = archive(false);
  expect(ids()).toEqual(before);
  await Promise.all([first, undo]);
  expect(heard).toEqual([true, false]);
  await load();
  expect(ids()).toEqual(before);
});

const READ = '/apps/cases/api/v3/interact/inbox/interaction/read';
const readings = async () =>
  (await service.control('GET', 'log')).filter((call: { path?: string }) => call.path === READ);

/** Gives how to end the turn of the first call that hangs, before its patience is over. */
const holdTurns = () => {
  const start = setTimeout;
  const ends: (() => void)[] = [];
  const timers = vi.spyOn(globalThis, 'setTimeout');
  timers.mockImplementation(((work: () => void, time = 0, ...given: []) => {
    if (time === 5000) ends.push(work);
    return start(work, time, ...given);
  }) as typeof setTimeout);
  onTestFinished(() => void timers.mockRestore());
  return async () => {
    await vi.waitFor(async () => expect(await readings()).toHaveLength(1));
    ends[0]?.();
  };
};

test('what is marked as unread right after its reading stays unread', async () => {
  const { store, load, entry } = await openInbox();
  await service.control('POST', 'fault', {
    match: `POST ${READ}`,
    delay_ms: 300,
  });
  const mark = (isRead: boolean) =>
    ended((alwaysCallback) =>
      store.dispatch(
        inboxActions.putInboxItemIsRead({ isRead, itemIsrls: [entry.itemIsrl], alwaysCallback }),
      ),
    );
  await Promise.all([mark(true), mark(false)]);
  await load();
  expect(inboxSelectors.isItemUnread(store.getState(), { feedName, inboxItemId: entry.id })).toBe(true);
});

test('while a reading hangs, what was marked since reaches the service soon, and stays so for each case', async () => {
  await service.control('POST', 'cases', {
    title: 'More news',
    item_type: 'D',
    members: [{ user_id: 7, role: 'COM' }],
  });
  const { store, load, entry } = await openInbox();
  const other = (inboxSelectors.items(store.getState(), { feedName }) ?? []).find(
    ({ titleText }) => titleText === 'More news',
  ) as FeedItem;
  const endFirstTurn = holdTurns();
  await service.control('POST', 'fault', { match: `POST ${READ}`, hold: true });
  const mark = (isRead: boolean, ...entries: FeedItem[]) =>
    store.dispatch(
      inboxActions.putInboxItemIsRead({ isRead, itemIsrls: entries.map(({ itemIsrl }) => itemIsrl) }),
    );
  mark(true, entry);
  mark(false, entry, other);
  mark(true, other);
  await endFirstTurn();
  await vi.waitFor(async () => expect(await readings()).toHaveLength(3));
  await service.control('POST', 'release', {});
  await vi.waitFor(async () => expect(await readings()).toHaveLength(4));
  await vi.waitFor(async () => {
    await load();
    const isUnread = ({ id }: FeedItem) =>
      inboxSelectors.isItemUnread(store.getState(), { feedName, inboxItemId: id });
    expect([entry, other].map(isUnread)).toEqual([true, false]);
  });
});

test('what was told to have failed is not sent again once the call before it has come through', async () => {
  const { store, entry } = await openInbox();
  const endFirstTurn = holdTurns();
  const mark = (isRead: boolean) =>
    ended((alwaysCallback) =>
      store.dispatch(
        inboxActions.putInboxItemIsRead({ isRead, itemIsrls: [entry.itemIsrl], alwaysCallback }),
      ),
    );
  await service.control('POST', 'fault', { match: `POST ${READ}`, hold: true });
  const reading = mark(true);
  await endFirstTurn();
  const errors = [{ code: 'CVN-ERR-1', title: 'Refused', desc: '', level: 'error' }];
  await service.control('POST', 'fault', { match: `POST ${READ}`, errors });
  await mark(false);
  await service.control('POST', 'release', {});
  await reading;
  // Behind whatever that has set off.
  await mark(true);
  expect(await readings()).toHaveLength(3);
});

const CHANGES = {
  archive: (entry: FeedItem, calls: object) =>
    inboxActions.putInboxItemIsArchived({
      ...{ feedName, inboxItemId: entry.id, itemIsrl: entry.itemIsrl, ...calls },
      isArchived: true,
      isInArchivedFeed: false,
    }),
  delete: (entry: FeedItem, calls: object) =>
    inboxActions.deleteInboxItem({ feedName, inboxItemId: entry.id, itemIsrl: entry.itemIsrl, ...calls }),
  read: (entry: FeedItem, calls: object) =>
    inboxActions.putInboxItemIsRead({ feedName, isRead: true, itemIsrls: [entry.itemIsrl], ...calls }),
};

test('an unread entry that is archived no longer counts', async () => {
  const { store, entry, count } = await openInbox();
  const before = count();
  store.dispatch(CHANGES.archive(entry, {}));
  await expect.poll(count).toBe(before - 1);
});

test.each(['archive', 'delete', 'read'] as const)(
  'a page that the service sent before it knew of a change does not undo it: %s',
  async (change) => {
    const { store, load, entry, ids, count } = await openInbox();
    await service.control('POST', 'fault', {
      match: `POST /apps/cases/api/v3/interact/inbox/interaction/${change}`,
      delay_ms: 300,
    });
    const call = ended((alwaysCallback) => store.dispatch(CHANGES[change](entry, { alwaysCallback })));
    const after = { ids: ids(), count: count() };
    await load();
    expect({ ids: ids(), count: count() }).toEqual(after);
    await call;
    await load();
    expect(ids()).toEqual(after.ids);
  },
);

test("an entry put back while a page was awaited doesn't come into the next user's inbox", async () => {
  const { store, entry, ids } = await openInbox();
  store.dispatch(feedActions.setFeedLoadingStatus(feedName, LoadingStatus.LOADING));
  await ended((alwaysCallback) =>
    store.dispatch(
      inboxActions.putInboxItemIsArchived({
        ...{ feedName, inboxItemId: entry.id, itemIsrl: entry.itemIsrl, inboxItem: entry, alwaysCallback },
        isArchived: false,
        isInArchivedFeed: false,
      }),
    ),
  );
  store.dispatch({ type: USER_LOGOUT.SUCCESS });
  const ofNextUser = { name: feedName, items: [] } as unknown as Feed;
  store.dispatch(feedActions.setFeed(ofNextUser));
  store.dispatch(feedActions.getFeedSuccess(ofNextUser));
  expect(ids()).toEqual([]);
});

test("nobody reads another's inbox, or deletes for all what they do not manage", async () => {
  const { isrl } = await service.control('POST', 'cases', { title: 'Theirs', members: [{ user_id: 7 }] });
  const token = await service.signIn({ id: 7 });
  const root = '/apps/cases/api/v3';
  const body = { item_isrls: [isrl], delete: true, propagate_to_item_setting: true };
  const answers = [
    await service.call('GET', `${root}/data/visualizations/users/9/feed`, undefined, token),
    await service.call('POST', `${root}/interact/inbox/interaction/delete`, body, token),
  ];
  expect(answers.map(({ errors }) => errors[0].code)).toEqual(['CVN-ERR-56', 'CVN-ERR-56']);
});
