/*
 * Puts the impact balance and its charts under a heading that says only the user can see them. The
 * numbers are read from the store here and handed to the summary widget, which stands inside
 * `ImpactOrFailure`. The purchase button exists only when its feature flag is on, and it merely
 * calls `onPurchase`: the card that does the buying belongs to the parent. Nothing here asks the
 * service for data.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { PROFILE_PURCHASE } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import {
  getImpactChartDataDateRanges,
  getImpactChartDataSpentValues,
  getImpactChartDataVolumeValues,
  getImpactTotals,
} from '@/domain/economy/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { ImpactOrFailure } from '@/features/impact/ImpactOrFailure';
import { ImpactWidgetSummary } from '@/features/impact/ImpactWidgetSummary';
import { Button } from '@/ui/button/Button';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';
import { SectionTitle } from './SectionTitle';

/** The signed-in user's balance and weeks, which nobody else sees. */
export const ImpactSection = ({ onPurchase }: { onPurchase(): void }) => {
  const { gray2, primaryBackground, secondaryBackground, tertiaryGradient } = useTheme().colors;
  const { IMPACT_PURCHASE } = useFeatureFlags();

  // With the flag off this is the flag's own falsy value, and the title gets no button as its
  // action.
  const purchaseButton = IMPACT_PURCHASE && (
    <Button
      title={t('purchase').toUpperCase()}
      textClass={TextClass.p5}
      gradient={tertiaryGradient}
      innerStyle={styles.purchase}
      onPress={() => {
        // The source tells this way to the purchase apart from others that might send the same
        // event.
        onPurchase();
        track(PROFILE_PURCHASE, ANALYTICS_ACTION_EVENTS.CLICKED, { source: 'Profile' });
      }}
    />
  );

  // The `useSelector` calls among the props are hooks of this component, not of the widget: they
  // run on each render, whatever `ImpactOrFailure` decides to show. Moving this element behind a
  // condition would change the number of hooks between renders. While the totals are absent the
  // balance is undefined and not 0, so the widget can tell "not known" from "nothing left".
  return (
    <View style={[styles.section, { backgroundColor: primaryBackground }]}>
      <View style={styles.heading}>
        <SectionTitle title={t('impact')} action={purchaseButton}>
          <CvnTooltip
            body={t('impact_info_tooltip')}
            pressableCompProps={{ 'aria-label': t('about_impact'), hitSlop: EXTRA_LARGE_HIT_SLOP }}
          >
            <Icon type={IconType.INFO} iconSize={16} />
          </CvnTooltip>
        </SectionTitle>
        <Text type={TextClass.p5} style={{ color: gray2, textTransform: 'uppercase' }}>
          {t('profile_only_visible_to_you')}
        </Text>
      </View>
      <ImpactOrFailure>
        <ImpactWidgetSummary
          chartVolumeData={useSelector(getImpactChartDataVolumeValues)}
          chartSpentData={useSelector(getImpactChartDataSpentValues)}
          chartDateRanges={useSelector(getImpactChartDataDateRanges)}
          impactBalance={useSelector(getImpactTotals)?.net}
          animate
          defaultShowProgress
          enableHideProgress={false}
          progressBackgroundColor={secondaryBackground}
        />
      </ImpactOrFailure>
    </View>
  );
};

/**
 * The section pads only above and below, and the heading brings its own side padding, so the
 * summary gets the full width. The button has a fixed height of 25 and no vertical padding, which
 * keeps it small enough to sit in the title line.
 */
const styles = StyleSheet.create({
  section: { paddingVertical: spacingScale.standard, gap: spacingScale[3] },
  heading: { paddingHorizontal: spacingScale.standard },
  purchase: { height: 25, paddingVertical: 0, paddingHorizontal: spacingScale.small },
});
