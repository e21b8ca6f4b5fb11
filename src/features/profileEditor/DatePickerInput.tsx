import DateTimePicker from '@react-native-community/datetimepicker';
import { useState } from 'react';
import { useTheme } from '@/ui/theme/useTheme';

export interface DatePickerInputProps {
  /** Today, when absent. */
  startDate?: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  /** Hears of every day that is picked, as its midnight in local time or a later moment. */
  onChange?(date: Date): void;
  disabled?: boolean;
  'aria-label'?: string;
}

export const DatePickerInput = ({
  startDate,
  onChange,
  'aria-label': label,
  ...rest
}: DatePickerInputProps) => {
  const [today] = useState(() => new Date());
  return (
    <DateTimePicker
      accessibilityLabel={label}
      mode="date"
      display="spinner"
      themeVariant={useTheme().key}
      {...rest}
      value={startDate ?? today}
      onChange={({ type }, date) => {
        if (type === 'set' && date) onChange?.(date);
      }}
    />
  );
};
