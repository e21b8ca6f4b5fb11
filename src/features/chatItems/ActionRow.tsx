/*
 * Draws the line of small actions under a chat item: an answer or a resend, the toggle for its
 * responses, and the countdown to archiving. Flags from the parent and the item's own archive time
 * decide what shows, and with none of them set the row is left out. Answers and resends go up
 * through report for the caller to carry out, while the toggle dispatches its change to the store
 * itself.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { chatActions } from '@/domain/chats/actions';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { Icon, IconType } from '@/ui/icons/Icon';
import { isTouched } from '@/ui/keyboard/isTouched';
import { CvnPressableOpacity, type CvnPressableOpacityProps } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { ChatItemAutoArchive } from './ChatItemAutoArchive';
import { ChatItemResend } from './ChatItemResend';
import type { Report } from './contentProps';
import { ChatItemInteractionType } from './interactions';
import { itemStyles } from './itemStyles';

/** A finger needs more, and finds it over the text above. */
const REACH = { top: isTouched() ? 22 : 6, bottom: 8, left: 8, right: 8 };
/** An answer may end in a button of its own, "Show more". */
const REACH_BELOW_ANSWER = { ...REACH, top: 6 };

/**
 * A caller can override hitSlop, which stands before the spread, but not style, which comes after
 * it.
 */
const Action = ({ icon, label, ...rest }: CvnPressableOpacityProps & { icon?: IconType; label: string }) => {
  const { placeholder } = useTheme().colors;
  const styles = useStyles(itemStyles);
  return (
    <CvnPressableOpacity hitSlop={REACH} {...rest} style={styles.spacedRow}>
      {icon && <Icon type={icon} iconSize={10} strokeWidth={1.7} color={placeholder} />}
      <Text type={TextClass.p6} style={styles.muted}>
        {label}
      </Text>
    </CvnPressableOpacity>
  );
};

/** A finger finds the nested reply by swiping; a mouse and the keyboard find it here, once they come near. */
const Replies = ({ item, report, showMenu }: Pick<Props, 'item' | 'report' | 'showMenu'>) => {
  // Pointer and focus are tracked apart, so that a mouse leaving the row doesn't take away the
  // nested button while the keyboard is still on it.
  const [hasPointer, setHasPointer] = useState(false);
  const [hasFocus, setHasFocus] = useState(false);
  // On a touch device this is false, and spreading false adds no props: both states stay false and
  // the second button never shows.
  const nearness = !isTouched() && {
    onPointerEnter: () => setHasPointer(true),
    onPointerLeave: () => setHasPointer(false),
    onFocus: () => setHasFocus(true),
    // Between the two buttons the focus is nowhere for a moment, and the second must not go meanwhile.
    onBlur: (event: unknown) => {
      // Focus that moves from the first button to the second has a relatedTarget inside the row,
      // so the state stays true. When it goes to no element, relatedTarget is null, and
      // contains(null) is false.
      const { currentTarget, relatedTarget } = event as { currentTarget: Node; relatedTarget: Node | null };
      setHasFocus(currentTarget.contains(relatedTarget));
    },
  };
  return (
    <View {...nearness} style={styles.actions}>
      <Action
        icon={IconType.REPLY}
        label={t('reply')}
        hitSlop={item.contentType === ChatItemContentType_Client.INSIGHT ? REACH_BELOW_ANSWER : REACH}
        onPress={() => report(ChatItemInteractionType.REPLY_AUTO)}
        // It reaches over the text of the item, where a held finger opens the menu.
        onLongPress={showMenu}
      />
      {(hasPointer || hasFocus) && (
        <Action
          icon={IconType.REPLY_NESTED}
          label={t('chat_nested_reply')}
          onPress={() => report(ChatItemInteractionType.REPLY_NESTED)}
        />
      )}
    </View>
  );
};

const ResponsesToggle = ({ item }: { item: ChatItem }) => {
  const dispatch = useDispatch();
  const { id, clientGeneratedId, chatUuid = '', hideChildren = false, numChildren, numChildrenHidden } = item;
  // There is nothing to toggle while the hidden count is unknown, or when the count that matters
  // now is 0: the hidden one while collapsed, numChildren while open. An open item with
  // numChildren 2 and numChildrenHidden 0 still gets the toggle, to hide them.
  if (numChildrenHidden === undefined || (hideChildren ? numChildrenHidden : numChildren) === 0) return null;
  const show = fill(t(numChildren === 1 ? 'show_x_response' : 'show_x_responses'), {
    '%d': numChildrenHidden,
  });
  // No copy of the state is kept here: a press writes the opposite value, and the label and
  // aria-expanded follow once the changed item comes in.
  return (
    <Action
      label={hideChildren ? show : t('hide_responses')}
      aria-expanded={!hideChildren}
      onPress={() =>
        dispatch(chatActions.updateItem(chatUuid, { id, clientGeneratedId, hideChildren: !hideChildren }))
      }
    />
  );
};

interface Props {
  item: ChatItem;
  report: Report;
  showMenu(): void;
  showReply: boolean;
  /** In place of the reply. */
  showResend?: boolean;
  showToggle: boolean;
}

/** The line of small actions under an item. */
export const ActionRow = ({ item, report, showMenu, showReply, showResend, showToggle }: Props) => {
  // A moment that has passed counts like none at all, so a later render drops the countdown.
  const willBeArchived = item.archivedAt && !item.archivedAt.isPast();
  if (!showReply && !showResend && !showToggle && !willBeArchived) return null;
  return (
    <View style={[styles.actions, styles.spread]}>
      {showResend ? (
        <ChatItemResend reason={item.failure} onPress={() => report(ChatItemInteractionType.RESEND)} />
      ) : (
        showReply && <Replies item={item} report={report} showMenu={showMenu} />
      )}
      {showToggle && <ResponsesToggle item={item} />}
      {willBeArchived && <ChatItemAutoArchive item={item} />}
    </View>
  );
};

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', alignItems: 'center', columnGap: spacingScale.small },
  spread: { flexWrap: 'wrap', justifyContent: 'space-between' },
});
