/*
 * Draws a finding in one of three ways: from the case's note, as fields edited in place, or as
 * plain text. The item's message seeds a local draft that the in-place fields change; the draft
 * marks unsaved work and feeds the link previews. Saving happens elsewhere, through the handle
 * given to `ref`, which offers the media and the input. `arrange` gives the last two ways the same
 * layout.
 */
import { type ReactNode, useImperativeHandle, useRef } from 'react';
import { View } from 'react-native';
import { t } from '@/base/strings';
import { titleCase } from '@/base/text';
import { ChatItemFindingRichTextInput } from '@/features/richText/ChatItemFindingRichTextInput';
import { splitFinding } from '@/features/richText/finding';
import type { RichTextInputHandle } from '@/features/richText/handle';
import { readRichText } from '@/features/richText/richText';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useSyncedState } from '@/ui/hooks/state';
import { TextClass, textClassStyles } from '@/ui/text/textClasses';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { BodyText } from '../content/ContentCard';
import type { ContentProps } from '../contentProps';
import { ChatItemInteractionType } from '../interactions';
import { itemStyles, PHOTO_GAP, sizesOf } from '../itemStyles';
import { LinkPreviews } from '../LinkPreviews';
import { CHAT_ITEM_AGENT_PHOTO_SIZE } from '../sizes';
import { FindingFromNote } from './FindingFromNote';
import { FindingLayout } from './FindingLayout';

const TITLE_SCALE = 1.1;
const UNTITLED = t('chat_input_placeholder_finding_title');
const NO_BODY = t('chat_input_placeholder_finding_body');
/**
 * The line break makes it read like a stored finding, so it splits into title and body in the same
 * way.
 */
const DELETED = `${titleCase(t('deleted_note_title'))}\n${t('deleted_note_body')}`;

/** An entry of the case's note: its first line is the title. Where it is edited in place, the composer saves it. */
export const ChatItemFinding = ({ ref, ...props }: ContentProps) => {
  const { item, contextIsrl, flags, report, renderReducedSize: isReduced } = props;
  const theme = useTheme();
  const { muted } = useStyles(itemStyles);
  const message = item.deletedAt ? DELETED : (item.message ?? '');
  const [draft, setDraft] = useSyncedState(message);
  const [media, setMedia] = useSyncedState(item.media);
  const input = useRef<RichTextInputHandle>(null);
  // `getInput` is a function because a ref changes without a render: the caller gets the input as
  // it is when asked, or null where no fields are drawn.
  useImperativeHandle(ref, () => ({ media, setMedia, getInput: () => input.current }), [media, setMedia]);

  // Fields that kept an older text would save it over somebody else's edit.
  useChangeEffect(message, (stored) => {
    // The stored text is taken apart first, as the fields take plain text and its markup
    // separately. Outside in-place editing there is no input, and the call is skipped.
    const { plaintext, markupMetadata } = readRichText(stored);
    input.current?.setPlaintextAndMarkupMetadata(plaintext, markupMetadata);
  });

  const titleClass = sizesOf(isReduced).body;
  // The title follows the body's size, so it shrinks along in a quoted item: a body of 20 gives a
  // title of 22.
  const titleStyle = { fontSize: textClassStyles(theme, titleClass).fontSize * TITLE_SCALE };
  // A reduced item is never edited in place, whatever the flag says.
  const isInline = flags.CHAT_ITEM_INLINE_EDITING && !isReduced;
  const arrange = (title: ReactNode, body: ReactNode) => (
    <FindingLayout {...props} title={title} body={body} isUnsaved={isInline && draft !== message} />
  );

  const drawFinding = () => {
    // The order of the cases matters: the note comes before in-place editing when both flags are
    // on. A deleted finding passes this by, as its replacement text is in `message` and not in the
    // note.
    if (flags.CHAT_INPUT_NOTE_EDITOR && !item.deletedAt)
      return <FindingFromNote item={item} contextIsrl={contextIsrl} />;
    if (isInline) {
      return (
        <ChatItemFindingRichTextInput
          ref={input}
          message={message}
          placeholder={`${UNTITLED}\n${NO_BODY}`}
          toolbarRef={props.chatInputRef?.current?.toolbarRef}
          contextIsrl={contextIsrl}
          editable={props.isWritable && !props.disableInlineEditing && !item.deletedAt}
          textType={TextClass.p3}
          titleProps={{ textStyle: titleStyle }}
          arrange={arrange}
          onChangeMessage={setDraft}
          onFocus={() => {
            report(ChatItemInteractionType.EDIT_INLINE);
            props.onFocus?.();
          }}
          onBlur={() => {
            // Leaving the fields reports the end of editing but doesn't reset the draft here, so
            // changed text can still show as unsaved.
            report(ChatItemInteractionType.CANCEL);
            props.onBlur?.();
          }}
        />
      );
    }
    // Title and body are checked apart, so a finding with a title alone shows a muted placeholder
    // for its body.
    const { title, body } = splitFinding(readRichText(message));
    return arrange(
      <BodyText isReduced={isReduced} isBold style={[titleStyle, !title.message && muted]}>
        {title.message || UNTITLED}
      </BodyText>,
      <BodyText
        isReduced={isReduced}
        numberOfLines={props.truncateMessage ? 3 : undefined}
        style={!body.message && muted}
      >
        {body.message || NO_BODY}
      </BodyText>,
    );
  };

  // The previews follow the draft and so change while the user types. The margin of photo plus gap
  // sets them in from the left edge.
  return (
    <View>
      {props.quotedParent}
      {drawFinding()}
      {!isReduced && (
        <View style={{ marginLeft: CHAT_ITEM_AGENT_PHOTO_SIZE + PHOTO_GAP }}>
          <LinkPreviews item={item} text={draft} />
        </View>
      )}
    </View>
  );
};
