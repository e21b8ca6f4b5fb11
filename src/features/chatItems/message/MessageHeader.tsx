/*
 * Draws the line above an item's content: the author's name, the times, and notes on sending,
 * failure and visibility. The name and the profile come ready from useAuthor, and the header adds
 * only the state of the item. A quoted item keeps just the name, the time and the note that it is
 * for the user alone.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { openProfile } from '@/features/agents/openProfile';
import { ChatItemStatus, isUnderWay } from '@/models/chatItem';
import { useTimeText } from '@/ui/hooks/useTimeText';
import { Text } from '@/ui/text/Text';
import { useStyles } from '@/ui/theme/useTheme';
import { ChatItemResend } from '../ChatItemResend';
import type { ContentProps } from '../contentProps';
import { ChatItemInteractionType } from '../interactions';
import { itemStyles, sizesOf } from '../itemStyles';
import { Waiting } from '../Waiting';
import type { Author } from './useAuthor';

type Props = Pick<ContentProps, 'item' | 'facts' | 'report' | 'showMenu'> & {
  author: Author;
  isReduced?: boolean;
};

/** Who wrote an item, when, and how it fares. What doesn't fit beside the name goes under it. */
export const MessageHeader = ({
  item,
  facts,
  report,
  showMenu,
  author: { name = '', userId },
  isReduced,
}: Props) => {
  const { muted } = useStyles(itemStyles);
  const sizes = sizesOf(isReduced);
  const { status, createdAt, editedAt } = item;
  // While this holds, neither time is shown, and a full-size header says that the item is being
  // sent. A quoted one shows nothing in their place.
  const isSending = isUnderWay(item);
  // Both times are read through hooks, so they are asked for even when they won't be shown. An
  // absent date gives no text.
  const writtenAt = useTimeText(() => createdAt?.getPrettyTimeStringRelative());
  const changedAt = useTimeText(() => editedAt?.getPrettyTimeStringRelative());
  const open = () => openProfile(userId, name);
  // A browser follows only its own links with this key.
  const openByEnter = ({ key }: { key: string }) => key === 'Enter' && open();
  // Shared by the small grey notes, each kept to one line so that wrapping moves a whole note
  // under the name.
  const mark = (text?: string) => (
    <Text type={sizes.small} numberOfLines={1} style={muted}>
      {text}
    </Text>
  );
  // Without a userId nothing is spread into the name, which then is plain text: no link role, no
  // press, and no long press for the menu. Resending is offered only to the author of a failed
  // item.
  return (
    <View style={[styles.line, !isReduced && styles.besideButtons]}>
      <Text
        type={sizes.name}
        isBold
        numberOfLines={1}
        {...(userId && { role: 'link', onPress: open, onLongPress: showMenu, onKeyDown: openByEnter })}
      >
        {name}
      </Text>
      {!isSending && mark(writtenAt)}
      {isSending && !isReduced && <Waiting type={sizes.small}>{t('sending')}</Waiting>}
      {changedAt && !isSending && !isReduced && mark(`(${t('edited')}: ${changedAt})`)}
      {status === ChatItemStatus.FAILED && facts.isMine && !isReduced && (
        <ChatItemResend reason={item.failure} onPress={() => report(ChatItemInteractionType.RESEND)} />
      )}
      {facts.isOnlyForMe && mark(t('chat_bot_message'))}
    </View>
  );
};

const styles = StyleSheet.create({
  line: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: spacingScale[2],
  },
  // The row stays as high when the buttons come with the service's answer. Many reactions leave the name some room.
  besideButtons: { minHeight: 20, minWidth: 80 },
});
