/*
 * Feeds two chart components with fixed sample numbers: a single animated bar, and a summary whose
 * date ranges are worked out from the clock.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateTime } from '@/base/dateTime';
import { spacingScale } from '@/base/spacing';
import { ImpactWidgetSummary } from '@/features/impact/ImpactWidgetSummary';
import { Rectangle } from '@/features/impact/Rectangle';
import { useTheme } from '@/ui/theme/useTheme';

export const RectangleDemo = () => (
  <View style={styles.bar}>
    <Rectangle
      height={60}
      width={20}
      color={useTheme().colors.primaryGradient}
      isAnimated
      animationDelay={1}
    />
  </View>
);

/**
 * Gives midnight in local time. Date carries days below 1 into the month before, so 4 days before
 * 2 March is 26 February, or the 27th in a leap year. Counting in calendar days also holds when
 * the clocks change.
 */
const startOfDay = (daysAgo: number) => {
  const now = new Date();
  return new Date(now.getFullYear(), now.getMonth(), now.getDate() - daysAgo).getTime();
};

/** Three whole days, and then from yesterday until now. */
const lastDays = () =>
  [4, 3, 2, 1].map((daysAgo) => ({
    start: new DateTime(startOfDay(daysAgo)),
    end: new DateTime(daysAgo === 1 ? Date.now() : startOfDay(daysAgo - 1) - 1),
  }));

export const ImpactWidgetDemo = () => {
  // Computed for the first render only, so redraws keep the same ranges. There are four, one for
  // each entry of the data.
  const [ranges] = useState(lastDays);
  return (
    <View style={styles.widget}>
      <ImpactWidgetSummary
        chartVolumeData={[10, 20, 30, 40]}
        chartSpentData={[5, 10, 15, 20]}
        chartDateRanges={ranges}
        impactBalance={40}
        animate
      />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { width: 100, height: 200, alignItems: 'center' },
  widget: { width: 300, height: 200, marginBottom: spacingScale[2] },
});
