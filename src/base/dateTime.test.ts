import dayjs from 'dayjs';
import { DateTime } from './dateTime';

// No zone changes its clocks around this day.
const NOW = new Date(2024, 0, 22, 14, 7, 9, 300);

beforeEach(() => vi.useFakeTimers({ now: NOW }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const ago = (seconds: number) => new DateTime(NOW.getTime() - seconds * 1000);
const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

describe('reading', () => {
  it.each([
    ['2021-06-02 19:48:37.522539+00:00', '2021-06-02T19:48:37.522Z'],
    ['2014-05-23T01:04:10+00:00', '2014-05-23T01:04:10.000Z'],
    ['2014-05-23T01:04:10-0530', '2014-05-23T06:34:10.000Z'],
    ['2014-05-23T01:04:10Z', '2014-05-23T01:04:10.000Z'],
    ['Tue Mar 05 2024 14:07:09 GMT-0500 (Eastern Standard Time)', '2024-03-05T19:07:09.000Z'],
  ])('understands %s', (text, instant) => {
    expect(DateTime.fromString(text).toDate().toISOString()).toBe(instant);
  });

  it('takes a text without a zone as local time', () => {
    for (const text of ['2024-03-05', '20240305', '2024-03-05T00:00:00'])
      expect(DateTime.fromString(text).toDate()).toEqual(new Date(2024, 2, 5));
  });

  it('takes every form of an instant, dates to the whole second', () => {
    const now = DateTime.fromAny(new Date());
    expect(now.valueOf()).toBe(NOW.getTime() - 300);
    expect(DateTime.fromAny(now)).toBe(now);
    const stored = JSON.parse(JSON.stringify(now));
    expect(stored).toEqual({ modelName: 'DateTime', t: now.toDate().toISOString() });
    for (const form of [stored, { t: NOW }, { t: dayjs(NOW) }, dayjs(NOW), now.toString()])
      expect(DateTime.fromAny(form)).toEqual(now);
  });

  it('makes nothing of anything else', () => {
    expect([undefined, null, '', 5, {}, { t: 5 }].map((value) => DateTime.fromAny(value))).toEqual([
      undefined,
      null,
      '',
      null,
      null,
      null,
    ]);
  });
});

describe('writing', () => {
  it('gives the zone it writes for', () => {
    vi.stubEnv('TZ', 'America/Bogota');
    const evening = new DateTime(Date.UTC(2024, 2, 6, 2, 0, 0));
    expect(evening.toString()).toBe('2024-03-05T21:00:00-05:00');
    expect(evening.toString({ format: 'YYYY-MM-DD' })).toBe('2024-03-05');
    expect(evening.toString({ format: 'YYYY-MM-DD', useUtc: true })).toBe('2024-03-06');
  });

  it.each([
    [0, '2:07 PM', '2:07 PM', '2:07 PM'],
    [DAY, 'Sun 2:07 PM', 'Jan 21', 'Sun 2:07 PM'],
    [6 * DAY, '1/16 2:07 PM', 'Jan 16', '1/16 2:07 PM'],
    [7 * DAY, '1/15/24', 'Jan 15', '2024/1/15'],
    [-DAY, 'Tomorrow at 2:07 PM', 'Tomorrow at 2:07 PM', 'Tomorrow at 2:07 PM'],
    [-6 * DAY, '1/28 2:07 PM', 'Jan 28', '1/28 2:07 PM'],
    [-7 * DAY, '1/29/24', 'Jan 29', '2024/1/29'],
    [14 * DAY, '1/8/24', 'Jan 8', '2024/1/8'],
    [100 * DAY, '10/14/23', '10/14/23', '2023/10/14'],
  ])('shows the day of an instant %i seconds ago', (seconds, relative, simple, global) => {
    const instant = ago(seconds);
    expect(instant.getPrettyTimeStringRelative()).toBe(relative);
    expect(instant.getPrettyTimeStringSimple()).toBe(simple);
    expect(instant.getPrettyTimeStringRelativeGlobal()).toBe(global);
  });

  it.each([
    [5, 'seconds ago', 'secs'],
    [MINUTE, '1 minute ago', '1min'],
    [5 * MINUTE, '5 minutes ago', '5min'],
    [HOUR, '1 hour ago', '1h'],
    [3 * HOUR, '3 hours ago', '3h'],
    [DAY, '1 day ago', '1d'],
    [-DAY, 'in 1 day', '1d'],
    [2 * DAY, '2 days ago', '2d'],
    [30 * DAY, '1 month ago', '1mo'],
    [90 * DAY, '3 months ago', '3mo'],
    [365 * DAY, '1 year ago', '1y'],
    [800 * DAY, '2 years ago', '2y'],
  ])('says how long ago %i seconds are', (seconds, short, shortest) => {
    expect(ago(seconds).getPrettyTimeStringRelativeShort()).toBe(short);
    expect(ago(seconds).getPrettyTimeStringRelativeShortest(false)).toBe(shortest);
  });

  it('shows a dash where there is no instant', () => {
    const none = DateTime.fromString('soon');
    expect(none.getPrettyTimeStringRelative()).toBe('-');
    expect(none.getPrettyTimeStringSimple()).toBe('-');
    expect(none.getPrettyTimeStringRelativeShort()).toBe('-');
    expect(none.toString()).toBe('');
  });
});

it('counts as past from the next whole second on', () => {
  expect(ago(0.2).isPast()).toBe(false);
  expect(ago(1).isPast()).toBe(true);
});

it('knows the last day of the year', () => {
  expect(new DateTime().lastDayThisYear().toDate()).toEqual(new Date(2024, 11, 31));
});
