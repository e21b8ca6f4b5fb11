/*
 * Lets a day be picked with the platform's own date picker. One set of picker props serves both
 * ways of showing it. Elsewhere than on Android the picker is drawn in place; on Android a
 * pressable field shows the day and opens a dialog, which is dismissed if the screen goes out of
 * sight.
 */
import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useState } from 'react';
import { Platform, StyleSheet } from 'react-native';
import { DateTime } from '@/base/dateTime';
import { spacingScale } from '@/base/spacing';
import { onceOutOfSight } from '@/navigation/sight';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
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
  disabled,
  'aria-label': label,
  ...limits
}: DatePickerInputProps) => {
  const { colors, key } = useTheme();
  // Kept in state so that the fallback is the same Date on every render; a fresh one each time
  // would give the picker a new value whenever the parent renders.
  const [today] = useState(() => new DateTime().toDate());
  const picker = {
    ...limits,
    mode: 'date',
    display: 'spinner',
    value: startDate ?? today,
    // The picker also calls this when it is dismissed, with another type than 'set'. The owner's
    // date is left alone then.
    onChange: ({ type }: { type: string }, date?: Date) => {
      if (type === 'set' && date) onChange?.(date);
    },
  } as const;
  if (Platform.OS !== 'android') {
    return <DateTimePicker accessibilityLabel={label} themeVariant={key} disabled={disabled} {...picker} />;
  }
  // Android has only a dialog, which would open anew for every day that is picked in it.
  const day = picker.value.toLocaleDateString();
  const open = () => {
    // The dialog is opened by a call and isn't part of what this component renders, so unmounting
    // alone wouldn't remove it.
    const stopWatching = onceOutOfSight(() => void DateTimePickerAndroid.dismiss('date'));
    DateTimePickerAndroid.open({
      ...picker,
      // Has to stand after the spread, whose onChange it replaces and then calls.
      onChange: (event, date) => {
        // Any answer, a dismissal too, means that the dialog is done, so there is nothing left to
        // watch for.
        stopWatching();
        picker.onChange(event, date);
      },
    });
  };
  return (
    <CvnPressableOpacity
      aria-label={label && `${label}, ${day}`}
      disabled={disabled}
      onPress={open}
      style={[styles.field, { backgroundColor: colors.inputBackground }]}
    >
      <Text type={TextClass.p3}>{day}</Text>
    </CvnPressableOpacity>
  );
};

const styles = StyleSheet.create({
  field: { padding: spacingScale[3], borderRadius: BORDER_RADIUS_DEFAULT },
});
