import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { BrowserContext } from 'playwright-core';
import { openProfileOnDisk, type Service, serve } from './browser';
import { holdCases, holdUsers } from './fill';
import { APP, EMPTY } from './folders';
import { watchMainThread } from './mainThread';
import { addProbe, discussion, inside, KEPT_CASES, makeCases, see, signIn } from './member';
import type { Sight } from './probe';
import { report, reportConditions, reportRatio } from './report';
import { median } from './timing';

const ROUNDS = 33;
const MESSAGES = 200;
const USERS = 512;

const STORED_ROW = { text: 'Ward', at: inside('InboxItem') };

interface Visitor {
  profile: BrowserContext;
  url: string;
  first: Sight;
}

/** Somebody who has read the chats of so many cases, knows so many users, and closed the app in the inbox. */
const comeOnce = async (
  profile: BrowserContext,
  service: Service,
  visited: number,
  users: number,
): Promise<Visitor> => {
  const cases = await makeCases(service, 'Ward', KEPT_CASES, discussion(MESSAGES));
  const page = await signIn(await profile.newPage(), service);
  await holdUsers(page, service, users);
  await holdCases(page, cases.slice(0, visited), { withChats: true });
  await page.getByTestId('NavInbox').click();
  await see(page, STORED_ROW);
  await (await watchMainThread(page)).rest();
  const url = page.url();
  await page.close();
  return { profile, url, first: STORED_ROW };
};

/**
 * Calls and the socket are taken up and never answered. Unlike Playwright's routes, this leaves the cache on.
 * The processor isn't slowed: the browser's brake holds up a long start more than a short one, and how much more
 * depends on what else the machine does.
 */
const openSilentPage = async (profile: BrowserContext) => {
  const page = await profile.newPage();
  await page.addInitScript('window.WebSocket = class extends EventTarget { send() {} close() {} }');
  const session = await profile.newCDPSession(page);
  await session.send('Fetch.enable', { patterns: [{ resourceType: 'Fetch' }, { resourceType: 'XHR' }] });
  return page;
};

const start = async <Found>({ profile, url, first }: Visitor, look?: (time: number) => Found) => {
  const page = await openSilentPage(profile);
  // The page tells by itself: asking it meanwhile would run Playwright's own large script in it.
  await page.addInitScript(
    `probe.timeOf(${JSON.stringify(first)}).then((time) => console.log('drawn', time))`,
  );
  const drawn = page.waitForEvent('console', (message) => message.text().startsWith('drawn '));
  await page.goto(url, { waitUntil: 'commit' });
  const time = Number((await drawn).text().split(' ')[1]);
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

export const reportStart = async () => {
  // To a browser, each service is a site of its own, with its own store.
  const services = await Promise.all([serve(APP), serve(APP), serve(EMPTY)]);
  const profile = await addProbe(await openProfileOnDisk());
  const one = await comeOnce(profile, services[0], 1, 0);
  const full = await comeOnce(profile, services[1], KEPT_CASES, USERS);
  const empty = { profile, url: services[2].url, first: { text: 'Empty' } };

  // These starts also fill the caches: a browser keeps a file's compiled code from its second use on.
  for (const visitor of [empty, empty, one, full]) await start(visitor);
  const { found: scripts = [] } = await start(one, scriptsUntil);
  const { found: kept } = await start(full, countKept);
  assert(scripts.length > 0, 'No script was loaded.');
  assert.deepEqual(kept, { cases: KEPT_CASES, messages: KEPT_CASES * MESSAGES, users: USERS });

  const times = new Map([empty, one, full].map((visitor) => [visitor, [] as number[]]));
  for (let round = 0; round < ROUNDS; round += 1)
    for (const [visitor, list] of times) list.push((await start(visitor)).time);
  const timeOf = (visitor: Visitor) => median(times.get(visitor) ?? []);
  const bytes = scripts.reduce((sum, path) => sum + gzipSync(readFileSync(join(APP, path))).length, 0);

  reportConditions('Signed-in start', 'files and their compiled code cached, service silent');
  reportRatio(
    'Until the stored inbox’s rows are drawn, against the empty app',
    timeOf(one),
    timeOf(empty),
    4.4,
  );
  const fullness = `${KEPT_CASES} cases with chats of ${MESSAGES} messages and ${USERS} users`;
  reportRatio(`With ${fullness}, against one case`, timeOf(full), timeOf(one), 1.6);
  report(`JavaScript loaded until then, ${scripts.length} files by gzip`, bytes / 1000, 700, 'kB');
  await profile.close();
  await Promise.all(services.map((service) => service.close()));
};
