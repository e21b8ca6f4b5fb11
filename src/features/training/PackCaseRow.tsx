/*
 * Draws one case of a pack as a row: a piece of the path on the left and the card on the right.
 * The path has a line above the mark, styled by the previous case, and one below it, styled by
 * this case. The lower line of one row therefore matches the upper line of the next, and the rows
 * join into one path, provided that `previous` really is the row before.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { INSIGHT_STATUS_ENUM, ITEM_ENTER_METHOD } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { FeedItemSimple } from '@/features/feeds/FeedItemSimple';
import { IconBadge, tintStyles } from '@/features/feeds/IconBadge';
import { FeedItemSimpleShimmer, RoundBar } from '@/features/feeds/shimmers';
import { useStanding } from '@/features/feeds/useFeed';
import type { FeedItem } from '@/models/feedItem';
import type { ISRL } from '@/models/isrl';
import { IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_LARGE } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { fontSizeFor } from '@/ui/widgets/ImageWithAltText';

/**
 * Width of the path column, the numbered circle and its placeholder, so that they line up.
 */
const CIRCLE = 24;

/** The path that leads on from a case: dashed until that case is done. */
const PathLine = ({ from }: { from?: FeedItem }) => {
  const styles = useStyles(getStyles);
  // Hooks must run on every render, so a missing case is replaced by an empty object. The line is
  // then made invisible but keeps its space, which holds the first mark in the same position as
  // the others.
  const { isMine, isDone } = useStanding(from ?? {});
  return <View style={[styles.line, isDone && styles.solid, isMine && styles.own, !from && styles.unseen]} />;
};

/**
 * Asks for the user's own case first, so one that is both own and solved shows the note. The
 * number appears only when neither holds.
 */
const Mark = ({ entry, position }: { entry: FeedItem; position: number }) => {
  const styles = useStyles(getStyles);
  const { isMine, isSolved } = useStanding(entry);
  if (isMine) return <IconBadge type={IconType.NOTE} color="orange" iconSize={12} />;
  if (isSolved) return <IconBadge iconSize={14.4} strokeWidth={2.5} />;
  return (
    <View style={styles.circle}>
      <Text isBold style={[styles.number, { fontSize: fontSizeFor(`${position}`, CIRCLE) }]}>
        {position}
      </Text>
    </View>
  );
};

interface Props {
  entry: FeedItem;
  /**
   * Left out for the first case, which hides the line above its mark.
   */
  previous?: FeedItem;
  /**
   * Counts from 0; the mark shows it plus one, so index 0 reads "1".
   */
  index: number;
  packIsrl?: ISRL | null;
}

/** One station on the path through a pack. */
export const PackCaseRow = memo(({ entry, previous, index, packIsrl }: Props) => {
  // `memo` compares props by reference, so a row is spared a render by its parent only if the
  // parent passes the same `entry` and `previous` objects again.
  const styles = useStyles(getStyles);
  const { green, orange } = useStyles(tintStyles);
  const { isMine, isDone } = useStanding(entry);
  // Orange follows green in the card's style list, so an own case that is also done ends up orange
  // wherever both set the same property.
  return (
    <View style={styles.row}>
      <View style={styles.path}>
        <PathLine from={previous} />
        <Mark entry={entry} position={index + 1} />
        <PathLine from={entry} />
      </View>
      <FeedItemSimple
        item={entry}
        itemEnterMethod={ITEM_ENTER_METHOD.PACK}
        itemEnterPackIsrl={packIsrl}
        analyticsLocation="Pack"
        customTopRightComponent={
          entry.insightStatus === INSIGHT_STATUS_ENUM.IN_PROGRESS && (
            <Text type={TextClass.p5} style={styles.begun}>
              {t('in_progress')}
            </Text>
          )
        }
        style={[styles.card, isDone && green, isMine && orange]}
      />
    </View>
  );
});

/**
 * Uses the row, path and card styles of the real row, so that little moves when the cases arrive.
 * It has no lines, as there is no case yet to style them by.
 */
export const PackCaseShimmer = () => {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      <View style={styles.path}>
        <RoundBar height={CIRCLE} width={CIRCLE} />
      </View>
      <FeedItemSimpleShimmer showTagShimmers={false} style={styles.card} />
    </View>
  );
};

/**
 * The space between cards is a margin on the card and not on the row. A card of the least height
 * thus makes a row of 102 + 2 * 6 = 114 points, and the path column stretches over all of it. With
 * a margin on the row instead, the lines of neighbouring rows would no longer meet. Both lines
 * have `flex: 1` and share the height that the mark leaves.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: spacingScale[3], paddingHorizontal: spacingScale.standard },
    path: { ...commonStyles.containerNoFlex, width: CIRCLE },
    line: { flex: 1, borderLeftWidth: 1, borderStyle: 'dashed', borderColor: colors.green },
    solid: { borderStyle: 'solid' },
    own: { borderColor: colors.orange },
    unseen: { opacity: 0 },
    circle: {
      ...commonStyles.containerNoFlex,
      width: CIRCLE,
      height: CIRCLE,
      borderRadius: CIRCLE / 2,
      borderWidth: 1,
      borderColor: colors.green,
      backgroundColor: colors.primaryBackground,
    },
    number: { color: colors.green },
    card: {
      ...commonStyles.offsetBoxShadowFeed,
      flex: 1,
      minHeight: 102,
      marginVertical: 6,
      padding: spacingScale[3],
      borderRadius: BORDER_RADIUS_LARGE,
      backgroundColor: colors.primaryBackground,
    },
    begun: { color: colors.blue },
  });
