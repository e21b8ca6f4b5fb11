import { LegendList, type LegendListRef } from '@legendapp/list/react-native';
import { type ReactElement, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Platform, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { ChatRow, ScrollOptions } from '@/features/chatItems/chatNode';
import { useOnReturn } from '@/ui/hooks/useOnReturn';
import { useStillWhileHidden } from '@/ui/list/useStillWhileHidden';
import { anchorsFor } from './anchors';
import { keyOf } from './listState';

export interface ChatListHandle {
  /** False while the list has no such row, or cannot move. */
  scrollToKey(key: string, options: ScrollOptions): boolean;
  isAtEnd(): boolean;
}

interface Props {
  ref?: Ref<ChatListHandle>;
  oldestFirst: readonly ChatRow[];
  /** Rows are drawn again for a new record only. Whatever else they show they must follow themselves. */
  renderRow(of: { item: ChatRow }): ReactElement;
  aboveOldest?: ReactElement;
  belowNewest?: ReactElement;
  onOldestNear(): void;
  onViewableKeys(keys: string[]): void;
  onUserScroll(): void;
  /** A browser's list would hand these on to its element. */
  onPhones: ScrollViewProps;
}

const isWeb = Platform.OS === 'web';
const USUAL_ROW_HEIGHT = 100;
/** Texts of like length are about as high: the list guesses by those it has measured, and has less to put right. */
const kindOf = ({ message }: ChatRow) => String(Math.round(Math.log2(1 + (message?.length ?? 0))));
/** In heights of the list. */
const NEAR = 1.5;

/** The rows of one chat. Upright, not mirrored, so that paging keys, copying and screen readers go the usual way. */
export const ChatList = ({ ref, ...given }: Props) => {
  'use no memo';
  const list = useRef<LegendListRef>(null);
  const isReady = useRef(false);
  /** Of the latest scroll that was asked for. */
  const goal = useRef<object>(undefined);

  // While it is hidden, no scroll may move it either, and no animation that could still be running.
  const { shown, before, isDisplayed, frame } = useStillWhileHidden(given);
  const inView = useRef<string[]>([]);
  const isAnchor = useRef<(key: string) => boolean>(undefined);
  if (shown.oldestFirst !== before.oldestFirst) {
    isAnchor.current = anchorsFor(
      inView.current,
      before.oldestFirst.map(keyOf),
      shown.oldestFirst.map(keyOf),
    );
  }
  const [holdStill] = useState(() => ({
    // Left out, it makes up only for changes of height, not for rows that arrive above.
    data: true,
    shouldRestorePosition: (row: ChatRow) => isAnchor.current?.(keyOf(row)) ?? true,
  }));

  // A browser puts a page that is brought on top of another one to its start, and tells no list.
  useOnReturn(() => {
    const page = isWeb && list.current?.getScrollableNode();
    if (page?.scrollTop === 0) page.scrollTop = list.current?.getState().scroll;
  });

  useImperativeHandle(ref, () => ({
    scrollToKey: (key, { animated = true, viewOffset = spacingScale.small, viewPosition = 0 }) => {
      const index = list.current?.getState().indexByKey(key);
      if (index === undefined || !isReady.current || !isDisplayed()) return false;
      const place = { viewPosition: 1 - viewPosition, viewOffset: -viewOffset, animated: animated && !isWeb };
      goal.current = place;
      const jump = () => list.current?.scrollToKey({ key, ...place });
      if (index === shown.oldestFirst.length - 1 && viewPosition === 0) void list.current?.scrollToEnd(place);
      // The first jump goes by guessed heights, and may end beside the row.
      else
        void jump()?.then(() =>
          goal.current === place && !place.animated && isDisplayed() ? jump() : undefined,
        );
      return true;
    },
    isAtEnd: () => list.current?.getState().isAtEnd ?? false,
  }));

  return (
    <View {...frame} style={styles.fill}>
      <LegendList
        ref={list}
        aria-label={t('messages')}
        role="region"
        tabIndex={0}
        data={shown.oldestFirst}
        keyExtractor={keyOf}
        renderItem={shown.renderRow}
        estimatedItemSize={USUAL_ROW_HEIGHT}
        getItemType={kindOf}
        // Rows hold state of their own (an open swipe, an edit), which must not pass to another message.
        recycleItems={false}
        initialScrollAtEnd
        alignItemsAtEnd
        maintainScrollAtEnd
        maintainVisibleContentPosition={holdStill}
        onReady={() => {
          isReady.current = true;
        }}
        onStartReached={shown.onOldestNear}
        onStartReachedThreshold={NEAR}
        onViewableItemsChanged={({ viewableItems }) => {
          if (!isDisplayed()) return;
          inView.current = viewableItems.map(({ key }) => key);
          shown.onViewableKeys(inView.current);
        }}
        onUserScroll={shown.onUserScroll}
        ListHeaderComponent={shown.aboveOldest}
        ListFooterComponent={shown.belowNewest}
        style={styles.fill}
        {...(isWeb ? undefined : (shown.onPhones as object))}
      />
    </View>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
