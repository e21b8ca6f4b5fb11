/*
 * Draws one inbox entry as a pressable row inside a swipeable one, and its shimmering counterpart.
 * In the normal mode a press opens the entry, a long press starts choosing, and a swipe or its
 * buttons mark, archive or delete it. While rows are being chosen swiping is disabled, and both
 * kinds of press tick the row. The changes themselves are made by the functions of entryChanges,
 * which get the entry, its feed and a way to close the row in one object.
 */
import { memo, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { INBOX_ITEM } from '@/base/analyticsEvents';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { followInstruction, shareHashOf } from '@/features/feeds/openEntry';
import { RoundBar } from '@/features/feeds/shimmers';
import { useIsBeside } from '@/features/feeds/useFeed';
import type { FeedFilters } from '@/models/feedFilters';
import type { FeedItem } from '@/models/feedItem';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { IconType } from '@/ui/icons/Icon';
import { PressableRow } from '@/ui/list/PressableRow';
import { type SwipeAction, SwipeRow, type SwipeRowHandle } from '@/ui/list/SwipeRow';
import type { SwipeSide } from '@/ui/list/useSwipe';
import { TestId } from '@/ui/testId';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { CvnCheckBox } from '@/ui/widgets/CvnCheckBox';
import { askToDelete, type ListedEntry, toggleArchived, toggleRead } from './entryChanges';
import { INBOX_ROW_HEIGHT, InboxItemContent, ROW_INSET } from './InboxItemContent';
import { AGENT_IMAGE_SIZE } from './inboxPeople';

interface Props extends Pick<ListedEntry, 'feedName' | 'showToast' | 'getToastLift'> {
  feedItem: FeedItem;
  feedFilters?: FeedFilters;
  /** Given while rows are chosen: the row then neither swipes nor opens, and a press ticks it. */
  isTicked?: boolean;
  /**
   * While choosing, this gets long presses as well as short ones.
   */
  onTick?(feedItem: FeedItem): void;
  onLongPress?(feedItem: FeedItem): void;
  /**
   * Gets the handle of this row, which the list keeps in order to close the row later.
   */
  onSwipeStart?(row: SwipeRowHandle | null): void;
  shouldVerticallyCenterLeftPhotoOverride?: boolean;
  analyticsLocation?: string;
  style?: StyleProp<ViewStyle>;
}

/** One entry of the inbox. Swiping marks, archives and deletes it. */
export const InboxItem = memo((props: Props) => {
  const {
    feedName,
    feedItem: entry,
    isTicked,
    showToast,
    getToastLift,
    analyticsLocation: source = 'InboxItem_Generic',
  } = props;
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const row = useRef<SwipeRowHandle>(null);
  // Tests for undefined and not for truth, as an unticked row in the choosing mode has false.
  const isChoosing = isTicked !== undefined;
  // Turns the trailing action round: in a feed filtered to archived entries it unarchives.
  const isInArchivedFeed = Boolean(props.feedFilters?.archived);
  const label = entry.titleText || t('untitled');

  // Reads the ref at the time of the call, so it does nothing once the row is gone.
  const closeRow = useStableCallback(() => row.current?.cancel());
  // Made anew on each render, so a change starts from the entry as it was last drawn.
  const listed = { feedName, entry, isInArchivedFeed, source, closeRow, showToast, getToastLift };
  // The leading side changes read or unread, the trailing side the archive. A full swipe comes
  // here directly, so it can never delete, although the delete button is on the trailing side too.
  const act = (side: SwipeSide) => (side === 'leading' ? toggleRead(listed) : toggleArchived(listed));
  // For the buttons, where no finger has moved the row across. The slide is started first and the
  // change waits for a later turn of the event loop; made at once, the change could redraw or
  // remove the row before the slide had begun.
  const slideAndAct = useStableCallback((side: SwipeSide) => {
    row.current?.complete(side);
    setTimeout(() => act(side));
  });

  const open = () => {
    followInstruction(entry, { enterMethod: ITEM_ENTER_METHOD.INBOX, hash: shareHashOf(entry) });
    track(INBOX_ITEM, ANALYTICS_ACTION_EVENTS.CLICKED, { source, inboxItemId: entry.id });
  };
  // Used by the long press and by the select entry of the menu, so both are tracked as a long
  // press.
  const startChoosing = () => {
    props.onLongPress?.(entry);
    track(INBOX_ITEM, ANALYTICS_ACTION_EVENTS.LONG_PRESSED, { source, inboxItemId: entry.id });
  };

  // Label and icon name what a press will do, not the present state: an unread entry offers
  // "read".
  const mark: SwipeAction = {
    label: t(entry.isUnread ? 'read' : 'unread'),
    icon: entry.isUnread ? IconType.INBOX_READ : IconType.INBOX_UNREAD,
    color: colors.blue,
    pressedColor: colors.blueDarker,
    onPress: () => slideAndAct('leading'),
  };
  // Does not slide the row away like the other two, since the user is asked first. `listed`
  // carries `closeRow`, so the row can be closed from there.
  const remove: SwipeAction = {
    label: t('delete'),
    icon: IconType.TRASH,
    color: colors.red,
    pressedColor: colors.redDarker,
    isDestructive: true,
    testID: TestId.DELETE,
    onPress: () => askToDelete(listed),
  };
  // The press handler is the same in both cases, because `toggleArchived` learns the direction
  // from `isInArchivedFeed`.
  const archive: SwipeAction = {
    ...(isInArchivedFeed
      ? { label: t('unarchive'), icon: IconType.INBOX, color: colors.purple, testID: TestId.UNARCHIVE }
      : { label: t('archive'), icon: IconType.ARCHIVE, color: colors.green2, testID: TestId.ARCHIVE }),
    onPress: () => slideAndAct('trailing'),
  };

  return (
    <SwipeRow
      ref={row}
      style={styles.frame}
      label={label}
      leading={[mark]}
      trailing={[remove, archive]}
      menuExtras={props.onLongPress && [{ label: t('row_select'), onPress: startChoosing }]}
      disabled={isChoosing}
      onSwipeStart={() => props.onSwipeStart?.(row.current)}
      onFullSwipe={act}
    >
      <PressableRow
        label={label}
        testID={TestId.INBOX_ITEM}
        isTicked={isTicked}
        isCurrent={useIsBeside(entry)}
        onPress={isChoosing ? () => props.onTick?.(entry) : open}
        // Without one, the end of the long press that began the choosing would count as a press.
        onLongPress={isChoosing ? () => props.onTick?.(entry) : startChoosing}
        style={[styles.row, props.style]}
      >
        {isChoosing && <CvnCheckBox isOn={isTicked} style={styles.box} />}
        <InboxItemContent entry={entry} centresPhotos={props.shouldVerticallyCenterLeftPhotoOverride} />
      </PressableRow>
    </SwipeRow>
  );
});

/**
 * Uses the same frame and row styles as a real entry, and a circle of the photo's size, so the
 * list keeps its row height while loading. The caller's style applies to the inner row and not to
 * the frame with the divider.
 */
export const InboxItemShimmer = ({ style, ...rest }: ViewProps) => {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.frame}>
      <View {...rest} style={[styles.row, style]}>
        <RoundBar height={AGENT_IMAGE_SIZE} width={AGENT_IMAGE_SIZE} />
        <View style={styles.bars}>
          <RoundBar height={12} />
          <RoundBar height={12} />
          <RoundBar height={12} />
        </View>
      </View>
    </View>
  );
};

/**
 * The height is a minimum, so a row with tags or larger text may grow. The box centres itself, as
 * the row does not centre its children.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    frame: {
      borderBottomWidth: 1,
      borderBottomColor: colors.divider,
      backgroundColor: colors.primaryBackground,
    },
    row: {
      ...ROW_INSET,
      flexDirection: 'row',
      minHeight: INBOX_ROW_HEIGHT,
      backgroundColor: colors.primaryBackground,
    },
    box: { alignSelf: 'center' },
    bars: { flex: 1, gap: spacingScale[2] },
  });
