import type { Browser } from 'playwright-core';
import { closePage, openPage, serve, timeOf } from './browser';
import { median } from './timing';

const ROUNDS = 11;

/** In bytes: the scripts that stand in the page, without those that the app fetches once it is drawn. */
const readSize = () => {
  const [page] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
    .filter(
      ({ name, startTime }) => name.endsWith('.js') && startTime < (page?.domContentLoadedEventStart ?? 0),
    )
    .reduce((total, { decodedBodySize }) => total + decodedBodySize, 0);
};

/** Presses what is there, and tells when the app has taken that over from the page. */
const pressAtOnce = () =>
  new Promise<number>((resolve) => {
    const look = () => {
      if (document.getElementById('splash')) requestAnimationFrame(look);
      else resolve(performance.now());
    };
    document.querySelector<HTMLElement>('#splash button')?.click();
    look();
  });

const start = async (browser: Browser, url: string, text: string) => {
  const page = await openPage(browser, url, 'commit');
  const time = await timeOf(page, text);
  const answer = Math.max(time, await page.evaluate(pressAtOnce));
  await page.waitForLoadState();
  const size = await page.evaluate(readSize);
  await closePage(page);
  return { time, answer, size };
};

/** Starts both apps in turns, each time as a first visit. All figures are ratios. */
export const measureFirstScreen = async (browser: Browser, appFolder: string, emptyFolder: string) => {
  const [app, empty] = await Promise.all([serve(appFolder), serve(emptyFolder)]);
  const rounds: Record<'app' | 'empty', Awaited<ReturnType<typeof start>>>[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    rounds.push({
      empty: await start(browser, empty.url, '^Empty$'),
      app: await start(browser, app.url, '^Sign up$'),
    });
  }
  await Promise.all([app.close(), empty.close()]);
  const compare = (figure: 'time' | 'answer' | 'size') =>
    median(rounds.map((round) => round.app[figure])) / median(rounds.map((round) => round.empty[figure]));
  return { time: compare('time'), answer: compare('answer'), size: compare('size') };
};
