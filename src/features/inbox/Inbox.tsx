/*
 * Shows the inbox feed as a scrolling list of swipeable rows, with a mode for choosing several of
 * them. The store names the current feed and its filters, and that name decides which rows are
 * paged in and refreshed. A long press starts choosing: a card opens, presses then tick rows, and
 * the card's action marks the ticked ones as read. Choosing ends on cancel, on leaving the screen
 * or when the feed name changes. Apart from that, one ref remembers the row that is swiped open,
 * so that opening another or scrolling closes it.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { DEFAULT_SCREEN_PADDING_VERTICAL } from '@/base/constants';
import { t } from '@/base/strings';
import { InteractionEnum, inboxActions } from '@/domain/inbox/actions';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { useToggleCardViewOnScroll } from '@/features/chrome/useToggleCardViewOnScroll';
import { FeedEmptyComp } from '@/features/feeds/FeedEmptyComp';
import { FeedView, type FeedViewProps } from '@/features/feeds/FeedView';
import { LIST_CARD_OPTIONS, SelectionCard } from '@/features/feeds/SelectionCard';
import { trackLoadMore, usePagedFeed } from '@/features/feeds/useFeed';
import { useSelection } from '@/features/feeds/useSelection';
import { useFoldedTips } from '@/features/feeds/useTabPage';
import { FeedUpdateMode } from '@/models/feed';
import { FeedFilters } from '@/models/feedFilters';
import type { FeedItem } from '@/models/feedItem';
import { getFullWindowHeight } from '@/ui/dimensions';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { IconType } from '@/ui/icons/Icon';
import type { SwipeRowHandle } from '@/ui/list/SwipeRow';
import { coveredAtBottom } from '@/ui/motion/webStyles';
import { showFailure } from '@/ui/overlay/failures';
import { Prompt, PromptRouter } from '@/ui/prompt/PromptRouter';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { TestId } from '@/ui/testId';
import { InboxItem, InboxItemShimmer } from './InboxItem';
import { INBOX_ROW_HEIGHT } from './InboxItemContent';
import { useInboxData } from './useInboxData';
import { useInboxToasts } from './useInboxToasts';

const InboxPrompt = { UNREAD: 'UNREAD' } as const;

const renderShimmer = () => <InboxItemShimmer />;

/** In points: what lies above and below the rows at the start, at least. */
const BARS = 190;

/** The first drawing has those in view. The list adds the next ones by itself, ahead of any scrolling. */
const countFirstRows = () => Math.max(4, Math.ceil((getFullWindowHeight() - BARS) / INBOX_ROW_HEIGHT));

/** Choosing several rows of one list: from a long press until it is cancelled, or the list is left. */
const useChoosing = (feedName: string) => {
  // The same handle goes to the scroll hook below and, through the return value, to the
  // PromptRouter that draws the card. It is null until that is mounted.
  const router = useRef<PromptRouterHandle>(null);
  const selection = useSelection();
  const [isChoosing, setIsChoosing] = useState(false);
  const { onScroll, setIsToggled } = useToggleCardViewOnScroll({ cardViewRef: router });

  // The row that was pressed is the first one ticked, so choosing begins with one entry and not
  // with none.
  const start = useStableCallback((entry: FeedItem) => {
    setIsChoosing(true);
    setIsToggled(true);
    selection.selectAll([entry]);
    router.current?.switchTo({ prompt: InboxPrompt.UNREAD });
  });
  // Runs from the cancel button and from both cleanups below, often when nothing is being chosen.
  // The check at the start keeps those calls from sending the router back from a prompt that was
  // never opened.
  const stop = useStableCallback(() => {
    if (!isChoosing) return;
    router.current?.switchToPrev();
    setIsChoosing(false);
    selection.clear();
  });
  // Nothing happens on focus; `stop` is returned as the cleanup and runs when the screen loses
  // focus. The callback has to keep its identity, as a new one on each render would run the
  // cleanup each time and end the choosing at once.
  useFocusEffect(useStableCallback(() => stop));
  // biome-ignore lint/correctness/useExhaustiveDependencies: other filters show another list
  useEffect(() => stop, [feedName, stop]);
  useFoldedTips(isChoosing);
  return { router, selection, isChoosing, start, stop, moveCard: onScroll };
};

/** Of all rows one at most is swiped open. */
const useOpenRow = () => {
  const openRow = useRef<SwipeRowHandle | null>(null);
  // Given a row, it closes the one that was open before; given the same row again, it leaves it
  // alone; given null, it closes whatever is open and remembers nothing.
  return useStableCallback((row: SwipeRowHandle | null) => {
    if (openRow.current !== row) openRow.current?.cancel();
    openRow.current = row;
  });
};

interface Props extends Pick<FeedViewProps, 'ref' | 'headerComp' | 'onScroll' | 'analyticsLocation'> {
  inboxItemAnalyticsLocation?: string;
}

/** The user's own cases and discussions. */
export const Inbox = ({
  onScroll,
  analyticsLocation = 'Inbox_Generic',
  inboxItemAnalyticsLocation,
  ...view
}: Props) => {
  // The fetches below name no feed, as their actions are about the current one. The rows, the
  // hooks and a failed change are tied to `feedName` instead.
  const dispatch = useDispatch();
  const feedFilters = useSelector(inboxSelectors.currentFeedFilters);
  const feedName = useSelector(inboxSelectors.currentFeedName);
  const { items, paging } = usePagedFeed(feedName, () => {
    dispatch(inboxActions.getCurrentInboxFeedMore());
    trackLoadMore(analyticsLocation);
  });
  const { showToast, getToastLift, showErrors } = useInboxToasts();
  const { isPulled, pull } = useInboxData(feedName, showErrors);
  const { router, selection, isChoosing, start, stop, moveCard } = useChoosing(feedName);
  // Set when the router reports that the card has finished changing its height, so the list's
  // padding does not follow every step of the movement.
  const [cardHeight, setCardHeight] = useState(0);
  const setOpenRow = useOpenRow();

  // The ticked rows and their ids are read before the selection is cleared at the end, which
  // happens at once and does not wait for the answer. Clearing first would leave nothing to send
  // and nothing to restore.
  const markSelectedAsRead = () => {
    const inboxItems = items?.filter(selection.has) ?? [];
    dispatch(
      inboxActions.putInboxItemIsRead({
        isRead: true,
        itemIsrls: selection.isrls,
        // Fetches the current feed again after the service has accepted the change, as rows that
        // are now read may no longer fit the filters.
        successCallback: () =>
          dispatch(inboxActions.getCurrentInboxFeed({ updateMode: FeedUpdateMode.MERGE_OR_RESET })),
        // By now the selection is empty and another feed may be showing. The rows and the feed
        // name are therefore those held since the action was pressed, so the change is taken back
        // in the feed where it was made.
        failureCallback: (errors) => {
          showFailure(errors);
          dispatch(
            inboxActions.takeBackInboxChange({
              interaction: InteractionEnum.READ,
              feedName,
              inboxItems,
              wasListed: true,
            }),
          );
        },
      }),
    );
    // Empties the ticks but does not leave the choosing mode; that is up to `stop`.
    selection.clear();
  };

  // `isTicked` has three states: undefined outside of choosing, otherwise true or false. Passing
  // plain false outside of choosing would turn off swiping and opening in the row.
  const renderItem = ({ item }: { item: FeedItem }) => (
    <InboxItem
      feedName={feedName}
      feedItem={item}
      feedFilters={feedFilters}
      isTicked={isChoosing ? selection.has(item) : undefined}
      onTick={selection.toggle}
      onLongPress={start}
      onSwipeStart={setOpenRow}
      showToast={showToast}
      getToastLift={getToastLift}
      shouldVerticallyCenterLeftPhotoOverride={false}
      analyticsLocation={inboxItemAnalyticsLocation}
    />
  );

  // The last height stays in the state after the card has gone, so it counts only while choosing.
  // A card of 120 then adds 120 to the bottom padding, and the last row can still be scrolled
  // clear of it.
  const covered = isChoosing ? cardHeight : 0;
  const emptyText = t(FeedFilters.hasAny(feedFilters) ? 'inbox_filters_no_items' : 'inbox_default_no_items');
  return (
    <>
      {/* First, as the keyboard would reach it only after the last case. */}
      <PromptRouter ref={router} {...LIST_CARD_OPTIONS} onHeightFinishedChanging={setCardHeight}>
        <Prompt
          name={InboxPrompt.UNREAD}
          comp={
            <SelectionCard
              selection={selection}
              entries={items}
              actionTitle={t('inbox_mark_selected_as_read')}
              onAction={markSelectedAsRead}
              onCancel={stop}
            />
          }
        />
      </PromptRouter>
      <FeedView
        {...view}
        testID={TestId.SCROLL}
        feedName={feedName}
        feedItems={items}
        {...paging}
        renderItem={renderItem}
        renderShimmer={renderShimmer}
        emptyComp={<FeedEmptyComp iconType={IconType.INBOX} text={emptyText} />}
        initialNumToRender={countFirstRows()}
        refreshing={isPulled}
        onPullDownRefresh={pull}
        onScroll={(event) => {
          onScroll?.(event);
          // Not only when a drag begins: a browser tells of none, and a wheel makes none.
          setOpenRow(null);
          // Without a choice going on there is no selection card for the scrolling to move.
          if (isChoosing) moveCard(event);
        }}
        style={coveredAtBottom(covered)}
        contentContainerStyle={{ paddingBottom: DEFAULT_SCREEN_PADDING_VERTICAL + covered }}
      />
    </>
  );
};
