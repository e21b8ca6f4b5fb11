/*
 * Measures what solving costs the page in three ways: its own work from the press on a card to the
 * first finding, the components drawn again at a countdown tick, and the thread's work in
 * revealing a finding with a full store against a store of one case. One service backs them all,
 * while each measurement has signed-in pages of its own, so what one leaves in the store doesn't
 * weigh on the next. Cases are made through the service and then opened in the page as a member
 * would.
 */
import assert from 'node:assert/strict';
import type { Browser, Page } from 'playwright-core';
import { type Service, serve } from './browser';
import { holdCases } from './fill';
import { APP } from './folders';
import { watchMainThread } from './mainThread';
import {
  button,
  inside,
  KEPT_CASES,
  leaveCase,
  type MadeCase,
  makeCase,
  makeCases,
  openCase,
  openSignedIn,
  press,
  see,
  testId,
} from './member';
import { report, reportConditions, reportRatio } from './report';
import { median } from './timing';

/**
 * Both the cases opened and the ticks counted. With the three ticks skipped first, ten pass, well
 * within the 58 seconds of the timed case.
 */
const ROUNDS = 7;
/** Single ones differ by more than the limit allows. */
const REVEALS = 15;

/** A card of Home may quote it too. */
const finding = (number: number) => ({
  text: `Finding ${number} is plain.`,
  at: `:not(${inside('FeedItem')})`,
});

/**
 * Holds 17 findings: the first shows at the start, 2 to 16 are revealed and timed, and the last
 * stays hidden, so that no timed reveal is that of the final finding. The hour keeps the countdown
 * out of its last minute meanwhile.
 */
const CASE = {
  findings: Array.from({ length: REVEALS + 2 }, (_, index) => finding(index + 1).text),
  questions: [{ title: 'What does he have?', solution: 'Pericarditis' }],
  offer: { amount: 25, time_to_fulfill: 3600 },
};

const start = async (page: Page, made: MadeCase) => {
  await openCase(page, made);
  await button(page, 'Start').click();
  await page.getByRole('timer').waitFor();
};

const measureOpening = async (page: Page, cases: MadeCase[]) => {
  const thread = await watchMainThread(page);
  await page.getByTestId('NavHome').click();
  const times: number[] = [];
  for (const { title } of cases) {
    const card = page.getByTestId('FeedItem').getByText(title).first();
    // Hovering and then resting keeps the work that the pointer sets off out of the measured
    // press.
    await card.hover();
    await thread.rest();
    const { time, calls } = await press(card, finding(1));
    // Only the page's own share counts: 400 ms with 250 ms of calls would give 150.
    times.push(time - calls);
    await leaveCase(page);
  }
  await page.context().close();
  return median(times);
};

/** The page's work up to the storing. Time on the clock would be that of the finding's way in, whatever is stored. */
const reveal = async (page: Page, number: number) => {
  await page.getByRole('button', { name: /^Reveal/ }).hover();
  return (await watchMainThread(page)).timeOf(async () => {
    // The mouse is already over the button. A locator's click would first run its checks in the
    // page, and their work would be counted too.
    await page.mouse.down();
    await page.mouse.up();
    await see(page, finding(number));
  });
};

const casesStored = (page: Page) =>
  page.evaluate(() => Object.keys(probe.store().getState().INSIGHT ?? {}).length);

/** Two profiles take turns, so that a busy moment of the machine hits both. */
const measureRevealing = async (browser: Browser, service: Service) => {
  const [single, full] = [await openSignedIn(browser, service), await openSignedIn(browser, service)];
  await holdCases(full, await makeCases(service, 'Stored', KEPT_CASES - 1, CASE));
  for (const page of [full, single]) {
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await start(page, await makeCase(service, 'Revealed', CASE));
  }
  // Without this the ratio could compare two stores of like size: the full one holds the cases put
  // there and the one just started.
  assert.deepEqual([await casesStored(full), await casesStored(single)], [KEPT_CASES, 1]);
  const times = { full: [] as number[], single: [] as number[] };
  for (let number = 2; number < REVEALS + 2; number += 1) {
    times.full.push(await reveal(full, number));
    times.single.push(await reveal(single, number));
  }
  return { full: median(times.full), single: median(times.single) };
};

/** Components outside of the notch that are drawn again in the worst of some ticks. */
const measureTicks = async (page: Page, service: Service) => {
  // Seconds show in the last minute only.
  await start(
    page,
    await makeCase(service, 'Timed', { ...CASE, offer: { amount: 25, time_to_fulfill: 58 } }),
  );
  await see(page, finding(1));
  const timer = page.getByRole('timer');
  const tick = async () => {
    const before = (await timer.textContent()) ?? '';
    await timer.filter({ hasNotText: before }).waitFor();
  };
  // The first ticks fall together with answers to the entry's calls.
  for (let round = 0; round < 3; round += 1) await tick();
  const counts: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    await page.evaluate(() => probe.watchDrawing());
    await tick();
    // The function runs in the page and can't reach this module, so the selector is passed in.
    const { parts, outside } = await page.evaluate((notch) => probe.endWatching(notch), testId('Notch'));
    // If no drawing had been seen, a count of 0 outside would prove nothing.
    assert.equal(parts.length, 1, 'The notch was not drawn.');
    counts.push(outside);
  }
  await page.context().close();
  // The limit is 0, so the worst tick decides: a median of six zeros and a 3 would hide the 3.
  return Math.max(...counts);
};

export const reportSolving = async (browser: Browser) => {
  const service = await serve(APP);
  const cases = await makeCases(service, 'Opened', ROUNDS, CASE);
  const page = await openSignedIn(browser, service);
  reportConditions('Solving');
  const opening = await measureOpening(page, cases.toReversed());
  report('From the press on a new case to its first finding, besides the calls', opening, 150, 'ms');
  const outside = await measureTicks(await openSignedIn(browser, service), service);
  report('Drawn again at a tick of the countdown, besides the notch', outside, 0, 'components');
  const { full, single } = await measureRevealing(browser, service);
  reportConditions(
    'Revealing',
    'work of the page’s thread from rest to rest, storing included; motion reduced',
  );
  reportRatio(`Revealing a finding with ${KEPT_CASES} cases stored, against one`, full, single, 1.3);
  await service.close();
};
