import { useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { Text } from '@/ui/text/Text';
import { TextClass, textClassStyles } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { motionDuration, NATIVE_DRIVER } from './driver';

interface Props {
  value: number;
  /** Of a roll, in ms. */
  duration: number;
  textClass?: TextClass;
  boldness?: number;
  textStyle?: StyleProp<TextStyle>;
}

const DIGITS = [...'0123456789'];

const RollingDigit = ({ value, duration, textClass = TextClass.p1, boldness, textStyle }: Props) => {
  const height = 1.25 * textClassStyles(useTheme(), textClass).fontSize;
  const [position] = useState(() => new Animated.Value(value));
  const latestDuration = useSyncedRef(duration);
  useEffect(() => {
    Animated.timing(position, {
      toValue: value,
      duration: motionDuration(latestDuration.current),
      easing: Easing.linear,
      useNativeDriver: NATIVE_DRIVER,
    }).start();
  }, [value, position, latestDuration]);
  const translateY = position.interpolate({ inputRange: [0, 9], outputRange: [0, -9 * height] });
  return (
    <View style={[styles.window, { height }]}>
      <Animated.View style={{ transform: [{ translateY }] }}>
        {DIGITS.map((digit) => (
          <Text
            key={digit}
            type={textClass}
            boldness={boldness}
            style={[{ height, lineHeight: height }, textStyle]}
          >
            {digit}
          </Text>
        ))}
      </Animated.View>
    </View>
  );
};

/** A number whose digits roll to their new places when it changes. */
export const RollingNumber = ({ value, ...rest }: Props) => (
  <View role="img" aria-label={String(value)} style={styles.row}>
    {[...String(value)].map((digit, index) => (
      <RollingDigit
        // biome-ignore lint/suspicious/noArrayIndexKey: a digit is its place
        key={index}
        value={Number(digit)}
        {...rest}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, window: { overflow: 'hidden' } });
