/*
 * Draws one pack as a pressable row, and a shimmer row of similar shape for the time before packs
 * are there. The row turns the pack's numbers into short texts, shows the user's progress as a bar
 * and as words, and opens the pack when pressed. Both rows take their frame from the same styles,
 * so the list changes little when the real packs replace the placeholders.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { TRAINING_PACK } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { AgentImageList } from '@/features/agents/AgentImageList';
import { formatCount } from '@/features/feeds/entryRules';
import { feedCardStyles } from '@/features/feeds/FeedView';
import { RoundBar } from '@/features/feeds/shimmers';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { isrlUtils } from '@/models/isrl';
import { Pack } from '@/models/pack';
import { PressableRow } from '@/ui/list/PressableRow';
import { ProgressBar } from '@/ui/progress/ProgressBar';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_LARGE } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { PackShieldImage } from './PackShieldImage';
import { openPack } from './packRoute';
import { progressText, solversText } from './packTexts';

/**
 * Also sets the size of the shimmer's picture, at full height and 0.85 of the width: 45.9 by 54.
 * The two stay in step if this number changes.
 */
export const PACK_SHIELD_SIZE = 54;

/** A pack in the list of packs, with how far the user has come in it. */
export const TrainingPack = memo(({ pack }: { pack: Pack }) => {
  // The row is memoized on the pack object. A new object redraws it, but a pack changed in place
  // would not, whatever its numbers say. Hooks such as the theme and the flags still cause a
  // render of their own.
  const styles = useStyles(getStyles);
  const { CME } = useFeatureFlags();
  const cases = `${formatCount(pack.numItems)} ${t('cases').toUpperCase()}`;
  // Built whether or not the flag is on, but joined to the case count only with it. Unlike the
  // pack header, the row has no check for zero, so a pack without credits still gets this part.
  const credits = `${formatCount(pack.numCmeCredits)} ${t('cme')} ${t('credits').toUpperCase()}`;

  // Passes the isrl itself to openPack, which makes its own string of it; the tracking event needs
  // the string form and converts it separately.
  const open = () => {
    openPack(pack.isrl);
    track(TRAINING_PACK, ANALYTICS_ACTION_EVENTS.CLICKED, { packIsrlStr: isrlUtils.toString(pack.isrl) });
  };

  return (
    <PressableRow label={pack.title ?? t('pack')} testID="TrainingPack" onPress={open} style={styles.row}>
      <PackShieldImage pack={pack} size={PACK_SHIELD_SIZE} />
      <View style={styles.column}>
        <Text type={TextClass.p3} isBold>
          {pack.title}
        </Text>
        {pack.desc ? (
          <Text type={TextClass.p4} numberOfLines={2} enableParsingData>
            {pack.desc}
          </Text>
        ) : null}
        <Text type={TextClass.p5} isBold style={styles.details}>
          {CME ? `${cases}  |  ${credits}` : cases}
        </Text>
        <View style={styles.line}>
          <AgentImageList agents={pack.recentSolvers} agentsLength={pack.numSolvers} />
          <ProgressBar progress={Pack.getAgentPackProgress({ pack })} style={styles.progress} />
        </View>
        <View style={styles.line}>
          <Text type={TextClass.p5} boldness={TEXT_BOLDNESS.MEDIUM}>
            {solversText(pack)}
          </Text>
          <Text type={TextClass.p5} boldness={TEXT_BOLDNESS.MEDIUM}>
            {progressText(pack)}
          </Text>
        </View>
      </View>
    </PressableRow>
  );
});

/**
 * Reuses the real row's frame and column, so padding, gaps and card look follow any change made
 * there. Just the contents are replaced: a picture block, a title bar at 40% of the width and two
 * further bars.
 */
export const TrainingPackShimmer = () => {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      <ShimmerBar style={styles.picture} />
      <View style={[styles.column, styles.bars]}>
        <View style={styles.titleBar}>
          <RoundBar height={24} width="40%" />
        </View>
        <RoundBar height={16} />
        <RoundBar height={16} />
      </View>
    </View>
  );
};

/**
 * Takes the whole theme and not just its colors, because the feed's card style is built from it.
 * That style is spread first, so the direction, gap and paddings given after it win over its own.
 * In the progress line, flex 1 with an automatic width lets the bar take what the solvers'
 * pictures leave free.
 */
const getStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      ...feedCardStyles(theme).card,
      flexDirection: 'row',
      gap: spacingScale[3],
      paddingHorizontal: spacingScale.standard,
      paddingVertical: spacingScale[4],
    },
    column: { flex: 1, gap: spacingScale[1] },
    details: { color: theme.colors.gray2, letterSpacing: 0.5 },
    line: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: spacingScale[2],
    },
    progress: { flex: 1, width: 'auto' },
    picture: { width: 0.85 * PACK_SHIELD_SIZE, height: PACK_SHIELD_SIZE, borderRadius: BORDER_RADIUS_LARGE },
    // About as high as a pack with two lines of description.
    bars: { gap: spacingScale[2], minHeight: 120 },
    titleBar: { marginBottom: spacingScale[2] },
  });
