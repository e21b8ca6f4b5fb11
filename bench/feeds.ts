import assert from 'node:assert/strict';
import type { Browser, Page, Route } from 'playwright-core';
import { type Service, serve } from './browser';
import { APP } from './folders';
import { watchMainThread } from './mainThread';
import {
  discussion,
  inside,
  makeCases,
  openSignedIn,
  press,
  ROWS_OF_CASES,
  see,
  testId,
  until,
} from './member';
import { report, reportConditions, reportRatio } from './report';
import { compare, least, median } from './timing';

/** So many that what the browser does more slowly the first times, and its own errands, don’t decide. */
const ROUNDS = 9;
const FEEDS = 10;
const ENTRIES = 200;
/** As many as the list draws ahead. */
const FEW_ENTRIES = 50;
/** Each takes the next case, and all of them are drawn from the start. */
const MARKING_ROUNDS = 25;
const PAGE_SIZE = 10;
/** Each page begins with the last entry of the one before. */
const NEW_ON_PAGE = PAGE_SIZE - 1;
const LATE_PAGE = 25;

const openInbox = async (page: Page) => {
  await page.getByTestId('NavInbox').click();
  await see(page, { text: 'Ward', at: inside('InboxItem') });
};

/** The inbox gets all its entries, and other feeds hold the same cases. Gives the inbox's name. */
const holdFeeds = (page: Page, count: number, entries: number) =>
  page.evaluate(
    async ([feeds, limit]) => {
      const { dispatch, getState } = probe.store();
      await new Promise((successCallback, failureCallback) =>
        dispatch({
          type: 'INBOX:GET_CURRENT_INBOX_FEED__REQUEST',
          payload: { options: { limit }, updateMode: 'R', successCallback, failureCallback },
        }),
      );
      const full = () =>
        Object.values(getState().FEED?.feeds ?? {}).filter((one) => one?.feed?.items?.length === limit);
      const inbox = full()[0]?.feed;
      for (let copy = 1; copy < feeds; copy += 1) {
        const items = inbox?.items?.map((entry) => ({ ...entry }));
        dispatch({ type: 'FEED:SET_FEED', payload: { feed: { name: `copy ${copy}`, items } } });
      }
      if (!inbox?.name || full().length !== feeds) throw new Error('The feeds are not held.');
      return inbox.name;
    },
    [count, entries] as const,
  );

/** Runs in the page: from the request that a swipe ends in, until the row is painted without its dot. */
const markRead = async ([feedName, title, rows]: readonly [string, string, string]) => {
  const { dispatch, getState } = probe.store();
  const entries = () =>
    Object.values(getState().FEED?.feeds ?? {})
      .flatMap((one) => one?.feed?.items ?? [])
      .filter(({ titleText }) => titleText === title);
  const row = [...document.querySelectorAll(rows)].find(({ textContent }) => textContent?.includes(title));
  const hasDot = () => Boolean(row?.querySelector('[aria-label=Unread]'));
  if (!row || !hasDot()) throw new Error(`"${title}" is not shown as unread.`);
  const itemIsrls = [entries()[0]?.itemIsrl];
  const gone = new Promise<void>((resolve, reject) => {
    new MutationObserver(() => hasDot() || resolve()).observe(row, { childList: true, subtree: true });
    setTimeout(() => reject(new Error(`"${title}" stayed unread.`)), 10_000);
  });
  dispatch({ type: 'INBOX:PUT_INBOX_ITEM_IS_READ__REQUEST', payload: { feedName, isRead: true, itemIsrls } });
  await gone;
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  if (entries().some(({ isUnread }) => isUnread)) throw new Error('A feed still holds the case as unread.');
};

const measureMarking = async (page: Page, feedName: string, title: string) => {
  let time = Number.NaN;
  await (await watchMainThread(page)).timeOf(async (soFar) => {
    await page.evaluate(() => probe.watchDrawing());
    await page.evaluate(markRead, [feedName, title, testId('InboxItem')] as const);
    time = await soFar();
  });
  const { parts } = await page.evaluate((part) => probe.endWatching(part), ROWS_OF_CASES);
  const others = parts.filter((text) => !text.includes(title)).length;
  assert(parts.length > others, 'Its own row was not drawn.');
  return { time, others };
};

const reportMarking = async (browser: Browser, page: Page) => {
  const service = await serve(APP);
  await makeCases(service, 'Ward', FEW_ENTRIES, discussion(1));
  const small = await openSignedIn(browser, service);
  await openInbox(small);
  for (const one of [page, small]) await (await watchMainThread(one)).rest();
  const feedName = await holdFeeds(page, FEEDS, ENTRIES);
  await holdFeeds(small, 1, FEW_ENTRIES);
  const marking = await compare(
    MARKING_ROUNDS,
    (round) => measureMarking(page, feedName, `Ward ${ENTRIES - round}.`),
    (round) => measureMarking(small, feedName, `Ward ${FEW_ENTRIES - round}.`),
  );
  reportRatio(
    `Main thread for marking a case read with ${FEEDS} feeds of ${ENTRIES} entries held, against one of ${FEW_ENTRIES}`,
    ...marking('time', least),
    1.2,
  );
  // Once a minute, those on Home tell their age anew.
  report('  rows of other cases drawn again', marking('others')[0], 0, 'rows');
  await small.context().close();
  await service.close();
};

const TABS = [
  { id: 'NavHome', rows: { text: ' ', at: inside('FeedItem') } },
  { id: 'NavInbox', rows: { text: 'Ward', at: inside('InboxItem') } },
];

/** The figures of the slower tab. */
const measureReturning = async (page: Page) => {
  const thread = await watchMainThread(page);
  const rounds: { id: string; time: number; placeholders: number }[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    for (const { id, rows } of TABS) {
      await thread.rest();
      rounds.push({ id, ...(await press(page.getByTestId(id), rows)) });
    }
  }
  const times = TABS.map((tab) => median(rounds.filter(({ id }) => id === tab.id).map(({ time }) => time)));
  return { time: Math.max(...times), placeholders: Math.max(...rounds.map((one) => one.placeholders)) };
};

const scrollHomeOn = (card: string) => {
  let list = [...document.querySelectorAll(card)].at(-1)?.parentElement;
  while (list && !/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement;
  list?.scrollBy(0, list.clientHeight);
};

/** Each page waits until the list rests at its end, so that the scrolling doesn't count. */
const measureAppending = async (browser: Browser, service: Service) => {
  const page = await openSignedIn(browser, service);
  const thread = await watchMainThread(page);
  await thread.rest();
  const asked: Route[] = [];
  await page.route(/project\/feed\?.*offset=/, (route) => void asked.push(route));
  const times = new Map<number, number>();
  for (let number = 2; number <= LATE_PAGE; number += 1) {
    const isMeasured = number === 2 || number === LATE_PAGE;
    await until(`page ${number} is asked for`, async () => {
      if (asked.length === 0) await page.evaluate(scrollHomeOn, testId('FeedItem'));
      // A busy page asks late. One more step would lead among the placeholders, and from there the list draws
      // rows anew that it had drawn before.
      if (isMeasured) await thread.rest();
      return asked.length > 0;
    });
    const route = asked.shift() as Route;
    assert.match(route.request().url(), new RegExp(`offset=${(number - 1) * NEW_ON_PAGE}\\b`));
    const response = await route.fetch();
    const first = page.getByTestId('FeedItem').getByText((await response.json()).result.items[1].title_text);
    if (isMeasured) {
      // Else what the pages before it left behind is now and then cleared away in the middle of this one.
      await page.evaluate('gc()');
      times.set(number, await thread.timeOf(() => route.fulfill({ response })));
      assert.equal(await first.count(), 1, `Page ${number} is not drawn.`);
    } else await route.fulfill({ response });
  }
  await page.context().close();
  return { early: times.get(2) ?? Number.NaN, late: times.get(LATE_PAGE) ?? Number.NaN };
};

export const reportFeeds = async (browser: Browser) => {
  const service = await serve(APP);
  // The colleague has the last word, which makes them unread.
  await makeCases(service, 'Ward', ENTRIES, discussion(1));
  await makeCases(service, 'Lesson', LATE_PAGE * PAGE_SIZE, { findings: ['It eases when he sits up.'] });
  const page = await openSignedIn(browser, service);
  await openInbox(page);
  reportConditions('Home and inbox');

  const returning = await measureReturning(page);
  report('Returning to Home or the inbox, whichever is slower', returning.time, 100, 'ms');
  report('  placeholders on the way', returning.placeholders, 0, 'shown');

  await reportMarking(browser, page);
  await page.context().close();

  const rounds: { early: number; late: number }[] = [];
  for (let round = 0; round < 3; round += 1) rounds.push(await measureAppending(browser, service));
  reportRatio(
    `Main thread for appending page ${LATE_PAGE} of Home, against the second`,
    median(rounds.map(({ late }) => late)),
    median(rounds.map(({ early }) => early)),
    1.5,
  );
  await service.close();
};
