import { DateTime } from './dateTime';
import { withNames } from './enums';

// A calendar day, such as a date of birth, travels as midnight UTC and is read through its UTC fields.
// Pickers and steps from day to day work in local time.

const DAY_FORMAT = 'YYYY-MM-DD';

export const DayOfTheWeek = withNames({
  SUNDAY: 0,
  MONDAY: 1,
  TUESDAY: 2,
  WEDNESDAY: 3,
  THURSDAY: 4,
  FRIDAY: 5,
  SATURDAY: 6,
});

type MaybeDate = Date | null | undefined;
type MaybeText = string | null | undefined;

const twoDigits = (number: number) => String(number).padStart(2, '0');

export const humanYearFromDate = (date: MaybeDate) => date?.getUTCFullYear().toString();
export const humanMonthFromDate = (date: MaybeDate) => date && twoDigits(date.getUTCMonth() + 1);
export const humanDayOfMonthFromDate = (date: MaybeDate) => date && twoDigits(date.getUTCDate());

const isWithin = (text: string, low: number, high: number) => {
  const number = Number.parseInt(text, 10);
  return text.length === 2 && number >= low && number <= high;
};

// No verdict on an empty text: the user hasn't written anything yet.
export const validateHumanYearString = (text: MaybeText) => (text ? text.length === 4 : undefined);
export const validateHumanMonthString = (text: MaybeText) => (text ? isWithin(text, 1, 12) : undefined);
export const validateHumanDayOfMonthString = (text: MaybeText) => (text ? isWithin(text, 1, 31) : undefined);

/** Local midnight. A day past the end of its month runs on into the next one. */
export const dateObjFromHumanYearMonthDay = (year: MaybeText, month: MaybeText, day: MaybeText) =>
  validateHumanYearString(year) && validateHumanMonthString(month) && validateHumanDayOfMonthString(day)
    ? new Date(Number(year), Number(month) - 1, Number(day))
    : undefined;

/** Takes the six first numbers as year to seconds in UTC, and ignores any zone behind them. */
export const parseDate = (text: string) => {
  const [year, month, day, hours, minutes, seconds] = text.split(/\D/).map(Number);
  const missing = Number.NaN;
  return new Date(
    Date.UTC(
      year ?? missing,
      (month ?? missing) - 1,
      day ?? missing,
      hours ?? missing,
      minutes ?? missing,
      seconds ?? missing,
    ),
  );
};

export const getDatetimeStrFromDatetime = ({
  datetime,
  useUtc = true,
}: {
  datetime: DateTime | null | undefined;
  useUtc?: boolean;
}) => datetime?.toString({ format: DAY_FORMAT, useUtc });

export const getDateStrFromDate = ({ date, useUtc }: { date: unknown; useUtc?: boolean }) =>
  getDatetimeStrFromDatetime({ datetime: DateTime.fromAny(date), useUtc });

export const convertDateStrToDate = ({
  dateStr,
  treatAsUtc = true,
}: {
  dateStr: string;
  treatAsUtc?: boolean;
}) => (treatAsUtc ? new Date(`${dateStr}T00:00:00Z`) : DateTime.fromString(dateStr).toDate());

export const getToday = ({ useUtc = true }: { useUtc?: boolean } = {}) =>
  convertDateStrToDate({
    dateStr: new DateTime().toString({ format: DAY_FORMAT, useUtc }),
    treatAsUtc: useUtc,
  });

interface Step {
  date: Date;
  num: number;
}

// The platform's own arithmetic: 31 January and a month is 3 March, and the time of day stays.
const moved = (date: Date, move: (copy: Date) => void) => {
  const copy = new Date(date);
  move(copy);
  return copy;
};

export const addDays = ({ date, num }: Step) => moved(date, (copy) => copy.setDate(copy.getDate() + num));
export const addMonths = ({ date, num }: Step) => moved(date, (copy) => copy.setMonth(copy.getMonth() + num));
export const addYears = ({ date, num }: Step) =>
  moved(date, (copy) => copy.setFullYear(copy.getFullYear() + num));

/** The local calendar day of the instant in the form in which days travel. */
export const overwriteLocalDateTzWithUtc = ({ date }: { date: Date }) =>
  convertDateStrToDate({ dateStr: getDateStrFromDate({ date, useUtc: false }) as string });
