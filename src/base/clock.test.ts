/*
 * Plays a service with the right time against a device whose clock may be wrong. `pass` moves both
 * on together, `setDevice` shifts only the device's date, and `ask` lets a request be answered
 * with a `Date` header, from which the time is learned. `error` tells how far `DateTime` is then
 * from `serviceNow`.
 */
import { DateTime } from './dateTime';
import { get } from './http';
import { createMobileVerificationCode } from './mobileVerification';
import { rootUrl } from './settings';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const NOON = Date.UTC(2026, 4, 6, 12);

let serviceNow = NOON;
beforeEach(() => {
  serviceNow = NOON;
  // `performance` must move along with `Date`: an answer during which the two drift apart by over
  // a second is ignored.
  vi.useFakeTimers({ toFake: ['Date', 'performance'] });
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** The device's clock, which is wrong by that much. */
const setDevice = (error: number) => vi.setSystemTime(serviceNow + error);

const pass = (milliseconds: number) => {
  serviceNow += milliseconds;
  vi.advanceTimersByTime(milliseconds);
};

/**
 * `way` passes once before the header is written and once after it, so the round trip takes twice
 * as long.
 */
const ask = async (way = 0, url = rootUrl) => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    pass(way);
    const headers = { Date: new Date(serviceNow).toUTCString() };
    pass(way);
    return new Response('{}', { headers });
  });
  await get(url);
};

const error = () => Math.abs(Number(new DateTime()) - serviceNow);

test.each([0, -5000, 5000, -10 * MINUTE, 10 * MINUTE, -6 * HOUR, 6 * HOUR])(
  'a device whose clock is wrong by %i ms knows the time from the first answer, and better with each',
  async (wrong) => {
    setDevice(wrong);
    await ask(2000);
    // The round trip of 2 × 2000 ms plus the header's whole second leave a range of 5000 ms.
    expect(error()).toBeLessThanOrEqual(5000);
    for (let count = 0; count < 20; count += 1) {
      // A round takes 1130 + 2 × 20 = 1170 ms, so each header is written at another point within
      // its second, which narrows the range.
      pass(1130);
      await ask(20);
    }
    expect(error()).toBeLessThanOrEqual(200);

    // Somebody sets the clock right.
    setDevice(0);
    await ask(20);
    expect(error()).toBeLessThanOrEqual(1040);
  },
);

test('a sign-in at the end of a minute is not refused for a code of the next one', async () => {
  setDevice(10 * MINUTE);
  await ask();
  const code = createMobileVerificationCode();
  // Noon plus 59.5 seconds is still the same minute; an estimate running further ahead than half a
  // second would have left it.
  pass(59_500);
  expect(createMobileVerificationCode()).toBe(code);
});

test('it is known after a restart, before the first answer', async () => {
  setDevice(10 * MINUTE);
  await ask();
  // The reset drops the learned difference from memory. Only this storage, fetched before it,
  // carries the difference over.
  const { storage } = await import('./storage');
  vi.resetModules();
  vi.doMock('./storage', async (original) => ({ ...(await original<object>()), storage }));
  const { serviceTime } = await import('./clock');
  expect(Math.abs(serviceTime() - serviceNow)).toBeLessThanOrEqual(1000);
});

test("other hosts' clocks don't count", async () => {
  setDevice(0);
  await ask();
  pass(HOUR);
  // The device is now an hour ahead. Had the foreign answer counted, the error would be gone.
  serviceNow -= HOUR;
  await ask(0, 'https://elsewhere.example/');
  expect(error()).toBeGreaterThan(HOUR - 1000);
});
