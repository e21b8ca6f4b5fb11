import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { ImpactData } from '@/models/economy';
import { useComponentWidth } from '@/ui/hooks/sizes';
import { AnimatedImpactValue, LoadingAnimation } from '@/ui/impact/AnimatedImpactValue';
import type { ImpactValueProps } from '@/ui/impact/ImpactValue';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import { LabelledRow } from '@/ui/widgets/LabelledRow';
import { CumulativeChart } from './CumulativeChart';
import { cumulativeLayers } from './chartGeometry';

interface Props {
  impactTotals?: ImpactData;
  impactChartCumulativeEarnedData?: readonly number[];
  impactChartCumulativeSpentData?: readonly number[];
  chartHeight?: number;
}

const totalOf = (what: StringKey) => `${t(what)} ${t('total').toLowerCase()}:`;

const Total = ({ label, ...amount }: { label: string } & ImpactValueProps) => (
  <LabelledRow label={label} isBold={amount.isBold}>
    <AnimatedImpactValue {...amount} loadingAnimation={LoadingAnimation.SHIMMER} />
  </LabelledRow>
);

/** How the user's Impact has grown in the last year, and where it stands. */
export const ImpactWidgetCumulative = ({
  impactTotals,
  impactChartCumulativeEarnedData: earned,
  impactChartCumulativeSpentData: spent,
  chartHeight = 130,
}: Props) => {
  const { divider, impactGradient, impactGradientStart } = useTheme().colors;
  const isCombined = useFeatureFlags().PROFILE_SHOW_COMBINED_IMPACT;
  const [width, onLayout] = useComponentWidth();
  const chart =
    width > 0 && earned?.length && spent?.length && impactTotals
      ? cumulativeLayers({ earned, spent, sum: impactTotals.sum ?? 0 }, isCombined)
      : undefined;
  const totals = chart && impactTotals;
  const rule = <Divider type={DividerType.Horizontal} color={divider} />;

  return (
    <View onLayout={onLayout} style={styles.widget}>
      <View style={[styles.chart, { height: chartHeight }]}>
        {chart ? (
          <CumulativeChart {...chart} width={width} height={chartHeight} />
        ) : (
          <ShimmerBar style={styles.waiting} />
        )}
      </View>
      {isCombined ? (
        <>
          <Total label={totalOf('combined')} val={totals?.sum} isBold />
          {rule}
        </>
      ) : null}
      <Total label={totalOf('gained')} val={totals?.earned} />
      <Total label={totalOf('given')} val={totals?.spent} />
      {rule}
      <Total
        label={`${t('net_balance')}:`}
        val={totals?.net}
        isBold={!isCombined}
        textColor={impactGradient}
        symbolColor={impactGradientStart}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  widget: { gap: spacingScale[1] },
  chart: { marginBottom: spacingScale[2] },
  waiting: { flex: 1, marginBottom: 5, borderRadius: BORDER_RADIUS_DEFAULT },
});
