/*
 * Shows the selected items as a row of cards under a tab whose icon and heading follow the card in
 * view. The row reports the card it snapped to, and that index picks the reason for the heading.
 * An effect compares the number of entries with the previous one to move the row after an addition
 * or a removal. Each card scrolls by itself and goes back to its top when it is given another
 * item.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { ChatItemView } from '@/features/chatItems/ChatItemView';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import type { ChatItemSelection, ChatItemSelectionReason } from '@/models/chatItemSelection';
import { SnapRow, type SnapRowHandle } from '@/ui/carousel/SnapRow';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { useChangeEffect } from '@/ui/hooks/refs';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { keepFocus } from '@/ui/press/keepFocus';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CloseIconInCircleBackground } from './CloseIconInCircleBackground';
import { chatInputStyles } from './chatInputStyles';
import type { ChatInputProps } from './types';

interface Props extends Pick<ChatInputProps, 'chatRef' | 'chatUuid' | 'contextIsrl' | 'editingInline'> {
  /** Never empty. */
  entries: readonly ChatItemSelection[];
  /** Leaves room for attachments. */
  isLow: boolean;
  onRemove(item: ChatItem): void;
}

const HEADINGS: Record<ChatItemSelectionReason, [IconType, StringKey]> = {
  REPLY_NESTED: [IconType.REPLY_NESTED, 'nested_reply_to'],
  REPLY_THREADED: [IconType.REPLY, 'threaded_reply_to'],
  REPLY_AUTO: [IconType.REPLY, 'reply_to'],
  MULTISELECT: [IconType.MULTISELECT, 'contextual_items'],
};

/**
 * The reason is part of the key, so the same item selected for another reason counts as a
 * different entry.
 */
const keyOf = ({ item, reason }: ChatItemSelection) => `${item.clientGeneratedId}-${reason}`;

/**
 * Empty lists count as absent, so a message with `mediaItems: []` is still plain.
 */
const isPlainText = ({ contentType, mediaItems, instructionMessages }: ChatItem) =>
  contentType === ChatItemContentType_Client.MESSAGE && !mediaItems?.length && !instructionMessages?.length;

/** Each incoming message becomes the one to answer. Plain ones hold no state, so one card does for them all. */
const cardKeyOf = (entry: ChatItemSelection) =>
  entry.reason === 'REPLY_AUTO' && isPlainText(entry.item) ? entry.reason : keyOf(entry);

/**
 * `editingInline` is left out because no card is drawn while it is set.
 */
type CardProps = Omit<Props, 'entries' | 'editingInline'> & { item: ChatItem };

const Card = ({ item, isLow, onRemove, ...chat }: CardProps) => {
  // A card with the shared REPLY_AUTO key stays mounted when the next message arrives, so its
  // scroll view would keep the offset of the old message without the reset below.
  const scroll = useRef<ScrollView>(null);
  // Scrolling makes a browser lay out the page first, so it is done only where there is a way to go.
  const wasScrolled = useRef(false);
  // The client's own id is watched, not the item object, so an update of the same item leaves the
  // reader's place alone.
  useChangeEffect(item.clientGeneratedId, () => {
    if (wasScrolled.current) scroll.current?.scrollTo({ y: 0, animated: false });
    wasScrolled.current = false;
  });
  return (
    <View style={styles.card}>
      <ScrollView
        ref={scroll}
        onScroll={() => {
          wasScrolled.current = true;
        }}
        scrollEventThrottle={100}
        keyboardShouldPersistTaps="always"
        style={{ maxHeight: isLow ? 60 : 75 }}
      >
        <ChatItemView
          {...chat}
          item={item}
          renderReducedSize
          showMenuItems={false}
          enablePress={false}
          swipeable={false}
          showParent={false}
          truncateMessage={false}
        />
      </ScrollView>
      <CloseIconInCircleBackground
        aria-label={t('chat_input_remove_selected')}
        hitSlop={DEFAULT_HIT_SLOP}
        onPress={() => onRemove(item)}
      />
    </View>
  );
};

/** The items that the next one refers to, under a tab that says how. */
export const SelectionCards = ({ entries, isLow, onRemove, editingInline, ...chat }: Props) => {
  const theme = useTheme();
  const shared = chatInputStyles(theme);
  const row = useRef<SnapRowHandle>(null);
  const [index, setIndex] = useState(0);
  // A ref, as changing it must not cause a render. It starts at 0, so a first render with two
  // entries counts as growth and scrolls to the end.
  const countBefore = useRef(0);
  const count = entries.length;
  // Joined into one string, the keys compare by value, so a new array with the same entries does
  // not run the effect again.
  const keys = entries.map(keyOf).join();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the keys tell that the selection is another one
  useEffect(() => {
    // Going from 3 entries to 2 takes the first branch, and from 2 to 3 the second. Swapping a
    // single entry for another takes neither, as there is nowhere to scroll. While the row is not
    // drawn, `row.current` is null and only the count is recorded.
    if (count < countBefore.current) row.current?.prev({ count: 0, animated: true });
    else if (count > 1) row.current?.scrollToEnd({ animated: true });
    countBefore.current = count;
  }, [keys, count]);

  // The index can lag behind a removal: with the last of three cards in view it is 2, and after
  // one is removed Math.min(2, 1) gives 1, the new last entry. The fallback covers an index that
  // finds no entry.
  const [icon, heading] = HEADINGS[entries[Math.min(index, count - 1)]?.reason ?? 'MULTISELECT'];
  // Editing inline hides the cards but leaves the tab in place.
  return (
    <View {...keepFocus}>
      <View style={shared.selectionTab}>
        <Icon type={icon} size={SIZES.SMALL} color={theme.colors.black} />
        <Text type={TextClass.p6} isBold style={{ color: theme.colors.black }}>
          {`${t(heading).toUpperCase()}:`}
        </Text>
      </View>
      {!editingInline && (
        <SnapRow ref={row} onSnapToItem={setIndex} style={shared.selection}>
          {entries.map((entry) => (
            <Card key={cardKeyOf(entry)} {...chat} item={entry.item} isLow={isLow} onRemove={onRemove} />
          ))}
        </SnapRow>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[2],
    paddingVertical: spacingScale[1],
    paddingHorizontal: spacingScale[3],
  },
});
