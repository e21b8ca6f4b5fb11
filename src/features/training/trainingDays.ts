import { addDays, DayOfTheWeek, overwriteLocalDateTzWithUtc } from '@/base/dates';

const isWeekend = (date: Date) =>
  date.getDay() === DayOfTheWeek.SATURDAY || date.getDay() === DayOfTheWeek.SUNDAY;

/** The nearest weekday before or after: the programme rests at weekends. */
export const stepWeekday = (date: Date, step: 1 | -1): Date => {
  const next = addDays({ date, num: step });
  return isWeekend(next) ? stepWeekday(next, step) : next;
};

/** The programme's days are those of UTC, so that a date means the same cases all over the world. */
export const rangeOfDay = (date: Date) => ({
  startDate: overwriteLocalDateTzWithUtc({ date }),
  endDate: overwriteLocalDateTzWithUtc({ date: addDays({ date, num: 1 }) }),
});
