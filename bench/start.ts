import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import { control, type Service, serve } from './browser';
import { APP, EMPTY } from './folders';
import { watchMainThread } from './mainThread';
import {
  discussion,
  inside,
  KEPT_CASES,
  leaveCase,
  loadChat,
  type MadeCase,
  makeCases,
  openProbedPage,
  openSignedIn,
  see,
} from './member';
import type { Sight } from './probe';
import { report, reportConditions, reportRatio } from './report';
import { median } from './timing';

const ROUNDS = 7;
const SLOWING = 4;
const MESSAGES = 200;
const USERS = 512;

const STORED_ROW = { text: 'Ward', at: inside('InboxItem') };

interface Visitor {
  profile: BrowserContext;
  url: string;
  first: Sight;
}

const holdUsers = async (page: Page, service: Service) => {
  const ids: number[] = [];
  while (ids.length < USERS)
    ids.push((await control(service, 'users', { first_name: 'Ada', last_name: `Example ${ids.length}` })).id);
  for (let from = 0; from < USERS; from += 32) {
    await page.evaluate(
      (some) =>
        new Promise((successCallback, failureCallback) =>
          probe.store().dispatch({
            type: 'USER:GET_FOR_IDS__REQUEST',
            payload: { ids: some, successCallback: () => successCallback(true), failureCallback },
          }),
        ),
      ids.slice(from, from + 32),
    );
  }
};

/** Somebody who has read these chats, and closed the app in the inbox. */
const comeOnce = async (page: Page, cases: MadeCase[]): Promise<Visitor> => {
  for (const made of cases) {
    await loadChat(page, made, MESSAGES);
    await leaveCase(page);
  }
  await page.getByTestId('NavInbox').click();
  await see(page, STORED_ROW);
  await (await watchMainThread(page)).rest();
  const url = page.url();
  await page.close();
  return { profile: page.context(), url, first: STORED_ROW };
};

/** Calls and the socket are taken up and never answered. Unlike Playwright's routes, this leaves the cache on. */
const openSilentPage = async (profile: BrowserContext) => {
  const page = await profile.newPage();
  await page.addInitScript('window.WebSocket = class extends EventTarget { send() {} close() {} }');
  const session = await profile.newCDPSession(page);
  await session.send('Fetch.enable', { patterns: [{ resourceType: 'Fetch' }, { resourceType: 'XHR' }] });
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWING });
  return page;
};

const start = async <Found>({ profile, url, first }: Visitor, look?: (time: number) => Found) => {
  const page = await openSilentPage(profile);
  await page.addInitScript(`window.drawnAt = probe.timeOf(${JSON.stringify(first)})`);
  await page.goto(url, { waitUntil: 'commit' });
  await page.waitForFunction('window.drawnAt');
  const time: number = await page.evaluate('drawnAt');
  const found = look && (await page.evaluate(look, time));
  await page.close();
  return { time, found };
};

const scriptsUntil = (time: number) =>
  (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
    .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd <= time)
    .map(({ name }) => decodeURIComponent(new URL(name).pathname));

const countKept = () => {
  const { CHATS, ITEM, USERS: users } = probe.store().getState();
  const messages = Object.values(CHATS ?? {}).flatMap(
    (chat) => chat?.items.filter(({ message }) => message) ?? [],
  ).length;
  return { cases: Object.keys(ITEM ?? {}).length, messages, users: Object.keys(users ?? {}).length };
};

export const reportStart = async (browser: Browser) => {
  const [service, emptyService] = await Promise.all([serve(APP), serve(EMPTY)]);
  const cases = await makeCases(service, 'Ward', KEPT_CASES, discussion(MESSAGES));
  const one = await comeOnce(await openSignedIn(browser, service), cases.slice(0, 1));
  const busy = await openSignedIn(browser, service);
  await holdUsers(busy, service);
  const full = await comeOnce(busy, cases);
  const profile = (await openProbedPage(browser)).context();
  const empty = { profile, url: emptyService.url, first: { text: 'Empty' } };

  // These starts also fill the caches.
  await start(empty);
  const { found: scripts = [] } = await start(one, scriptsUntil);
  const { found: kept } = await start(full, countKept);
  assert(scripts.length > 0, 'No script was loaded.');
  assert.deepEqual(kept, { cases: KEPT_CASES, messages: KEPT_CASES * MESSAGES, users: USERS });

  const times = new Map([empty, one, full].map((visitor) => [visitor, [] as number[]]));
  for (let round = 0; round < ROUNDS; round += 1)
    for (const [visitor, list] of times) list.push((await start(visitor)).time);
  const timeOf = (visitor: Visitor) => median(times.get(visitor) ?? []);
  const bytes = scripts.reduce((sum, path) => sum + gzipSync(readFileSync(join(APP, path))).length, 0);

  reportConditions('Signed-in start', `files cached, service silent, processor slowed ${SLOWING} times`);
  reportRatio(
    'Until the stored inbox’s rows are drawn, against the empty app',
    timeOf(one),
    timeOf(empty),
    3,
  );
  const fullness = `${KEPT_CASES} cases with chats of ${MESSAGES} messages and ${USERS} users`;
  reportRatio(`With ${fullness}, against one case`, timeOf(full), timeOf(one), 1.3);
  report(`JavaScript loaded until then, ${scripts.length} files by gzip`, bytes / 1000, 700, 'kB');
  await Promise.all([service.close(), emptyService.close()]);
};
