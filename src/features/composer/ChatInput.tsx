/*
 * Draws the place where a chat item is written and joins the hooks that do the work behind it. The
 * text, mode and number of machines live in writing.held; the hooks for modes, selection, editing
 * and sending all get the same writing object, so they act on one state. Enter in the field goes
 * to the toolbar's submit, and the toolbar's onSubmit goes to send, which gets the functions that
 * close an edit and reset the context. Depending on mode and flags, the text comes from the plain
 * field, the note editor, a custom input of the host or the row that is edited inline.
 */
import { useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { NoteEditor } from '@/features/notes/editor/NoteEditor';
import type { ToolbarFlags } from '@/features/notes/editor/protocol';
import type { NoteEditorHandle } from '@/features/notes/editor/types';
import { ChatItemContentType_Client } from '@/models/chatItem';
import type { AppState } from '@/runtime/store/state';
import { useInsets } from '@/ui/hooks/useInsets';
import { useLayer } from '@/ui/hooks/useLayer';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { ChatInputLinkPreviewCarousel } from './ChatInputLinkPreviewCarousel';
import { ComposerField } from './ComposerField';
import { ComposerShareBar } from './ComposerShareBar';
import { chatInputStyles } from './chatInputStyles';
import { toggleFormatting } from './formatting';
import { MediaStrip } from './MediaStrip';
import { SelectionCards } from './SelectionCards';
import { ChatInputToolbar } from './toolbar/ChatInputToolbar';
import type { ChatInputProps, ChatInputToolbarHandle } from './types';
import { useChatInputHandle } from './useChatInputHandle';
import { draftKeyOf, mediaOwnerOf } from './useDraft';
import { useEditing } from './useEditing';
import { useFocusWithin } from './useFocusWithin';
import { dismissKeyboard, useKeyboardSwipe } from './useKeyboardSwipe';
import { useModes } from './useModes';
import { useSelection } from './useSelection';
import { isSendDisabled, useIsWaiting, useSend } from './useSend';
import { useWriting } from './useWriting';

const { FINDING, QUESTION, SEARCH } = ChatItemContentType_Client;

/**
 * Used only while selection cards are shown; otherwise the strip gets undefined and keeps its own
 * size.
 */
const MEDIA_SIZE_BESIDE_CARDS = 60;

/**
 * Lives as long as its draft key, which ChatInput sets as the React key. State and refs in here
 * therefore never have to be reset for another chat.
 */
const Composer = ({ ref, ...props }: ChatInputProps) => {
  const { contextIsrl, editingInline, customInput, editable = true, selectedMediaMap = {} } = props;
  const styles = chatInputStyles(useTheme());
  const flags = useFeatureFlags({ contextIsrl });
  const mayComment = useSelector((state: AppState) =>
    itemSettingSelectors.allowedToComment(state, { contextIsrl }),
  );
  const isInsightCase = useSelector((state: AppState) =>
    itemSettingSelectors.isInsightCase(state, { contextIsrl }),
  );
  const { isKeyboardShowing } = useIsKeyboardShowing();
  const insets = useInsets();

  const frame = useRef<View>(null);
  const toolbarRef = useRef<ChatInputToolbarHandle>(null);
  const noteEditor = useRef<NoteEditorHandle>(null);
  // Undefined until the note editor reports for the first time which toolbar buttons apply.
  const [noteFlags, setNoteFlags] = useState<ToolbarFlags>();
  // Keeps the toolbar drawn while its mode list is open, even if the field has lost the focus by
  // then. Otherwise the list could vanish together with the toolbar that holds it.
  const [isChoosingMode, setIsChoosingMode] = useState(false);
  // Its handlers go to the field and to the toolbar alike, so focus in either one counts as focus
  // in the composer.
  const focus = useFocusWithin();

  const writing = useWriting(props);
  const { message, noteFindingId, chatItemContentType: mode, numMachinesDesired } = writing.held;
  const hasNoteEditor = flags.CHAT_INPUT_NOTE_EDITOR;
  // Takes both the flag and the mode: without the flag a finding is written in the ordinary field.
  const isInNoteEditor = hasNoteEditor && mode === FINDING;
  // An inline edit counts as well, although its text stands in the chat row and not in this field.
  const isEditing = Boolean(props.editingChatItem || editingInline);
  const hasMedia = Object.keys(selectedMediaMap).length > 0;

  const modes = useModes(props, writing, noteEditor);
  const selection = useSelection(props, writing);
  const edit = useEditing(props, writing);
  // Called after selection and edit, because it needs their functions to tidy up. The note editor
  // is passed only while it is the place being written in; with undefined, send has just the held
  // text to go by.
  const send = useSend(props, writing, {
    noteEditor: isInNoteEditor ? noteEditor : undefined,
    endEdit: edit.end,
    endContext: selection.startOver,
  });
  const isWaiting = useIsWaiting(props);
  // Any value of keyboardShouldPersistTaps turns the swipe off, as the check is for undefined and
  // not for a particular setting.
  const swipe = useKeyboardSwipe({
    disabled: props.keyboardShouldPersistTaps !== undefined || Boolean(customInput),
    hasNoteEditor,
    isInNoteEditor,
  });
  useChatInputHandle(ref, writing, edit.putAside, frame, toolbarRef, noteEditor);

  // The field is spared a drawing when only the item to answer changes, as it does with each incoming message.
  const onTyped = useStableCallback(writing.onTyped);
  const onMention = useStableCallback(modes.onMention);
  // Records the focus first and then tells the host, so a host that reacts at once finds the
  // composer already in use.
  const onFieldFocus = useStableCallback(() => {
    focus.handlers.onFocus();
    props.onFocus?.();
  });

  // Leaves the edit without ending it: the host is asked to take the item out of the props, and
  // the changes stay kept.
  const leaveEdit = () => {
    if (isKeyboardShowing) dismissKeyboard(hasNoteEditor);
    props.onEditCancel?.();
  };
  // Drops the changes first, while the props still name the item they belong to, and only then
  // lets the host close the edit.
  const cancelEdit = () => {
    edit.end();
    leaveEdit();
  };
  // Whoever only wants to leave the field loses nothing: the changes stand there again when the item is edited anew.
  useLayer({ isActive: focus.isFocused && isEditing, isTypingAid: true, onEscape: leaveEdit });

  // Stays below all hooks, since the right to comment can change between two drawings and React
  // needs the same hooks in each. A composer with a customDraftUuid is let through without that
  // right.
  if (!mayComment && !props.customDraftUuid) {
    return (
      <View style={[styles.wrapper, { paddingBottom: insets.bottom }, props.wrapperStyle]}>
        <Text type={TextClass.p4} isBold style={styles.viewOnly}>
          {t('chat_input_disabled')}
        </Text>
      </View>
    );
  }

  const isInUse = focus.isFocused || isChoosingMode || isInNoteEditor;
  // The bar gives way as soon as the composer is used. A draft that merely stands in the field
  // does not hide it.
  const showsShareBar = isInsightCase && !isKeyboardShowing && !isInUse;
  // An edit, some text or a file keeps the toolbar up after the focus is gone, so a half-written
  // message can still be sent. Even a lone blank counts as text here; whether it may be sent is
  // decided by isSendDisabled. A custom input has no toolbar at all.
  const toolbar = (isInUse || isEditing || message !== '' || hasMedia) && !customInput && (
    <ChatInputToolbar
      {...focus.handlers}
      {...{ editable, isEditing, isWaiting, numMachinesDesired }}
      ref={toolbarRef}
      textInputRef={writing.input}
      chatItemContentType={mode}
      chatItemContentTypeToggleOverrides={modes.offers}
      hideChatItemTypeSelector={editingInline}
      showIconLabel={mode !== SEARCH}
      isImagePickerOpened={props.isImagePickerOpened}
      hasChatItems={props.hasChatItems}
      showsContext={selection.showsContext}
      noteEditorRef={noteEditor}
      noteEditorToolbarFlags={noteFlags}
      sendDisabled={isSendDisabled(props, writing.held, isInNoteEditor)}
      // A question carries one picture at most.
      onImageButtonPress={mode === QUESTION && hasMedia ? undefined : props.onImageButtonPress}
      onRichTextXmlTagPress={({ tag }) => {
        const row = props.chatBodyRef?.current?.getFocusedChatItemRefCurrent();
        // During an inline edit the formatting belongs to the input of the focused row. If that
        // row or its input is not there, the press does nothing.
        const input = editingInline ? row?.getInput?.() : writing.input.current;
        if (input) toggleFormatting(input, tag);
      }}
      onSetChatItemContentType={modes.choose}
      onToggleModeList={(isOpen) => {
        setIsChoosingMode(isOpen);
        // Closing the list, with or without a choice, brings the focus back to the field.
        if (!isOpen) writing.focusSoon();
      }}
      onToggleContextSelection={selection.toggleContext}
      onSetNumMachinesDesired={writing.hold}
      onCancelEdit={cancelEdit}
      onSubmit={send}
    />
  );

  // Hidden by style and not unmounted while the note editor is in front, so the field and its ref
  // outlast a change of mode. The note editor is treated the same way the other way round.
  const field = (
    <View
      // A tap that just misses the field means nothing to what lies behind the composer.
      onStartShouldSetResponder={() => true}
      style={[styles.content, isInNoteEditor && styles.hidden, props.scrollViewContentContainerStyle]}
    >
      <View style={styles.inputRow}>
        {mode === SEARCH && toolbar}
        <View style={[styles.field, !editable && styles.untouchable]}>
          <ComposerField
            {...{ mode, message, toolbarRef, contextIsrl, editable }}
            inputRef={writing.input}
            replyReason={props.chatItemsSelected?.[0]?.reason}
            isUnbounded={flags.CHAT_ITEM_EDIT_FINDING_USE_MAX_HEIGHT}
            autoFocus={props.autoFocus}
            selectTextOnFocus={props.selectTextOnFocus}
            onFocus={onFieldFocus}
            onBlur={focus.handlers.onBlur}
            onChangeMessage={onTyped}
            onAutocomplete={onMention}
            onSend={() => toolbarRef.current?.submit()}
          />
        </View>
      </View>
      <MediaStrip
        mediaMap={selectedMediaMap}
        owner={mediaOwnerOf(props)}
        size={selection.shown.length > 0 ? MEDIA_SIZE_BESIDE_CARDS : undefined}
      />
    </View>
  );

  // An inline edit leaves out the field, the custom input, the previews and the note editor, so
  // that only the selection cards, the toolbar and the share bar can remain. The bottom inset is
  // added only while the keyboard is down, because a raised keyboard covers that part of the
  // screen.
  return (
    <View
      {...swipe}
      ref={frame}
      onLayout={({ nativeEvent: { layout } }) =>
        props.onSizeChange?.({ size: { width: layout.width, height: layout.height } })
      }
      style={[
        styles.wrapper,
        mode === FINDING && flags.CHAT_ITEM_EDIT_FINDING_USE_MAX_HEIGHT && styles.growing,
        showsShareBar && styles.withShareBar,
        !isKeyboardShowing && { paddingBottom: insets.bottom },
        props.wrapperStyle,
      ]}
    >
      {selection.shown.length > 0 && (
        <SelectionCards
          {...{ contextIsrl, editingInline }}
          chatRef={props.chatRef}
          chatUuid={props.chatUuid}
          entries={selection.shown}
          isLow={hasMedia}
          onRemove={selection.remove}
        />
      )}
      {!editingInline && mode !== SEARCH && (
        <ChatInputLinkPreviewCarousel
          message={message}
          style={styles.previews}
          linkPreviewStyle={styles.preview}
        />
      )}
      {!editingInline && (customInput || field)}
      {!editingInline && hasNoteEditor && (
        <ScrollView
          keyboardShouldPersistTaps="always"
          style={[styles.content, !isInNoteEditor && styles.hidden]}
        >
          <NoteEditor
            ref={noteEditor}
            itemIsrl={contextIsrl}
            findingId={noteFindingId}
            disabled={!isInNoteEditor}
            spotlightFindingOnly
            style={styles.noteEditor}
            useToolbar={false}
            onUpdateToolbarFlags={({ toolbarFlags }) => setNoteFlags(toolbarFlags)}
          />
        </ScrollView>
      )}
      {mode !== SEARCH && toolbar}
      {showsShareBar && (
        <ComposerShareBar contextIsrl={contextIsrl} onShareBarOptionPress={props.onShareBarOptionPress} />
      )}
    </View>
  );
};

/** Where a chat's next item is written. Another chat gets a composer of its own, which starts from its own draft. */
export const ChatInput = (props: ChatInputProps) => <Composer key={draftKeyOf(props)} {...props} />;
