import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { until } from './member';

/** Longer than the app gathers changes before it stores them, so that the storing counts. */
const QUIET_TIME = 400;
const QUIET_WORK = 4;

/** Counts the milliseconds in which the page's own thread works. Other programs on the machine don't add to them. */
export const watchMainThread = async (page: Page) => {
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
    /** From rest to rest. */
    async timeOf(work: () => Promise<unknown>) {
      await rest();
      const start = await read();
      await work();
      await rest();
      return (await read()) - start;
    },
  };
};
