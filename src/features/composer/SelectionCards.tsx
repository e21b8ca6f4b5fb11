import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { ChatItemView } from '@/features/chatItems/ChatItemView';
import type { ChatItem } from '@/models/chatItem';
import type { ChatItemSelection, ChatItemSelectionReason } from '@/models/chatItemSelection';
import { SnapRow, type SnapRowHandle } from '@/ui/carousel/SnapRow';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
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

const keyOf = ({ item, reason }: ChatItemSelection) => `${item.clientGeneratedId}-${reason}`;

/** The items that the next one refers to, under a tab that says how. */
export const SelectionCards = ({ entries, isLow, onRemove, editingInline, ...chat }: Props) => {
  const theme = useTheme();
  const shared = chatInputStyles(theme);
  const row = useRef<SnapRowHandle>(null);
  const [index, setIndex] = useState(0);
  const countBefore = useRef(0);
  const count = entries.length;
  const keys = entries.map(keyOf).join();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the keys tell that the selection is another one
  useEffect(() => {
    if (count < countBefore.current) row.current?.prev({ count: 0, animated: true });
    else if (count > 1) row.current?.scrollToEnd({ animated: true });
    countBefore.current = count;
  }, [keys, count]);

  const [icon, heading] = HEADINGS[entries[Math.min(index, count - 1)]?.reason ?? 'MULTISELECT'];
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
            <View key={keyOf(entry)} style={styles.card}>
              <ScrollView keyboardShouldPersistTaps="always" style={{ maxHeight: isLow ? 60 : 75 }}>
                <ChatItemView
                  {...chat}
                  item={entry.item}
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
                onPress={() => onRemove(entry.item)}
              />
            </View>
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
