import dayjs, { type Dayjs, type ManipulateType } from 'dayjs';
import relativeTime from 'dayjs/plugin/relativeTime';
import utc from 'dayjs/plugin/utc';
import { serviceTime } from '@/base/clock';
import { TIME_INTERVAL_UNIT } from '@/base/enums';

dayjs.extend(relativeTime);
dayjs.extend(utc);

export const TIME_INTERVAL_UNIT_TO_DATE_UNIT: Readonly<Record<TIME_INTERVAL_UNIT, ManipulateType>> = {
  [TIME_INTERVAL_UNIT.HOUR]: 'hours',
  [TIME_INTERVAL_UNIT.DAY]: 'days',
  [TIME_INTERVAL_UNIT.WEEK]: 'weeks',
  [TIME_INTERVAL_UNIT.MONTH]: 'months',
  [TIME_INTERVAL_UNIT.YEAR]: 'years',
};

const NO_INSTANT = '-';
const SHORT_TIME = 'h:mm A';
const TOMORROW = `[Tomorrow at] ${SHORT_TIME}`;

const RELATIVE = {
  sameDay: SHORT_TIME,
  lastDay: `ddd ${SHORT_TIME}`,
  lastWeek: `M/D ${SHORT_TIME}`,
  nextDay: TOMORROW,
  nextWeek: `M/D ${SHORT_TIME}`,
  sameElse: 'M/D/YY',
};
const RELATIVE_GLOBAL = { ...RELATIVE, sameElse: 'YYYY/M/D' };
const SIMPLE = { ...RELATIVE, lastDay: 'MMM D', lastWeek: 'MMM D', nextWeek: 'MMM D' };

// Word tables of their own, registered without becoming the locale of anything else.
const inWords = (name: string, words: Record<string, string>) => {
  const affixes = { future: 'in %s', past: '%s ago' };
  dayjs.locale({ ...dayjs.Ls.en, name, relativeTime: { ...affixes, ...words } } as ILocale, undefined, true);
  return name;
};

const SHORT = inWords('en-short', {
  s: 'seconds',
  m: '1 minute',
  mm: '%d minutes',
  h: '1 hour',
  hh: '%d hours',
  d: '1 day',
  dd: '%d days',
  M: '1 month',
  MM: '%d months',
  y: '1 year',
  yy: '%d years',
});

const SHORTEST = inWords('en-shortest', {
  s: 'secs',
  m: '1min',
  mm: '%dmin',
  h: '1h',
  hh: '%dh',
  d: '1d',
  dd: '%dd',
  M: '1mo',
  MM: '%dmo',
  y: '1y',
  yy: '%dy',
});

const dayNumber = (date: Date) =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / (24 * 60 * 60 * 1000);

/** How far off the day is. The date library works that out in many more steps, and every row of a list tells a time. */
const distanceOf = (date: Date): keyof typeof RELATIVE => {
  const days = dayNumber(date) - dayNumber(new Date(serviceTime()));
  if (days < -6 || days > 6) return 'sameElse';
  if (days < -1) return 'lastWeek';
  if (days > 1) return 'nextWeek';
  return days === 0 ? 'sameDay' : days < 0 ? 'lastDay' : 'nextDay';
};

const wholeSeconds = (milliseconds: number) => Math.floor(milliseconds / 1000) * 1000;

// Phone engines read only the strict form: "T" between date and time, and at most milliseconds.
const ISO_WITH_ZONE =
  /^(\d{4}-\d{2}-\d{2})[T ](\d{2}:\d{2}(?::\d{2})?)(\.\d{1,3})?\d*\s*(Z|[+-]\d{2}:?\d{2})$/i;

const parse = (text: string) => {
  const [, day, time, fraction = '', zone = ''] = ISO_WITH_ZONE.exec(text) ?? [];
  if (!day) return dayjs(text).valueOf();
  const offset = /^[+-]\d{4}$/.test(zone) ? `${zone.slice(0, 3)}:${zone.slice(3)}` : zone.toUpperCase();
  return Date.parse(`${day}T${time}${fraction}${offset}`);
};

/**
 * A point in time inside a record. It never changes: step with `DateTime.fromAny(value.t.add(1, 'day'))`.
 * Two of them compare with `<`, `>` and `-`. Without an instant it is now, by the services' clock.
 */
export class DateTime {
  readonly modelName = 'DateTime';

  constructor(private readonly milliseconds = serviceTime()) {}

  static fromString(text: string) {
    return new DateTime(parse(text));
  }

  /** From the form in which a stored record holds it. */
  static fromJS({ t }: { t: string }) {
    return DateTime.fromString(t);
  }

  /**
   * Nothing stays the nothing it was. Dates of the platform and of the date library lose their milliseconds,
   * so that a moment is the same before and after it went through a service.
   */
  static fromAny(value: DateTime | Date | Dayjs): DateTime;
  static fromAny(value: unknown): DateTime | null;
  static fromAny(value: unknown): DateTime | null {
    if (!value) return value as null;
    if (value instanceof DateTime) return value;
    if (typeof value === 'string') return DateTime.fromString(value);
    if (value instanceof Date || dayjs.isDayjs(value)) return new DateTime(wholeSeconds(value.valueOf()));
    if (typeof value !== 'object' || !('t' in value)) return null;
    const isDate = typeof value.t === 'string' || value.t instanceof Date || dayjs.isDayjs(value.t);
    return isDate ? DateTime.fromAny(value.t) : null;
  }

  /** The instant with the operations of the date library, in local time. */
  get t(): Dayjs {
    return dayjs(this.milliseconds);
  }

  valueOf() {
    return this.milliseconds;
  }

  toJSON() {
    return { modelName: this.modelName, t: this.t.toJSON() };
  }

  toDate() {
    return new Date(this.milliseconds);
  }

  toString({ format, useUtc = false }: { format?: string; useUtc?: boolean } = {}) {
    return this.hasInstant ? (useUtc ? this.t.utc() : this.t).format(format) : '';
  }

  isPast() {
    return this.milliseconds < wholeSeconds(serviceTime());
  }

  lastDayThisYear() {
    return new DateTime(new Date(new DateTime().t.year(), 11, 31).getTime());
  }

  getPrettyTimeStringRelative() {
    return this.onCalendar(RELATIVE);
  }

  getPrettyTimeStringSimple() {
    const isThisYear = this.t.year() === new DateTime().t.year();
    return this.onCalendar(isThisYear ? { ...SIMPLE, sameElse: 'MMM D' } : SIMPLE);
  }

  getPrettyTimeStringRelativeGlobal() {
    return this.onCalendar(RELATIVE_GLOBAL);
  }

  getPrettyTimeStringRelativeShort(withAffix = true) {
    return this.fromNow(SHORT, withAffix);
  }

  getPrettyTimeStringRelativeShortest(withAffix = true) {
    return this.fromNow(SHORTEST, withAffix);
  }

  private get hasInstant() {
    return !Number.isNaN(this.milliseconds);
  }

  private onCalendar(formats: typeof RELATIVE) {
    return this.hasInstant ? this.t.format(formats[distanceOf(this.toDate())]) : NO_INSTANT;
  }

  private fromNow(words: string, withAffix: boolean) {
    return this.hasInstant ? this.t.locale(words).from(serviceTime(), !withAffix) : NO_INSTANT;
  }
}
