import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DEFAULT_IMPACT_CHART_NUM_COLUMNS } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { formatAmount } from '@/base/text';
import type { DateRange } from '@/domain/economy/selectors';
import { useComponentWidth } from '@/ui/hooks/sizes';
import { Icon, IconType } from '@/ui/icons/Icon';
import { AnimatedImpactValue, LoadingAnimation } from '@/ui/impact/AnimatedImpactValue';
import { ImpactValue, type ImpactValueProps } from '@/ui/impact/ImpactValue';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { BarChart, ShimmerBarSet } from './BarChart';
import { barGeometry } from './chartGeometry';
import { Transactions } from './Transactions';

const IMPACT_CHANGE_ANIM_DELAY = 1000;
const CHART_HEIGHT = 50;
const POINTER_SIZE = 16;

const CYCLE = [0.333, 0.25, 0.75, 1, 0.5, 0.125, 0.875, 0.667];
const PLACEHOLDER_HEIGHTS = Array.from(
  { length: DEFAULT_IMPACT_CHART_NUM_COLUMNS },
  (_, index) => CHART_HEIGHT * (CYCLE[index % CYCLE.length] ?? 1),
);

interface ImpactWidgetSummaryProps {
  /** Gained and given together, week by week. */
  chartVolumeData?: readonly number[];
  chartSpentData?: readonly number[];
  chartDateRanges?: readonly DateRange[];
  impactBalance?: number | null;
  animate?: boolean;
  /** Whether the week's panel is open from the start. */
  defaultShowProgress?: boolean;
  enableHideProgress?: boolean;
  progressBackgroundColor?: string;
  style?: StyleProp<ViewStyle>;
  myBalanceStyle?: StyleProp<ViewStyle>;
  barChartWrapperStyle?: StyleProp<ViewStyle>;
  progressWrapperStyle?: StyleProp<ViewStyle>;
  progressInnerStyle?: StyleProp<ViewStyle>;
}

const datesOf = ({ start, end }: DateRange = {}) =>
  start && end ? [start, end].map((day) => day.toString({ format: 'MMM D' })).join(' — ') : '';

/** The balance, a bar for each week of the last year, and what happened in the chosen week. It has its own side margins. */
export const ImpactWidgetSummary = ({
  chartVolumeData: volumes = [],
  chartSpentData: given = [],
  chartDateRanges: ranges = [],
  impactBalance,
  animate = false,
  defaultShowProgress = false,
  enableHideProgress = true,
  progressBackgroundColor,
  ...look
}: ImpactWidgetSummaryProps) => {
  const { colors } = useTheme();
  const [width, onLayout] = useComponentWidth();
  const weeks = given.length > 0 && ranges.length > 0 ? volumes.length : 0;
  // A choice holds for as long as the number of weeks does.
  const [choice, setChoice] = useState({ weeks, week: weeks - 1 });
  const week = choice.weeks === weeks ? choice.week : weeks - 1;
  const [isOpen, setIsOpen] = useState(defaultShowProgress);
  // Another week's numbers are no change to count through.
  const [isSwitching, setIsSwitching] = useState(false);
  const backgroundColor = progressBackgroundColor ?? colors.primaryBackground;

  const givenIn = (index: number) => given[index] ?? 0;
  const gainedIn = (index: number) => (volumes[index] ?? 0) - givenIn(index);
  const describe = (index: number) =>
    fill(t('impact_chart_week'), {
      '%s': datesOf(ranges[index]),
      '%d': formatAmount(gainedIn(index)),
      '%n': formatAmount(givenIn(index)),
    });

  const choose = (index: number) => {
    if (isOpen && index === week) return;
    setIsSwitching(true);
    setChoice({ weeks, week: index });
    setIsOpen(true);
  };

  const drawAmount = (amount: ImpactValueProps) =>
    animate ? (
      <AnimatedImpactValue
        {...amount}
        isBold
        duration={isSwitching ? 0 : undefined}
        delayAnimation={isSwitching ? 0 : IMPACT_CHANGE_ANIM_DELAY}
        loadingAnimation={LoadingAnimation.SHIMMER}
        onComplete={() => setIsSwitching(false)}
      />
    ) : (
      <ImpactValue {...amount} isBold />
    );

  const chart = { data: volumes, data2: given, width, height: CHART_HEIGHT };
  const halves = [
    { label: t('gained'), val: gainedIn(week), textColor: colors.green },
    { label: t('given'), val: givenIn(week), textColor: colors.blue },
  ];

  return (
    <View style={look.style}>
      <View style={[styles.inset, look.myBalanceStyle]}>
        {drawAmount({
          val: impactBalance,
          textClass: TextClass.h3,
          textColor: colors.impactGradient,
          symbolColor: colors.impactGradientStart,
          limitToParentWidth: true,
        })}
      </View>
      <View style={[styles.inset, styles.chart, look.barChartWrapperStyle]}>
        <View onLayout={onLayout} style={styles.bars}>
          {width > 0 && weeks === 0 && (
            <ShimmerBarSet chartWidth={width} heightList={PLACEHOLDER_HEIGHTS} borderRadius={2} />
          )}
          {width > 0 && weeks > 0 && (
            <BarChart
              {...chart}
              color={colors.green}
              color2={colors.blue}
              isAnimated={animate}
              animationDelay={IMPACT_CHANGE_ANIM_DELAY}
              selectedIndex={week}
              describe={describe}
              onBarPress={choose}
            />
          )}
        </View>
        <View style={styles.gap}>
          {isOpen && weeks > 0 && (
            <View
              style={[
                styles.pointer,
                { backgroundColor, left: barGeometry(chart).centreOf(week) - POINTER_SIZE / 2 },
              ]}
            />
          )}
        </View>
      </View>
      {isOpen ? (
        <View style={[{ backgroundColor }, look.progressWrapperStyle]}>
          <View style={[styles.inset, styles.panel, look.progressInnerStyle]}>
            <View style={styles.header}>
              <Text type={TextClass.p3} isBold style={styles.half}>
                {`${t('impact_widget_weekly_progress')} ${datesOf(ranges[week])}`}
              </Text>
              {enableHideProgress ? (
                <Icon
                  type={IconType.CLOSE}
                  iconSize={14}
                  strokeWidth={2}
                  color={colors.blue}
                  onPress={() => setIsOpen(false)}
                />
              ) : null}
            </View>
            <View style={styles.header}>
              {halves.map(({ label, ...amount }) => (
                <View key={label} style={styles.half}>
                  <Text type={TextClass.p4}>{label}</Text>
                  {drawAmount({ ...amount, textClass: TextClass.p1 })}
                </View>
              ))}
            </View>
            {weeks > 0 && <Transactions startTime={ranges[week]?.start} endTime={ranges[week]?.end} />}
          </View>
        </View>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  inset: { paddingHorizontal: spacingScale.standard },
  chart: { marginTop: spacingScale[2] },
  bars: { flexDirection: 'row', height: CHART_HEIGHT },
  gap: { height: POINTER_SIZE },
  pointer: {
    top: POINTER_SIZE / 2,
    width: POINTER_SIZE,
    height: POINTER_SIZE,
    transform: [{ rotate: '45deg' }],
  },
  panel: { paddingVertical: spacingScale[4], gap: spacingScale[2] },
  header: { flexDirection: 'row', alignItems: 'center' },
  half: { flex: 1 },
});
