/*
 * Heads the case list with two tallies from the summary, the credits still to redeem and those
 * redeemed this year, and ends with the title of the list itself. It fetches nothing and has no
 * branch for a missing summary, so the caller has to wait for one, as CmeOverview does with its
 * early return.
 */
import { StyleSheet, View } from 'react-native';
import { DEFAULT_SCREEN_PADDING_VERTICAL } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { formatCount } from '@/features/feeds/entryRules';
import type { CmeSummary } from '@/models/cme';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';

/**
 * The count shown as unredeemed is summary.eligible. Nested texts continue their parent's line, so
 * the spaces between numbers and words are written into the strings.
 */
export const CmeTallies = ({ summary }: { summary: CmeSummary }) => {
  // Built while rendering, since the colour depends on the theme and the styles below are created
  // once, when the module loads.
  const orange = { color: useTheme().colors.orange };
  return (
    <View style={styles.header}>
      <View style={styles.title}>
        <Text type={TextClass.h5} isBold role="heading" aria-level={2}>
          {t('cme_cme_credits')}
        </Text>
        <CvnTooltip
          body={t('cme_summary_tooltip')}
          pressableCompProps={{ 'aria-label': `${t('about')}: ${t('cme')}`, hitSlop: LARGE_HIT_SLOP }}
        >
          <Icon type={IconType.INFO} iconSize={14} />
        </CvnTooltip>
      </View>
      <Text type={TextClass.p2} isBold style={orange}>
        {`${formatCount(summary.eligible)} ${t('credits')} `}
        <Text type={TextClass.p3} isBold style={orange}>
          {t('unredeemed').toLowerCase()}
        </Text>
      </Text>
      <Text type={TextClass.p4}>
        <Text type={TextClass.p4} isBold>
          {formatCount(summary.redeemed)}
        </Text>
        {` ${t('credits')} ${t('cme_redeemed_this_year').toLowerCase()}`}
      </Text>
      <Text type={TextClass.p2} isBold role="heading" aria-level={3} style={styles.listTitle}>
        {t('cme_my_solved_cases_with_cme')}
      </Text>
    </View>
  );
};

const styles = StyleSheet.create({
  header: {
    gap: spacingScale[1],
    paddingHorizontal: spacingScale.standard,
    paddingTop: DEFAULT_SCREEN_PADDING_VERTICAL,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2], marginBottom: spacingScale[2] },
  listTitle: { marginTop: spacingScale.standard, marginBottom: spacingScale[2] },
});
