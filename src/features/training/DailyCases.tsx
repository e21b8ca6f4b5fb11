/*
 * Provides the two parts of a daily training section: a selector that steps from weekday to
 * weekday, and the cases of the chosen day. Neither holds the day or loads anything; both work
 * from props, and the selector passes the new day to its owner. The cases go through three stages:
 * a placeholder while loading, a text when there is nothing to show, and otherwise a row of cards
 * that scrolls sideways.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { getToday } from '@/base/dates';
import { DateTime } from '@/base/dateTime';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { FeedEmptyComp } from '@/features/feeds/FeedEmptyComp';
import { FeedItemSimple } from '@/features/feeds/FeedItemSimple';
import { IconBadge, tintStyles } from '@/features/feeds/IconBadge';
import { FeedItemSimpleShimmer } from '@/features/feeds/shimmers';
import { useStanding } from '@/features/feeds/useFeed';
import type { FeedItem } from '@/models/feedItem';
import { Icon, IconType } from '@/ui/icons/Icon';
import { RowBoundary } from '@/ui/list/RowBoundary';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_LARGE, BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { stepWeekday } from './trainingDays';

/**
 * Between the cards as well as above and below them, whether they scroll or stand alone.
 */
const GAP = spacingScale[3];
/** Of several cards the next one shows at the edge. */
const SHARE_OF_WIDTH = 0.9;

/**
 * A component of its own because `useStanding` is a hook and may not be called in the loop over
 * the cases. The tint comes last in the style list, so it wins over the background of the card.
 */
const TrainingVlm = ({ vlm, width }: { vlm: FeedItem; width: number }) => {
  const styles = useStyles(getStyles);
  const { green } = useStyles(tintStyles);
  const { isDone } = useStanding(vlm);
  return (
    <FeedItemSimple
      item={vlm}
      showBodyText={false}
      showTags
      analyticsLocation="TrainingVlm"
      style={[styles.card, { width }, isDone && green]}
    >
      {isDone && <IconBadge strokeWidth={2.5} style={styles.badge} />}
    </FeedItemSimple>
  );
};

export const DaySelector = ({ day, onChange }: { day: Date; onChange(day: Date): void }) => {
  const styles = useStyles(getStyles);
  const { disabled, primaryIcon } = useTheme().colors;
  // Dates compare by their time value, so today and anything later stop the forward step. Today is
  // taken in local time, as UTC may already be a day ahead or behind. Going back has no limit
  // here.
  const isLast = getToday({ useUtc: false }) <= day;
  return (
    <View style={styles.days}>
      <CvnPressableOpacity
        aria-label={t('training_previous_day')}
        onPress={() => onChange(stepWeekday(day, -1))}
        style={styles.step}
      >
        <Icon type={IconType.CHEVRON_LEFT} />
      </CvnPressableOpacity>
      <Text type={TextClass.p3} isBold aria-live="polite">
        {DateTime.fromAny(day).toString({ format: 'MMM D, YYYY' })}
      </Text>
      <CvnPressableOpacity
        aria-label={t('training_next_day')}
        disabled={isLast}
        onPress={() => onChange(stepWeekday(day, 1))}
        style={styles.step}
      >
        <Icon type={IconType.CHEVRON_RIGHT} color={isLast ? disabled : primaryIcon} />
      </CvnPressableOpacity>
    </View>
  );
};

interface Props {
  /** Unset while they load. */
  cases?: readonly FeedItem[];
  /**
   * Matters only when there are no cases to show; cases that are present stay visible despite a
   * failure.
   */
  hasFailed: boolean;
  /** Of the page. */
  width: number;
}

/** The cases of one day, side by side. */
export const DailyCases = ({ cases, hasFailed, width }: Props) => {
  const styles = useStyles(getStyles);
  // Without the check for a failure, a request that failed and left `cases` unset would show the
  // placeholder for good.
  if (!cases && !hasFailed)
    return <FeedItemSimpleShimmer showBodyTextShimmers={false} style={[styles.card, styles.alone]} />;
  // Reached by a failure without cases and by a day whose list is empty; the text tells the two
  // apart.
  if (!cases?.length) {
    const text = t(hasFailed ? 'project_feed_default_no_items' : 'training_vlm_no_items');
    return (
      <FeedEmptyComp text={text} textStyle={styles.left} style={[styles.card, styles.alone, styles.empty]} />
    );
  }
  // With a side margin of 16, a page of 390 leaves 358: a single case fills that, while several
  // get 322.2 each, so the next one peeks in. A page width of 0 gives 0 and not a negative width.
  const cardWidth = Math.max(width - 2 * spacingScale.standard, 0) * (cases.length > 1 ? SHARE_OF_WIDTH : 1);
  // The side padding of `carousel` is the margin subtracted above, twice; the two must change
  // together.
  return (
    <ScrollView horizontal contentContainerStyle={styles.carousel}>
      {cases.map((vlm) => (
        <RowBoundary key={vlm.id} record={vlm}>
          <TrainingVlm vlm={vlm} width={cardWidth} />
        </RowBoundary>
      ))}
    </ScrollView>
  );
};

const getStyles = ({ colors }: Theme) => {
  // Shared by the day selector and the cards. In the styles below, `alone` has as margin what
  // `carousel` has as padding, so a single placeholder sits where the cards will be.
  const raised = { ...commonStyles.offsetBoxShadowFeed, backgroundColor: colors.primaryBackground };
  return StyleSheet.create({
    days: {
      ...raised,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginHorizontal: spacingScale.standard,
      borderRadius: BORDER_RADIUS_MAX,
    },
    step: { paddingVertical: GAP, paddingHorizontal: spacingScale[4] },
    carousel: { gap: GAP, paddingVertical: GAP, paddingHorizontal: spacingScale.standard },
    // One height for a card, its placeholder and a day without any, so that the packs below stay where they are.
    card: { ...raised, minHeight: 108, padding: spacingScale[4], borderRadius: BORDER_RADIUS_LARGE },
    alone: { marginVertical: GAP, marginHorizontal: spacingScale.standard },
    empty: { flexDirection: 'row' },
    left: { textAlign: 'left' },
    badge: { position: 'absolute', top: -8, right: -8 },
  });
};
