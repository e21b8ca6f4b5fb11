import { StyleSheet, View, type ViewStyle } from 'react-native';

/** Runs along the bar while nobody knows how long the work will take: the browser moves it, however busy we are. */
export const ProgressStripe = ({ color }: { color: string }) => (
  <View style={[styles.stripe, { backgroundColor: color }]} />
);

const styles = StyleSheet.create({
  stripe: {
    height: '100%',
    width: '40%',
    animationDuration: '1400ms',
    animationIterationCount: 'infinite',
    animationTimingFunction: 'cubic-bezier(0.42, 0, 0.58, 1)',
    animationKeyframes: {
      from: { transform: 'translateX(-100%)' },
      to: { transform: 'translateX(250%)' },
    },
  } as ViewStyle,
});
