/*
 * Stands at the end of a branch as an invitation to answer. A press either reports a threaded
 * reply, which leaves the writing to the host, or, with inline editing on, swaps the invitation
 * for a field in the same place. The parent reaches that field and the edited media through the
 * ref, and learns of focus and blur through report.
 */
import { useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { ChatItemRichTextInput } from '@/features/richText/ChatItemRichTextInput';
import type { RichTextInputHandle } from '@/features/richText/handle';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useSyncedState } from '@/ui/hooks/state';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useStyles } from '@/ui/theme/useTheme';
import type { ContentProps } from './contentProps';
import { ChatItemInteractionType } from './interactions';
import { itemStyles } from './itemStyles';
import { CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE } from './sizes';

const { CANCEL, EDIT_INLINE, REPLY_THREADED } = ChatItemInteractionType;

/** Invites the user to answer at the end of a branch: in the composer, or in a field right here. */
export const ChatItemResponse = ({
  ref,
  item,
  flags,
  report,
  enablePress = true,
  ...props
}: ContentProps) => {
  const styles = useStyles(itemStyles);
  const myIsrl = useSelector(myUserSelectors.isrl);
  const [media, setMedia] = useSyncedState(item.media);
  // Goes only from false to true: once opened, the field stays after a blur, until the component
  // unmounts.
  const [isEditing, setIsEditing] = useState(false);
  const input = useRef<RichTextInputHandle>(null);
  // The input is looked up at each call, not when the handle is made, so getInput gives null
  // before the field is there and the field itself afterwards.
  useImperativeHandle(ref, () => ({ media, setMedia, getInput: () => input.current }), [media, setMedia]);
  // The field exists only after the render that isEditing brings about, so it can't be focused in
  // the press handler itself.
  useChangeEffect(isEditing, () => input.current?.focus());

  const row = [styles.header, styles.row];
  const photo = (
    <AgentPhoto
      aria-hidden
      agentIsrl={myIsrl}
      size={CHAT_ITEM_INLINE_AGENT_PHOTO_SIZE}
      isPressDisabledOverride
    />
  );
  if (!isEditing) {
    return (
      <CvnPressableOpacity
        disabled={!enablePress}
        onPress={() => (flags.CHAT_ITEM_INLINE_EDITING ? setIsEditing(true) : report(REPLY_THREADED))}
        style={row}
      >
        {photo}
        <Text type={TextClass.p3} style={styles.muted}>
          {t('add_response')}
        </Text>
      </CvnPressableOpacity>
    );
  }
  return (
    <View style={row}>
      {photo}
      <View style={styles.main}>
        <ChatItemRichTextInput
          ref={input}
          toolbarRef={props.chatInputRef?.current?.toolbarRef}
          contextIsrl={props.contextIsrl}
          textType={TextClass.p3}
          aria-label={t('add_response')}
          placeholder={t('add_response')}
          scrollEnabled={false}
          editable={!props.disableInlineEditing}
          onFocus={() => {
            // Both reports go out before the host's own onFocus, first that the item is edited in
            // place, then that the answer belongs to the thread.
            report(EDIT_INLINE);
            report(REPLY_THREADED);
            props.onFocus?.();
          }}
          onBlur={() => {
            // Sent at every blur, also when text has been typed; the field stays open.
            report(CANCEL);
            props.onBlur?.();
          }}
        />
      </View>
    </View>
  );
};
