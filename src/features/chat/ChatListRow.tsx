/*
 * Draws one row of the chat list: its tint, its thread lines, the message and, while messages are
 * being chosen, a check box with a press area over everything. `ChatListRow` takes what the rows
 * share from the context and draws no row without it. The list draws a row again for a new record
 * only, so the parts observe the store, the session and the list state by themselves for whatever
 * else can change, such as unread marks, lines and selection.
 */
import { createContext, useContext, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { ChatItemView } from '@/features/chatItems/ChatItemView';
import type { ChatItemViewHandle, ChatItemViewProps } from '@/features/chatItems/chatItemProps';
import type { ChatRow } from '@/features/chatItems/chatNode';
import { contextItemsOf } from '@/features/composer/questionContext';
import type { AppState } from '@/runtime/store/state';
import { useObserved } from '@/ui/hooks/observable';
import { RowBoundary } from '@/ui/list/RowBoundary';
import { Tickable } from '@/ui/press/Tickable';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { CvnCheckBox } from '@/ui/widgets/CvnCheckBox';
import { isAmong, type ListState } from './listState';
import type { ChatSession } from './session';
import { authorNameOf, spokenText } from './spokenText';
import { Tint } from './Tint';
import { BELOW_PARENT, type Line, SIDE_MARGIN, startMarginAt, threadLinesOf } from './threadLines';
import { isChatItemUnread, unreadKeyOf } from './unread';

/** What all rows of a list have in common. */
interface RowSetting {
  session: ChatSession;
  listState: ListState;
  maxDepth: number;
  chatItemIdToHighlight?: number | null;
  viewProps: Omit<ChatItemViewProps, 'item'>;
}

export const RowSettingContext = createContext<RowSetting | null>(null);

interface Props {
  row: ChatRow;
  setting: RowSetting;
}

const Background = ({ row, setting: { listState, viewProps, chatItemIdToHighlight } }: Props) => {
  const styles = useStyles(getStyles);
  const isNew = useSelector((state: AppState) =>
    isChatItemUnread({
      chatItem: row,
      userIsrl: myUserSelectors.isrl(state),
      inboxLastReadAt: inboxSelectors.itemLastReadAt(state, { itemIsrl: viewProps.contextIsrl }),
    }),
  );
  // Two sources decide. The store tells whether the row is newer than the last reading, and `read`
  // holds the keys seen in this list since then, so a tint can go before the stored time moves on.
  const isUnread = useObserved(listState.view, ({ read }) => isNew && !read.has(unreadKeyOf(row)));
  // A row without an id must not match: with nothing to highlight, both sides could be undefined
  // and so be equal.
  const isHighlighted = Boolean(row.id) && row.id === chatItemIdToHighlight;
  const isWanted = isUnread || isHighlighted;
  // Most rows never have one, and even a clear layer adds to the cost of every frame.
  const [isNeeded, setIsNeeded] = useState(isWanted);
  // Goes from false to true and never back. Once drawn, the layer stays and is told by `isOn` to
  // disappear.
  if (isWanted && !isNeeded) setIsNeeded(true);
  return isNeeded && <Tint isOn={isWanted} style={isHighlighted ? styles.highlighted : styles.unread} />;
};

/** They depend on the rows around it, so they follow the list by themselves, and the row is not drawn again. */
const Lines = ({ row, setting: { session, maxDepth } }: Props) => {
  const styles = useStyles(getStyles);
  // Given as text because strings are compared by their content, while a newly made array of lines
  // would differ from the last one at each change of the session.
  const asText = useObserved(session.state, ({ rows }) => {
    // The place comes from the tree where it knows the row, and from a search through the rows
    // otherwise.
    const node = session.tree.find(row);
    const index = node ? session.tree.indexOf(node) : rows.indexOf(row);
    return JSON.stringify(threadLinesOf(rows, index, maxDepth));
  });
  // The curved connector belongs to the first reply of a thread, and only where the depth is
  // really indented: with a `maxDepth` of 4, a row of depth 5 gets none. A line without a height
  // runs down to the bottom of the row.
  const { depth = 0, isFirstThreadSibling } = row;
  return (
    <>
      {(JSON.parse(asText) as Line[]).map((line) => (
        <View key={line.left} style={[styles.line, line, !line.height && styles.toEnd]} />
      ))}
      {depth > 0 && depth <= maxDepth && isFirstThreadSibling && <View style={styles.connector} />}
    </>
  );
};

/**
 * Covers the whole row and takes each press there, since the box and the message below it accept
 * none while messages are being chosen.
 */
const Tick = ({ row, setting: { listState }, isOn }: Props & { isOn: boolean }) => {
  const author = useSelector((state: AppState) => authorNameOf(state, row));
  return (
    <Tickable
      aria-label={spokenText(row, author)}
      isOn={isOn}
      onPress={() => listState.handle.toggleMultiselectedItem({ item: row })}
      style={StyleSheet.absoluteFill}
    />
  );
};

const Row = ({ row, setting }: Props) => {
  const { session, listState, maxDepth, viewProps } = setting;
  const styles = useStyles(getStyles);
  const view = useRef<ChatItemViewHandle>(null);
  const isMultiselecting = useObserved(listState.view, (list) => list.isMultiselecting);
  const isSelected = useObserved(session.state, ({ chatItemsSelected }) =>
    isAmong(contextItemsOf(chatItemsSelected), row),
  );
  // Rows that can't be edited in place get false for `isDragged` throughout, so a drag changes
  // nothing for them.
  const isEditable = row.isResponsePlaceholder || Boolean(row.processedInstMsgData?.findingInstMsg);
  const isDragged = useObserved(listState.view, (list) => isEditable && list.isDragged);

  const { depth = 0 } = row;
  // With a `maxDepth` of 4, a row of depth 6 is indented like one of depth 4. `showParent` still
  // compares the real depth, so such a row also shows what it answers.
  const shownDepth = Math.min(depth, maxDepth);
  const opensConversation = shownDepth === 0 && row.isFirstThreadSibling;

  // Used in both modes, but deeper in the tree while messages are being chosen. React therefore
  // mounts the message anew when the mode changes, and state held inside it does not last.
  const content = (
    <View
      style={[styles.area, opensConversation && styles.opening, { marginStart: startMarginAt(shownDepth) }]}
    >
      <Lines row={row} setting={setting} />
      <ChatItemView
        {...viewProps}
        ref={view}
        item={row}
        showParent={depth > maxDepth}
        renderInlineImageWithName={shownDepth > 0}
        enablePress={!isMultiselecting}
        disableInlineEditing={isDragged}
        onFocus={() => listState.setFocused(view)}
        onBlur={() => listState.setFocused()}
        onSwipeStart={() => listState.setSwiped(view)}
      />
    </View>
  );

  // The box is moved to the height of the message: up by 9 where the row is indented, down by 18
  // where it opens a conversation. A response placeholder can't be chosen, so it gets no press
  // area, and its box is made invisible rather than left out, which keeps the messages in line.
  return (
    <View testID="ChatRow">
      <Background row={row} setting={setting} />
      {isMultiselecting ? (
        <View style={styles.choice}>
          <CvnCheckBox
            isOn={isSelected}
            disabled
            style={[
              styles.box,
              { marginTop: shownDepth > 0 ? -9 : opensConversation ? 18 : 0 },
              row.isResponsePlaceholder && styles.invisible,
            ]}
          />
          <View style={styles.chosen}>{content}</View>
          {/* Over the row and not around it: a screen reader can't enter a check box. */}
          {!row.isResponsePlaceholder && <Tick row={row} setting={setting} isOn={isSelected} />}
        </View>
      ) : (
        content
      )}
    </View>
  );
};

/** One item of the list, indented by its depth and tied by lines to those around it. */
export const ChatListRow = ({ row }: { row: ChatRow }) => {
  const setting = useContext(RowSettingContext);
  return <RowBoundary record={row}>{setting && <Row row={row} setting={setting} />}</RowBoundary>;
};

/**
 * Also gives the radius: borders at the left and the bottom with a rounded corner of 12 draw the
 * bend from the parent's line to the reply.
 */
const CONNECTOR = 24;

const getStyles = ({ colors }: Theme, isDark: boolean) =>
  StyleSheet.create({
    unread: { ...StyleSheet.absoluteFill, backgroundColor: colors.primaryBackgroundHighlighted },
    highlighted: {
      ...StyleSheet.absoluteFill,
      backgroundColor: isDark ? colors.yellowDarkest : colors.yellowLightest,
    },
    area: { marginEnd: SIDE_MARGIN, paddingVertical: spacingScale.tiny },
    opening: { paddingTop: spacingScale.small },
    line: { position: 'absolute', width: 1, backgroundColor: colors.line },
    toEnd: { bottom: 0 },
    connector: {
      position: 'absolute',
      left: BELOW_PARENT,
      top: -10,
      width: CONNECTOR,
      height: CONNECTOR,
      borderLeftWidth: 1,
      borderBottomWidth: 1,
      borderBottomLeftRadius: CONNECTOR / 2,
      borderColor: colors.line,
    },
    choice: { flexDirection: 'row', alignItems: 'flex-start' },
    box: { paddingHorizontal: spacingScale.small, paddingTop: spacingScale.small, pointerEvents: 'none' },
    invisible: { opacity: 0 },
    chosen: { flex: 1, marginStart: -spacingScale.small, pointerEvents: 'none' },
  });
