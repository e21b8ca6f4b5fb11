// What stays behind when cases are opened and left.
import assert from 'node:assert/strict';
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Page } from 'playwright-core';
import { serve } from './browser';
import { APP } from './folders';
import { watchMainThread } from './mainThread';
import {
  button,
  discussion,
  leaveCase,
  makeCase,
  newestOf,
  openCase,
  openProbedPage,
  see,
  signIn,
  until,
} from './member';
import { report, reportConditions } from './report';
import { countWhatRuns } from './running';
import { median } from './timing';

/** Opened and left between two counts. */
const CASES = 16;
const STRETCHES = 3;
const MESSAGES = 20;

const running = (page: Page) => page.evaluate<Record<string, number>>('running()');

/** The least of each over some seconds: what comes and goes by itself, such as a ping, is not left over. */
const count = async (page: Page) => {
  await (await watchMainThread(page)).rest();
  const session = await page.context().newCDPSession(page);
  const least: Record<string, number> = {};
  for (let look = 0; look < 12; look += 1) {
    await wait(1000);
    await session.send('HeapProfiler.collectGarbage');
    const { jsEventListeners: listeners, nodes } = await session.send('Memory.getDOMCounters');
    for (const [name, figure] of Object.entries({ listeners, nodes, ...(await running(page)) }))
      least[name] = Math.min(figure, least[name] ?? figure);
  }
  return least;
};

/**
 * A case that was left joins the inbox, and each row that is drawn there has listeners of its own. With all pages
 * loaded beforehand, and scrolled back to its beginning, the list draws the same rows at the first count as at the last.
 */
const loadWholeInbox = async (page: Page, [oldest, newest]: [string, string]) => {
  await page.getByRole('tab', { name: 'Inbox' }).click();
  const row = (title: string) => page.getByTestId('InboxItem').getByText(title, { exact: true });
  const scrollBy = async (distance: number) => {
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, distance);
  };
  await row(newest).waitFor();
  const beginning = (await row(newest).boundingBox())?.y;
  await until('the oldest case is in the inbox', async () => {
    await scrollBy(2000);
    return (await row(oldest).count()) > 0;
  });
  await until('the inbox is back at its beginning', async () => {
    await scrollBy(-1e6);
    return (await row(newest).count()) > 0 && (await row(newest).boundingBox())?.y === beginning;
  });
};

export const reportLeftovers = async (browser: Browser) => {
  const service = await serve(APP);
  const toSolve = {
    findings: ['There is a rub.'],
    questions: [{ title: 'What is it?', solution: 'Pericarditis' }],
  };
  const kinds = [
    // Counting the buttons hands none of them to Playwright, which would keep their screens alive.
    {
      fields: toSolve,
      isOpen: (page: Page) =>
        until('it can be started', async () => (await button(page, 'Start').count()) > 0),
    },
    { fields: discussion(MESSAGES), isOpen: (page: Page) => see(page, newestOf(MESSAGES)) },
  ];
  const visits = [];
  while (visits.length < kinds.length + CASES * STRETCHES)
    for (const { fields, isOpen } of kinds)
      visits.push({ made: await makeCase(service, `Visit ${visits.length}`, fields), isOpen });

  const page = await openProbedPage(browser);
  await page.addInitScript(countWhatRuns);
  await signIn(page, service);
  await loadWholeInbox(page, ['Visit 1', `Visit ${visits.length - 1}`]);
  const counts: Record<string, number>[] = [];
  let mostRooms = 0;
  for (const [index, { made, isOpen }] of visits.entries()) {
    await openCase(page, made);
    await isOpen(page);
    mostRooms = Math.max(mostRooms, (await running(page))['joined rooms'] ?? 0);
    await leaveCase(page);
    // The first of each kind also leaves what is made once.
    if ((index + 1 - kinds.length) % CASES === 0) counts.push(await count(page));
  }
  const [first = {}] = counts;
  assert(mostRooms > 0 && first['running tasks'] && first.timers, 'Rooms, tasks or timers are not seen.');

  reportConditions(
    `${visits.length} cases opened and left`,
    `cases to solve and chats in turns, counted after the first of each and then after every ${CASES}`,
  );
  for (const name of Object.keys(first)) {
    const figures = counts.map((one) => one[name] ?? 0);
    // The browser's engine may keep one left screen for itself at any time. What the app leaves grows in each stretch.
    const growth = median(figures.slice(1).map((figure, place) => figure - (figures[place] ?? 0)));
    report(`Growth of ${name} (${figures.join(', ')})`, growth, 0, `after ${CASES} cases`);
  }
  await service.close();
};
