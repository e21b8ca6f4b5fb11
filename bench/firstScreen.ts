import type { Browser } from 'playwright-core';
import { closePage, openPage, serve, timeOf } from './browser';
import { median } from './timing';

const ROUNDS = 11;

const readScripts = () =>
  (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
    .filter(({ name }) => name.endsWith('.js'))
    .map(({ startTime, decodedBodySize }) => ({ startTime, size: decodedBodySize }));

const start = async (browser: Browser, url: string, text: string) => {
  const page = await openPage(browser, url);
  const time = await timeOf(page, text);
  const scripts = await page.evaluate(readScripts);
  await closePage(page);
  const size = scripts.reduce((total, script) => total + (script.startTime < time ? script.size : 0), 0);
  return { time, size };
};

/** Starts both apps in turns, each time as a first visit. */
export const measureFirstScreen = async (browser: Browser, appFolder: string, emptyFolder: string) => {
  const [app, empty] = await Promise.all([serve(appFolder), serve(emptyFolder)]);
  const rounds: { app: number; empty: number }[] = [];
  let [appSize, emptySize] = [0, 0];
  for (let round = 0; round < ROUNDS; round += 1) {
    const blank = await start(browser, empty.url, '^Empty$');
    const full = await start(browser, app.url, '^Sign up$');
    rounds.push({ app: full.time, empty: blank.time });
    [appSize, emptySize] = [full.size, blank.size];
  }
  await Promise.all([app.close(), empty.close()]);
  return {
    appTime: median(rounds.map((round) => round.app)),
    emptyTime: median(rounds.map((round) => round.empty)),
    appSize,
    emptySize,
  };
};
