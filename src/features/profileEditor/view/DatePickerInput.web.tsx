/*
 * Shows the browser's own date input and reports each complete, allowed day as a date. The input
 * is uncontrolled: it gets its first day once and then keeps its own text. The last accepted day
 * is held in a ref, and leaving the field writes that day back over anything unfinished.
 */
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { convertDateStrToDate, getDateStrFromDate } from '@/base/dates';
import { spacingScale } from '@/base/spacing';
import { TextClass, textClassStyles } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import type { DatePickerInputProps } from './DatePickerInput';

export type { DatePickerInputProps };

/**
 * Uses the local day, as onChange does on the way back, so a day doesn't shift with the time zone.
 * A missing date stays undefined and sets no limit.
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
  const [firstDay] = useState(() => dayOf(startDate ?? new Date()));
  // A ref, because remembering a day needs no render.
  const lastDay = useRef(firstDay);
  return (
    <input
      type="date"
      aria-label={label}
      defaultValue={firstDay}
      min={dayOf(minimumDate)}
      max={dayOf(maximumDate)}
      disabled={disabled}
      onChange={({ target }) => {
        // A half-typed date arrives as an empty value, and a day outside min and max is invalid.
        // Neither is reported or remembered.
        if (!target.value || !target.validity.valid) return;
        lastDay.current = target.value;
        onChange?.(convertDateStrToDate({ dateStr: target.value, treatAsUtc: false }));
      }}
      // What is shown is what counts.
      onBlur={({ target }) => {
        // If 2024-05-10 was accepted and the field is then cleared, 2024-05-10 returns here
        // without another onChange.
        if (lastDay.current) target.value = lastDay.current;
      }}
      style={{
        ...(StyleSheet.flatten(textClassStyles(theme, TextClass.p3)) as object),
        ...box,
        color: theme.colors.primaryText,
        backgroundColor: theme.colors.inputBackground,
        colorScheme: theme.key,
      }}
    />
  );
};

/**
 * Counting the padding within the full width keeps the field from growing past its container.
 */
const box = {
  boxSizing: 'border-box',
  width: '100%',
  border: 0,
  margin: 0,
  padding: spacingScale[3],
  borderRadius: BORDER_RADIUS_DEFAULT,
} as const;
