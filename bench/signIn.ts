import type { Browser, Page } from 'playwright-core';
import { closePage, control, openPage, type Service, serve, timeOf } from './browser';
import { median } from './timing';

const ROUNDS = 7;
export const MEMBER = '2015550107';
/** In ms. The app waits so long after the last digit, in which it can be corrected, before it sends the code. */
export const PAUSE = 300;
const NEWCOMER = '2015550123';

/** Up to the last digit of the code, which is still to come. */
export const typeCode = async (service: Service, page: Page, number: string) => {
  await page.getByLabel('Phone number').fill(number);
  await page.keyboard.press('Enter');
  await page.getByLabel('Digit 1 of 6').and(page.locator(':focus')).waitFor();
  const { code } = await control(service, `code?identifier=${encodeURIComponent(`+1${number}`)}`);
  await page.keyboard.type(code.slice(0, 5));
  return code[5] as string;
};

/** How long calls were under way within this time; those at the same time count once. */
export const timeOfCalls = (page: Page, from: number, to: number) =>
  page.evaluate(
    ([start, end]) => {
      const calls = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
        .filter(({ initiatorType, name }) => initiatorType === 'fetch' && !name.includes('/socket.io'))
        .map(
          ({ startTime, responseEnd }) => [Math.max(startTime, start), Math.min(responseEnd, end)] as const,
        )
        .sort((one, other) => one[0] - other[0]);
      let [total, counted] = [0, start];
      for (const [begin, finish] of calls) {
        total += Math.max(0, finish - Math.max(begin, counted));
        counted = Math.max(counted, finish);
      }
      return total;
    },
    [from, to] as const,
  );

/** From a key until the text can be seen, and the part of it in which calls were under way. */
const pressAndWait = async (page: Page, key: string, wanted: string) => {
  const pressed = page.evaluate(
    () =>
      new Promise<number>((resolve) =>
        addEventListener('keydown', ({ timeStamp }) => resolve(timeStamp), { capture: true, once: true }),
      ),
  );
  await page.evaluate(() => undefined);
  await page.keyboard.press(key);
  const [from, to] = [await pressed, await timeOf(page, wanted)];
  return { time: to - from, calls: await timeOfCalls(page, from, to) };
};

/** As a phone has it where reception is poor; one of the browser's own presets ("Slow 4G"). */
export const SLOW_NETWORK = {
  offline: false,
  latency: 562,
  downloadThroughput: 180_000,
  uploadThroughput: 84_000,
};

const slowDown = async (page: Page) => {
  // By the time that people have found their code, the app has fetched its other screens.
  await page.waitForTimeout(2000);
  const session = await page.context().newCDPSession(page);
  await session.send('Network.emulateNetworkConditions', SLOW_NETWORK);
};

const signIn = async (browser: Browser, service: Service) => {
  const page = await openPage(browser, service.url);
  await page.getByRole('button', { name: 'Log in', exact: true }).click();
  const digit = await typeCode(service, page, MEMBER);
  await slowDown(page);
  const result = await pressAndWait(page, digit, '^Community$');
  await closePage(page);
  return result;
};

const takeStep = async (browser: Browser, service: Service) => {
  await control(service, 'reset', {});
  const page = await openPage(browser, service.url);
  await page.getByRole('button', { name: 'Sign up', exact: true }).click();
  await page.getByRole('checkbox').click();
  await page.keyboard.type(await typeCode(service, page, NEWCOMER));
  await page.getByPlaceholder('Robin Doe').and(page.locator(':focus')).waitFor();
  await page.keyboard.type('Ada Lovelace');
  const result = await pressAndWait(page, 'Enter', '^STEP 2 / 5$');
  await closePage(page);
  return result;
};

const medianOf = async (once: () => Promise<{ time: number; calls: number }>) => {
  const rounds: { time: number; calls: number }[] = [];
  for (let round = 0; round < ROUNDS; round += 1) rounds.push(await once());
  return {
    time: median(rounds.map(({ time }) => time)),
    calls: median(rounds.map(({ calls }) => calls)),
    own: median(rounds.map(({ time, calls }) => time - calls)),
  };
};

export const measureWayIn = async (browser: Browser, folder: string) => {
  const service = await serve(folder);
  const result = {
    signIn: await medianOf(() => signIn(browser, service)),
    step: await medianOf(() => takeStep(browser, service)),
  };
  await service.close();
  return result;
};
