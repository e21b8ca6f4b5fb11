import dayjs from 'dayjs';
import { found } from '../../refusal';

const UNITS = new Map<string, dayjs.ManipulateType>([
  ['H', 'hour'],
  ['D', 'day'],
  ['W', 'week'],
  ['M', 'month'],
  ['Y', 'year'],
]);

/** When the calendar's period began that lies `back` periods before the one of `time`. Weeks begin on Monday. */
export function startOfPeriod(code: string, time = Date.now(), back = 0): number {
  const unit = found(UNITS.get(code), `Interval "${code}"`);
  const day = dayjs(time);
  const start = unit === 'week' ? day.subtract((day.day() + 6) % 7, 'day').startOf('day') : day.startOf(unit);
  return start.subtract(back, unit).valueOf();
}
