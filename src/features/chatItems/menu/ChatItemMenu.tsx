/*
 * Draws the row of quick buttons beside an item's name. What may be done is already decided in the
 * capabilities passed in; this view adds the flags and the kind of item to choose which buttons
 * deserve a place here. Presses go out through report, or through showMenu for the full list.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { ChatItemContentType_Client as ContentType } from '@/models/chatItem';
import { IconType } from '@/ui/icons/Icon';
import type { ContentProps } from '../contentProps';
import { RowButton } from '../RowButton';
import { ChatItemReactionView } from '../reactions/ChatItemReactionView';
import type { Capabilities } from './capabilities';
import { entriesOf } from './showItemMenu';

type Props = Pick<ContentProps, 'item' | 'flags' | 'report' | 'showMenu'> & { can: Capabilities };

/** The reactions, what is most often done to an item of this kind, and the way to all the rest. */
export const ChatItemMenu = ({ item, can, flags, report, showMenu }: Props) => {
  const { contentType } = item;
  // Other kinds can be shared as well, but only from the full menu.
  const isWorthSharing = contentType === ContentType.SYNTHESIS || contentType === ContentType.QUESTION;
  // Uses the same filter as the menu itself, so the button never leads to an empty sheet.
  const hasMore = flags.CHAT_ITEM_MORE && entriesOf(can).length > 0;
  // Reporting has no button of its own here, yet it counts towards drawing the row. Reactions,
  // editing or sharing alone don't.
  if (!can.gift && !can.report && !can.reply && !hasMore) return null;
  return (
    <View style={styles.row}>
      {can.seeReactions && <ChatItemReactionView chatItem={item} isReadOnly={!can.react} />}
      {can.reply && !flags.CHAT_ITEM_SWIPE_REPLY && (
        <RowButton icon={IconType.REPLY} aria-label={t('reply')} onPress={() => report('REPLY_AUTO')} />
      )}
      {can.edit && contentType === ContentType.FINDING && (
        <RowButton icon={IconType.EDIT} aria-label={t('edit')} onPress={() => report('EDIT')} />
      )}
      {can.gift && <RowButton icon={IconType.GIFT} aria-label={t('gift')} onPress={() => report('GIFT')} />}
      {can.share && isWorthSharing && (
        <RowButton icon={IconType.SHARE} aria-label={t('share')} onPress={() => report('SHARE')} />
      )}
      {hasMore && (
        <RowButton
          icon={IconType.MORE}
          aria-label={t('chat_item_more')}
          aria-haspopup="menu"
          onPress={() => showMenu()}
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  // The buttons are higher than the line of the name, and must not push the text down.
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', marginVertical: -2 },
});
