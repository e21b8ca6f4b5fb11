import {
  addDays,
  addMonths,
  addYears,
  convertDateStrToDate,
  DayOfTheWeek,
  dateObjFromHumanYearMonthDay,
  getDateStrFromDate,
  getToday,
  humanDayOfMonthFromDate,
  humanMonthFromDate,
  humanYearFromDate,
  overwriteLocalDateTzWithUtc,
  parseDate,
  validateHumanDayOfMonthString,
  validateHumanMonthString,
  validateHumanYearString,
} from './dates';

beforeEach(() => vi.stubEnv('TZ', 'Europe/Helsinki'));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

it('tells the day of here from the day of UTC', () => {
  // 01:00 on 6 January in Helsinki
  vi.useFakeTimers({ now: Date.UTC(2024, 0, 5, 23) });
  expect(getToday().toISOString()).toBe('2024-01-05T00:00:00.000Z');
  const localDay = getToday({ useUtc: false });
  expect(localDay).toEqual(new Date(2024, 0, 6));
  expect(overwriteLocalDateTzWithUtc({ date: localDay }).toISOString()).toBe('2024-01-06T00:00:00.000Z');
  expect(getDateStrFromDate({ date: new Date() })).toBe('2024-01-05');
  expect(getDateStrFromDate({ date: null })).toBeUndefined();
});

it('reads and writes the parts of a day that travels as midnight UTC', () => {
  const day = convertDateStrToDate({ dateStr: '2024-01-05' });
  expect([humanYearFromDate(day), humanMonthFromDate(day), humanDayOfMonthFromDate(day)]).toEqual([
    '2024',
    '01',
    '05',
  ]);
  expect(humanMonthFromDate(undefined)).toBeUndefined();
  expect(convertDateStrToDate({ dateStr: '2024-01-05', treatAsUtc: false })).toEqual(new Date(2024, 0, 5));
});

it.each([
  [validateHumanMonthString, { '12': true, '13': false, '00': false, '1': false, '7x': true, '': undefined }],
  [validateHumanDayOfMonthString, { '31': true, '32': false, '': undefined }],
  [validateHumanYearString, { '2024': true, '24': false, '': undefined }],
])('checks what is typed for a date: %o', (validate, verdicts) => {
  for (const [text, verdict] of Object.entries(verdicts)) expect(validate(text)).toBe(verdict);
});

it('makes a day of typed parts', () => {
  expect(dateObjFromHumanYearMonthDay('2023', '02', '31')).toEqual(new Date(2023, 2, 3));
  expect(dateObjFromHumanYearMonthDay('2023', '13', '01')).toBeUndefined();
});

it('reads date and time as UTC, whatever zone follows', () => {
  expect(parseDate('2024-05-06T10:20:30+02:00').toISOString()).toBe('2024-05-06T10:20:30.000Z');
  expect(parseDate('2024-05-06').getTime()).toBeNaN();
});

it('steps in local time and leaves the date it was given', () => {
  const friday = new Date(2024, 2, 29, 9);
  const monday = addDays({ date: friday, num: 3 });
  // The clocks changed in between.
  expect(monday).toEqual(new Date(2024, 3, 1, 9));
  expect(DayOfTheWeek[monday.getDay()]).toBe('MONDAY');
  expect(friday.getDate()).toBe(29);
  expect(addMonths({ date: new Date(2023, 0, 31), num: 1 })).toEqual(new Date(2023, 2, 3));
  expect(addYears({ date: new Date(2024, 1, 29), num: 1 })).toEqual(new Date(2025, 2, 1));
});
