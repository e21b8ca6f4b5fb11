/*
 * Wraps the date picker so that its callers deal in day strings, and limits the choice to the last
 * 120 years.
 */
import { useState } from 'react';
import { addYears, convertDateStrToDate, getDateStrFromDate } from '@/base/dates';
import { DateTime } from '@/base/dateTime';
import { t } from '@/base/strings';
import { DatePickerInput, type DatePickerInputProps } from './DatePickerInput';

interface Props extends Omit<DatePickerInputProps, 'startDate' | 'onChange'> {
  /** "YYYY-MM-DD" */
  startDate?: string | null;
  /**
   * Gets an empty string when the date can't be written as a day.
   */
  onChange?(date: string): void;
}

/**
 * In 2030 the earliest year offered is 1910.
 */
const MAX_AGE = 120;
/** Where the picker opens for somebody who hasn't chosen yet. It is no answer by itself. */
const LIKELY_AGE = 18;

export const UserDateOfBirthInput = ({ startDate, onChange, ...rest }: Props) => {
  // Taken once, so the limits stay put between renders. Reading and writing days both use local
  // time, which keeps the day from shifting.
  const [now] = useState(() => new DateTime().toDate());
  return (
    <DatePickerInput
      aria-label={t('edit_profile_birthday')}
      minimumDate={addYears({ date: now, num: -MAX_AGE })}
      maximumDate={now}
      startDate={
        startDate
          ? convertDateStrToDate({ dateStr: startDate, treatAsUtc: false })
          : addYears({ date: now, num: -LIKELY_AGE })
      }
      onChange={(date) => onChange?.(getDateStrFromDate({ date, useUtc: false }) ?? '')}
      {...rest}
    />
  );
};
