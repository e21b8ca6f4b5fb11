/*
 * Draws two section headings that share one style sheet: a large icon, then a bold title beside
 * it. The daily heading adds an info button, which opens an explaining page and records the press
 * along with the source it was given. The packs heading adds a raised beta mark and a line of
 * description.
 */
import { StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { TRAINING_VLM_INFO } from '@/base/analyticsEvents';
import { rootUrl } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { openPageBeside } from '@/navigation/openPage';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/**
 * Both headings use the same edge, so their texts start at the same distance from the side.
 */
const ICON_EDGE = 50;

export const DailyHeading = ({ source }: { source: string }) => {
  const explain = () => {
    // The result is dropped, so the tracking below does not wait for the page to open.
    void openPageBeside({ title: t('training_vlm_title'), url: `${rootUrl}/vlm` });
    track(TRAINING_VLM_INFO, ANALYTICS_ACTION_EVENTS.CLICKED, { source });
  };
  return (
    <View style={styles.heading}>
      <Icon type={IconType.VLM_WITH_SECONDARY_GRADIENT} iconSize={ICON_EDGE} strokeWidth={1.7} />
      <View style={[styles.texts, styles.line]}>
        <Text type={TextClass.h6} isBold role="heading" aria-level={2} style={styles.title}>
          {t('training_vlm_title')}
        </Text>
        <CvnPressableOpacity
          aria-label={`${t('about')}: ${t('training_vlm_title')}`}
          hitSlop={DEFAULT_HIT_SLOP}
          onPress={explain}
        >
          <Icon type={IconType.INFO} iconSize={14} />
        </CvnPressableOpacity>
      </View>
    </View>
  );
};

/**
 * The theme hook is called inside the markup, so that element has to be drawn on every render:
 * putting it behind a condition would break the rules of hooks.
 */
export const PacksHeading = () => (
  <View style={[styles.heading, styles.packs]}>
    <Icon type={IconType.PUZZLE_WITH_SECONDARY_GRADIENT} iconSize={ICON_EDGE} strokeWidth={1.5} />
    <View style={styles.texts}>
      <View style={styles.line}>
        <Text type={TextClass.h6} isBold role="heading" aria-level={2}>
          {t('training_packs_title')}
        </Text>
        <Text
          type={TextClass.h6}
          isBold
          superscript
          style={[styles.raised, { color: useTheme().colors.blue }]}
        >
          {t('beta').toUpperCase()}
        </Text>
      </View>
      <Text type={TextClass.p3}>{t('training_packs_desc')}</Text>
    </View>
  </View>
);

/**
 * The texts take the width that the icon leaves. A long title may shrink and wrap, so that it does
 * not push the info button out of the line, and the beta mark goes to the top of a line whose
 * other parts are centred.
 */
const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[3],
    marginHorizontal: spacingScale.standard,
    marginBottom: spacingScale[4],
  },
  packs: { marginTop: spacingScale[5] },
  texts: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1 },
  raised: { alignSelf: 'flex-start' },
});
