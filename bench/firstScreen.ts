import type { Browser } from 'playwright-core';
import { closePage, openPage, serve, timeOf } from './browser';
import { median } from './timing';

const ROUNDS = 11;

/** In bytes: the scripts that stand in the page, without those that a press or the drawn app asks for. */
const readSize = () => {
  const [page] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
    .filter(
      ({ name, startTime, initiatorType }) =>
        initiatorType === 'script' &&
        name.endsWith('.js') &&
        startTime < (page?.domContentLoadedEventStart ?? 0),
    )
    .reduce((total, { decodedBodySize }) => total + decodedBodySize, 0);
};

/** Presses "Log in" as soon as it is seen, and tells when the whole phone field is in view and has the cursor. */
const logInAtOnce = () =>
  new Promise<number>((resolve) => {
    const look = () => {
      const field = document.activeElement;
      const isUsable =
        field?.getAttribute('aria-label') === 'Phone number' &&
        field.getBoundingClientRect().bottom <= window.innerHeight;
      if (isUsable) resolve(performance.now());
      else requestAnimationFrame(look);
    };
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent === 'Log in')?.click();
    look();
  });

const start = async (browser: Browser, url: string, text: string, goOn?: () => Promise<number>) => {
  const page = await openPage(browser, url, 'commit');
  const time = await timeOf(page, text);
  const answer = goOn ? await page.evaluate(goOn) : time;
  await page.waitForLoadState();
  const size = await page.evaluate(readSize);
  await closePage(page);
  return { time, answer, size };
};

/** Starts both apps in turns, each time as a first visit. */
export const measureFirstScreen = async (browser: Browser, appFolder: string, emptyFolder: string) => {
  const [app, empty] = await Promise.all([serve(appFolder), serve(emptyFolder)]);
  const rounds: Record<'app' | 'empty', Awaited<ReturnType<typeof start>>>[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    rounds.push({
      empty: await start(browser, empty.url, '^Empty$'),
      app: await start(browser, app.url, '^Sign up$', logInAtOnce),
    });
  }
  await Promise.all([app.close(), empty.close()]);
  const mediansOf = (which: 'app' | 'empty') => {
    const of = (figure: 'time' | 'answer' | 'size') => median(rounds.map((round) => round[which][figure]));
    return { time: of('time'), answer: of('answer'), size: of('size') };
  };
  return { app: mediansOf('app'), empty: mediansOf('empty') };
};
