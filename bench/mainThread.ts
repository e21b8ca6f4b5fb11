import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { until } from './member';

/** Longer than the app gathers changes before it stores them, so that the storing counts. */
const QUIET_TIME = 400;
const QUIET_WORK = 4;

const startWatching = async (page: Page) => {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const read = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN) * 1000;
  };

  const rest = () =>
    until('the page rests', async () => {
      const before = await read();
      await wait(QUIET_TIME);
      return (await read()) - before < QUIET_WORK;
    });

  return {
    rest,
    /** From rest to rest. The work may ask how much it has been so far. */
    async timeOf(work: (soFar: () => Promise<number>) => Promise<unknown>) {
      await rest();
      const start = await read();
      await work(async () => (await read()) - start);
      await rest();
      return (await read()) - start;
    },
  };
};

/** One for each page: every further one would look at the clock around each task too, and so add to the work. */
const watches = new WeakMap<Page, ReturnType<typeof startWatching>>();

/** Counts the milliseconds in which the page's own thread works, but not those in which it waits for its turn. */
export const watchMainThread = (page: Page) => {
  const watch = watches.get(page) ?? startWatching(page);
  watches.set(page, watch);
  return watch;
};
