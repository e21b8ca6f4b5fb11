import { type RefObject, useLayoutEffect, useRef } from 'react';
import type { TextInputKeyPressEvent } from 'react-native';
import { type StringKey, t } from '@/base/strings';
import { ChatItemFindingRichTextInput } from '@/features/richText/ChatItemFindingRichTextInput';
import {
  ChatItemRichTextInput,
  type ChatItemRichTextInputProps,
} from '@/features/richText/ChatItemRichTextInput';
import type { RichTextInputHandle } from '@/features/richText/handle';
import { readRichText } from '@/features/richText/richText';
import { ChatItemContentType_Client } from '@/models/chatItem';
import type { ChatItemSelectionReason } from '@/models/chatItemSelection';
import { LIST_XML_TAG_SET } from '@/models/markup/tags';
import { useWindowHeight } from '@/ui/hooks/sizes';
import { keystrokeOf } from '@/ui/input/keys';
import { NativeKeyEvent } from '@/ui/input/TextInput';
import { isTouched } from '@/ui/keyboard/isTouched';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import { noOutline } from '@/ui/motion/webStyles';
import { TestId } from '@/ui/testId';
import { useTheme } from '@/ui/theme/useTheme';
import { chatInputStyles } from './chatInputStyles';
import type { Mode } from './types';

const { FINDING, MESSAGE, SEARCH } = ChatItemContentType_Client;

interface Props extends Omit<ChatItemRichTextInputProps, 'onScroll'> {
  inputRef: RefObject<RichTextInputHandle | null>;
  mode: Mode;
  /** What a new field starts from. */
  message: string;
  replyReason?: ChatItemSelectionReason;
  /** A finding may take all the height that there is. */
  isUnbounded: boolean;
  onSend(): void;
}

const MESSAGE_PLACEHOLDERS: Record<ChatItemSelectionReason, StringKey> = {
  REPLY_NESTED: 'chat_input_placeholder_message_reply_nested',
  REPLY_THREADED: 'chat_input_placeholder_message_reply_threaded',
  REPLY_AUTO: 'chat_input_placeholder_message_reply_auto',
  MULTISELECT: 'chat_input_placeholder_message_new_thread',
};

/** Of the window above the keyboard; a longer text scrolls, and leaves the chat in view. */
const MAX_PART_OF_WINDOW = 0.3;

/** The field that a mode is written in. */
export const ComposerField = ({
  inputRef,
  mode,
  message,
  replyReason,
  isUnbounded,
  onSend,
  ...rest
}: Props) => {
  const theme = useTheme();
  const styles = chatInputStyles(theme);
  const maxHeight = MAX_PART_OF_WINDOW * (useWindowHeight() - useKeyboardHeight());
  // Messages and questions share one field, which so keeps its cursor and its keyboard between them.
  const kind = mode === FINDING || mode === SEARCH ? mode : MESSAGE;

  const hasFocus = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a field of another kind takes over the focus
  useLayoutEffect(() => {
    rest.toolbarRef?.current?.setActiveRichTextXmlTags([]);
    if (hasFocus.current) inputRef.current?.focus();
  }, [kind, inputRef]);

  /** With real keys Enter sends, unless lines are what is being written: then it takes Control or Command too. */
  const sendOnEnter = (event: TextInputKeyPressEvent) => {
    const stroke = keystrokeOf(event);
    if (stroke?.key !== NativeKeyEvent.ENTER || stroke.shiftKey || mode === SEARCH) return;
    const isInList = inputRef.current?.activeRichTextXmlTags.some((tag) => LIST_XML_TAG_SET.has(tag));
    const makesLine = mode === FINDING || isInList || isTouched();
    if (makesLine && !stroke.ctrlKey && !stroke.metaKey) return;
    event.preventDefault();
    onSend();
  };

  const shared: Omit<ChatItemRichTextInputProps, 'onScroll'> = {
    ...rest,
    ref: inputRef,
    testID: TestId.INPUT,
    isKeptElsewhere: true,
    syncValueWithProp: false,
    placeholderTextColor: rest.editable ? theme.colors.placeholder : theme.colors.disabled,
    // The cursor, and the toolbar that comes with it, show where the focus is.
    customStyle: noOutline,
    onKeyPress: sendOnEnter,
    onFocus: (event) => {
      hasFocus.current = true;
      rest.onFocus?.(event);
    },
    onBlur: (event) => {
      hasFocus.current = false;
      rest.onBlur?.(event);
    },
  };

  if (kind === FINDING) {
    return (
      <ChatItemFindingRichTextInput
        {...shared}
        message={message}
        placeholder={t('chat_input_placeholder_note')}
        style={!isUnbounded && { maxHeight }}
        contentContainerStyle={styles.finding}
      />
    );
  }
  const { plaintext, markupMetadata } = readRichText(message);
  const placeholder = t(
    mode === MESSAGE ? MESSAGE_PLACEHOLDERS[replyReason ?? 'MULTISELECT'] : 'whats_on_your_mind',
  );
  return (
    <ChatItemRichTextInput
      key={kind}
      {...shared}
      {...{ plaintext, markupMetadata, placeholder }}
      aria-label={placeholder}
      multiline={kind !== SEARCH}
      autoExpand={false}
      maximumHeight={maxHeight}
      textStyle={styles.text}
    />
  );
};
