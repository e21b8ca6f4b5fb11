/*
 * Draws a number as a row of windows one digit high, each over a column of digits that slides
 * until the right one shows. RollingNumber splits the value into characters and hands each to a
 * RollingDigit, which moves its own column to the new digit.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { motionDuration, NATIVE_DRIVER } from '@/ui/motion/driver';
import { Text } from '@/ui/text/Text';
import { TextClass, textClassStyles } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  value: number;
  /** Of a roll, in ms. */
  duration: number;
  textClass?: TextClass;
}

/**
 * The index of a digit must equal its value, because the column is shifted by value.
 */
const DIGITS = [...'0123456789'];

const RollingDigit = ({ value, duration, textClass }: Required<Props>) => {
  const height = 1.25 * textClassStyles(useTheme(), textClass).fontSize;
  // Starts at the first value, so a newly mounted digit stands in place without rolling.
  const [position] = useState(() => new Animated.Value(value));
  // Read through a ref, so that a new duration alone starts no roll and only applies to the next
  // one.
  const latestDuration = useSyncedRef(duration);
  useEffect(() => {
    Animated.timing(position, {
      toValue: value,
      duration: motionDuration(latestDuration.current),
      useNativeDriver: NATIVE_DRIVER,
    }).start();
  }, [value, position, latestDuration]);
  // Moves the column up by one height per digit: with a height of 20, a 7 puts it at -140.
  const translateY = position.interpolate({ inputRange: [0, 9], outputRange: [0, -9 * height] });
  return (
    <View style={[styles.window, { height }]}>
      <Animated.View style={{ transform: [{ translateY }] }}>
        {DIGITS.map((digit) => (
          <Text key={digit} type={textClass} style={{ height, lineHeight: height }}>
            {digit}
          </Text>
        ))}
      </Animated.View>
    </View>
  );
};

/** A number whose digits roll to their new places when it changes. */
export const RollingNumber = ({ value, duration, textClass = TextClass.p1 }: Props) => (
  <View role="img" aria-label={String(value)} style={styles.row}>
    {[...String(value)].map((digit, index) => (
      <RollingDigit
        // biome-ignore lint/suspicious/noArrayIndexKey: a digit is its place
        key={index}
        value={Number(digit)}
        duration={duration}
        textClass={textClass}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, window: { overflow: 'hidden' } });
