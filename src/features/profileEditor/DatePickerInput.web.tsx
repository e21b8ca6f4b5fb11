/*
 * Offers the same date field on the web through the browser's own date input. The input is
 * uncontrolled: it starts on the first day, reports each complete and permitted day, and on losing
 * focus goes back to the last of these. Days travel as strings in local time both ways.
 */
import { useRef, useState } from 'react';
import { convertDateStrToDate, getDateStrFromDate } from '@/base/dates';
import { DateTime } from '@/base/dateTime';
import { spacingScale } from '@/base/spacing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import type { DatePickerInputProps } from './DatePickerInput';

export type { DatePickerInputProps };

/**
 * Local time matters near midnight: half past twelve at night on the 2nd, two hours ahead of UTC,
 * is still the 1st in UTC. Without a date the result is undefined, which leaves that limit off.
 */
const dayOf = (date?: Date) => date && getDateStrFromDate({ date, useUtc: false });

export const DatePickerInput = ({
  startDate,
  minimumDate,
  maximumDate,
  onChange,
  disabled,
  'aria-label': label,
}: DatePickerInputProps) => {
  const theme = useTheme();
  // The field keeps half-typed days to itself, so it isn't written to while somebody types.
  const [firstDay] = useState(() => dayOf(startDate ?? new DateTime().toDate()));
  // A ref is enough, since nothing that is rendered depends on it.
  const lastDay = useRef(firstDay);
  return (
    // The field takes its letters from the text around it.
    <Text type={TextClass.p3}>
      <input
        type="date"
        aria-label={label}
        defaultValue={firstDay}
        min={dayOf(minimumDate)}
        max={dayOf(maximumDate)}
        disabled={disabled}
        onChange={({ target }) => {
          // The value is empty while a day is incomplete, and validity fails outside the limits:
          // with a maximum on the 10th, typing the 12th is not reported.
          if (!target.value || !target.validity.valid) return;
          lastDay.current = target.value;
          onChange?.(convertDateStrToDate({ dateStr: target.value, treatAsUtc: false }));
        }}
        // What is shown is what counts.
        onBlur={({ target }) => {
          // In that example the 12th gives way to the day last reported or, if there was none, to
          // the first day, so the field never keeps a day that the owner hasn't got.
          if (lastDay.current) target.value = lastDay.current;
        }}
        style={{
          ...box,
          backgroundColor: theme.colors.inputBackground,
          outlineColor: theme.colors.blue,
          colorScheme: theme.key,
        }}
      />
    </Text>
  );
};

const box = {
  boxSizing: 'border-box',
  font: 'inherit',
  color: 'inherit',
  width: '100%',
  border: 0,
  margin: 0,
  padding: spacingScale[3],
  borderRadius: BORDER_RADIUS_DEFAULT,
} as const;
