/*
 * Checks that stepping by weekdays passes over the weekend both ways.
 */
import { stepWeekday } from './trainingDays';

test('a Friday and the Monday after it follow each other', () => {
  // Months count from zero: 0 is January.
  const friday = new Date(2026, 0, 2);
  const monday = new Date(2026, 0, 5);
  expect([stepWeekday(friday, 1), stepWeekday(monday, -1)]).toEqual([monday, friday]);
});
