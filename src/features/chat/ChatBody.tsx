/*
 * Puts a chat together on the screen: the list, what stands above and below its rows, and the
 * pill, notice and banner that float over it. `ChatBody` makes one list state per mount, offers
 * its handle through the session's `body`, and gives session, list state and depth limit to the
 * rows by a context. `Rows` shows a window of the newest rows and asks the session to widen it
 * near the oldest. In return the list writes its visible keys into the list state, on which
 * `AboveOldest` depends.
 */
import { useEffect, useImperativeHandle, useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { IS_PLATFORM_IOS } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { chatSelectors } from '@/domain/chats/selectors';
import type { ChatItemViewProps } from '@/features/chatItems/chatItemProps';
import type { ChatRow } from '@/features/chatItems/chatNode';
import { CustomPresets } from '@/ui/card/customPresets';
import { useObserved } from '@/ui/hooks/observable';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { useComponentScreenLayout } from '@/ui/hooks/useComponentScreenLayout';
import { Spinner } from '@/ui/progress/Spinner';
import { BelowNewest } from './BelowNewest';
import { ChatList } from './ChatList';
import { ChatListRow, RowSettingContext } from './ChatListRow';
import { CvnConnectivityBanner } from './CvnConnectivityBanner';
import { viewMedia } from './chatMedia';
import type { ChatViewProps } from './chatViewProps';
import { interact } from './interacting';
import { createListState, keyOf, type ListState } from './listState';
import { NewMessageNotice } from './NewMessageNotice';
import { type ChatSession, NUM_CHAT_ITEMS_TO_SHOW_STEP } from './session';
import { maxDepthFor } from './threadLines';
import { UnreadPill } from './UnreadPill';
import { useListGestures } from './useListGestures';

interface Props
  extends Pick<ChatItemViewProps, 'contextIsrl' | 'customDraftChatUuid' | 'noteInteractions'>,
    Pick<ChatViewProps, 'keyboardShouldPersistTaps'> {
  session: ChatSession;
  chatItemIdToHighlight?: number | null;
  /** In place of the media viewer. */
  onChatItemMediaPress?: ChatItemViewProps['onImageMessagePress'];
}

/**
 * Stands outside the components so that it is the same function in each render. What the rows
 * share reaches them by `RowSettingContext` instead.
 */
const renderRow = ({ item }: { item: ChatRow }) => <ChatListRow row={item} />;

/** Rows that come, go or change their place spring there, unless half of the list changes at once. */
const springOnChange = ({ onRowsChange, select }: ChatSession, { handle }: ListState) => {
  let before = handle.getChatItems().map(keyOf);
  return onRowsChange(() => {
    const keys = handle.getChatItems().map(keyOf);
    // From 10 rows to 12, the difference of 2 is below 12 and the change springs. From 0 to 20, or
    // from 10 to 5, the difference is not below the new count, so a first load or a large cut
    // appears at once. Equal counts with another order spring as well.
    const isSmallChange =
      keys.join() !== before.join() && Math.abs(keys.length - before.length) < keys.length;
    if (isSmallChange && select(chatSelectors.isChatAlreadyInitialized)) {
      LayoutAnimation.configureNext(CustomPresets.smallSpring);
    }
    // Renewed also when nothing springs, or the next change would be measured against keys that
    // are long gone.
    before = keys;
  });
};

/** `oldest` is the topmost row, where there are more. Out of sight a spinner would keep the page at work for nothing. */
const AboveOldest = ({ listState, oldest }: { listState: ListState; oldest?: ChatRow }) => {
  // Without an `oldest` row this is false, so no spinner shows once all rows are there. The height
  // above the list stays the same either way.
  const isInSight = useObserved(listState.view, ({ viewableKeys }) =>
    Boolean(oldest && viewableKeys.includes(keyOf(oldest))),
  );
  return <View style={styles.aboveOldest}>{isInSight && <Spinner />}</View>;
};

type RowsProps = Pick<Props, 'session' | 'keyboardShouldPersistTaps'> & { listState: ListState };

const Rows = ({ session, listState, keyboardShouldPersistTaps = 'handled' }: RowsProps) => {
  const rows = useObserved(session.state, (state) => state.rows);
  const count = useObserved(session.state, (state) => state.numChatItemsToShow);
  const { list } = listState;
  // The session's rows run from newest to oldest. With e, d, c, b, a and a count of 3, the list
  // gets c, d, e, and `rows[2]`, which is c, is the row the spinner waits for. `slice` makes a
  // copy, so `reverse` leaves the session's own array alone.
  const hasOlder = count < rows.length;
  return (
    <ChatList
      ref={list}
      oldestFirst={rows.slice(0, count).reverse()}
      renderRow={renderRow}
      aboveOldest={<AboveOldest listState={listState} oldest={hasOlder ? rows[count - 1] : undefined} />}
      belowNewest={<BelowNewest session={session} />}
      onOldestNear={() => hasOlder && session.showAtLeast(count + NUM_CHAT_ITEMS_TO_SHOW_STEP)}
      onViewableKeys={(viewableKeys) => listState.view.set({ viewableKeys })}
      onUserScroll={() => listState.setSwiped()}
      onPhones={{
        keyboardShouldPersistTaps,
        keyboardDismissMode: 'none',
        nestedScrollEnabled: true,
        onScrollBeginDrag: listState.onDragStart,
        onScrollEndDrag: listState.onDragEnd,
      }}
    />
  );
};

/** The list of a chat with all that floats over it. It belongs to one session: give it a key. */
export const ChatBody = (props: Props) => {
  const { session, contextIsrl, customDraftChatUuid, noteInteractions, chatItemIdToHighlight } = props;
  const { chatUuid, selfRef, input, body } = session;
  // Made once per mount. Another session in the same mount would still get the list state of the
  // first, hence the need for a key.
  const [listState] = useState(() => createListState(session));
  const [frameRef, frame, onLayout] = useComponentScreenLayout();
  const gestures = useListGestures(session, listState, frame);
  useImperativeHandle(body, () => listState.handle, [listState]);
  // `springOnChange` returns what `onRowsChange` gave it, and React calls that as the clean-up
  // when the session changes or the chat goes.
  useEffect(() => (IS_PLATFORM_IOS ? springOnChange(session, listState) : undefined), [session, listState]);

  // The chat may have one pane of several; under another screen it has no width at all.
  const windowWidth = useWindowWidth();
  const [width, setWidth] = useState(windowWidth);
  // The window's width serves until the first measurement. A width of 0 is passed over, so the
  // last real one goes on deciding the depth; after the update both are equal and the rendering
  // settles.
  if (frame.width > 0 && frame.width !== width) setWidth(frame.width);
  const maxDepth = maxDepthFor(width);

  // Common to all rows; each row adds its own `item`.
  const viewProps: Omit<ChatItemViewProps, 'item'> = {
    chatUuid,
    contextIsrl,
    customDraftChatUuid,
    noteInteractions,
    chatRef: selfRef,
    chatInputRef: input,
    onInteraction: (interaction) => interact(session, interaction),
    onImageMessagePress: props.onChatItemMediaPress ?? ((...pressed) => viewMedia(session, ...pressed)),
  };

  return (
    <View ref={frameRef} onLayout={onLayout} style={styles.frame} {...gestures}>
      {chatUuid ? (
        <RowSettingContext value={{ session, listState, maxDepth, chatItemIdToHighlight, viewProps }}>
          <Rows
            session={session}
            listState={listState}
            keyboardShouldPersistTaps={props.keyboardShouldPersistTaps}
          />
          <UnreadPill session={session} listState={listState} contextIsrl={contextIsrl} />
          <NewMessageNotice chatUuid={chatUuid} />
        </RowSettingContext>
      ) : null}
      <CvnConnectivityBanner onlyShowOnDisconnect />
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { flex: 1 },
  aboveOldest: { height: spacingScale[7], justifyContent: 'center' },
});
