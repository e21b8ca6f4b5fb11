/*
 * Lays out the mode selector, the tools that fit the mode, and the price and send buttons in one
 * row. The host owns the mode, the context list and the sending, and is told of presses through
 * callbacks. Active tags, the AI count and a busy flag are also held here, so that the row can
 * change before the host renders again. Presses on the send button and calls through the ref run
 * the same submit, which checks whether sending is possible at all.
 */
import { type Ref, type RefObject, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type ViewProps } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { NoteEditorToolbar } from '@/features/notes/editor/NoteEditorToolbar';
import type { ToolbarFlags } from '@/features/notes/editor/protocol';
import type { NoteEditorHandle } from '@/features/notes/editor/types';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { ToolButton } from '@/ui/button/ToolButton';
import { useComponentHeight } from '@/ui/hooks/sizes';
import { useSyncedState } from '@/ui/hooks/state';
import { IconType } from '@/ui/icons/Icon';
import { keepFocus } from '@/ui/press/keepFocus';
import { usePause } from '@/ui/press/usePause';
import { Spinner } from '@/ui/progress/Spinner';
import { useTheme } from '@/ui/theme/useTheme';
import type { CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';
import { ChatInputContentTypeSelector } from '../ChatInputContentTypeSelector';
import type { ChatInputToolbarHandle, Mode, ModeToggles } from '../types';
import { AiCountButton } from './AiCountButton';
import { FormattingToggles } from './FormattingToggles';
import { QueryPrice } from './QueryPrice';
import { SendButtons } from './SendButtons';

const { FINDING, QUESTION, SEARCH } = ChatItemContentType_Client;

interface Props extends Pick<ViewProps, 'onLayout' | 'onFocus' | 'onBlur'> {
  ref?: Ref<ChatInputToolbarHandle>;
  chatItemContentType: Mode;
  chatItemContentTypeToggleOverrides?: ModeToggles;
  showIconLabel?: boolean;
  hideChatItemTypeSelector?: boolean;
  activeRichTextXmlTags?: readonly string[];
  /**
   * Where the count starts. A choice in the dialog changes the row's own copy first and is then
   * reported to the host.
   */
  numMachinesDesired?: number;
  editable?: boolean;
  isEditing?: boolean;
  /** The last question is still being sent. */
  isWaiting?: boolean;
  isImagePickerOpened?: boolean;
  sendDisabled?: boolean;
  /** What a question's context can be chosen from. */
  hasChatItems?: boolean;
  /**
   * The host decides this; the row only asks for a change through onToggleContextSelection.
   */
  showsContext?: boolean;
  /**
   * Gets the focus back when the dialog for the AI count ends.
   */
  textInputRef?: RefObject<{ focus(): void } | null>;
  noteEditorRef?: RefObject<NoteEditorHandle | null>;
  noteEditorToolbarFlags?: ToolbarFlags;
  /**
   * Without it the media button is disabled.
   */
  onImageButtonPress?(args: { chatItemContentType: Mode }): void;
  onRichTextXmlTagPress?(args: { tag: string }): void;
  onSetChatItemContentType?(mode: Mode): void;
  onToggleModeList?(isOpen: boolean): void;
  onToggleContextSelection?(args: { isToggled: boolean }): void;
  onSetNumMachinesDesired?(args: { numMachinesDesired: number }): void;
  onCancelEdit?(): void;
  /** Gives false when there was nothing to send. */
  onSubmit?(): unknown;
}

/**
 * One shared list, so that the default stays the same object from render to render. A new [] each
 * time would look like a change wherever lists are compared by identity.
 */
const NO_TAGS: readonly string[] = [];

/** The row under the composer's field: the mode, the tools of that mode, and the way to send. */
export const ChatInputToolbar = ({
  ref,
  chatItemContentType: mode,
  activeRichTextXmlTags = NO_TAGS,
  numMachinesDesired = 3,
  editable = true,
  noteEditorRef: editor,
  onImageButtonPress,
  ...props
}: Props) => {
  const { colors } = useTheme();
  const selector = useRef<CvnTooltipHandle>(null);
  // The measured height of the selector is passed on to the note editor's toolbar, so the row
  // keeps its height as the mode changes. At 0, when nothing has been measured, no height is set.
  const [selectorHeight, onSelectorLayout] = useComponentHeight();
  // Set from the prop, and also through the ref by whoever follows the cursor in the field.
  const [activeTags, setActiveTags] = useSyncedState(activeRichTextXmlTags);
  const [aiCount, setAiCount] = useSyncedState(numMachinesDesired);
  // Set through the ref with setShowSubmitButtonSpinner. It and isWaiting each suffice to block
  // sending and show the spinner.
  const [isHostBusy, setIsHostBusy] = useState(false);
  const isBusy = isHostBusy || props.isWaiting === true;
  const pause = usePause();
  // Both are needed: with the flag on, a mode other than FINDING still gets the plain tools.
  const isInNoteEditor = useFeatureFlags().CHAT_INPUT_NOTE_EDITOR && mode === FINDING;
  const isAsking = mode === QUESTION;

  // The order matters: onSubmit comes last in the condition, so it runs only when nothing else
  // forbids sending. Only an exact false stops the rest; undefined, also from a missing onSubmit,
  // counts as sent. The pause and the closing of the context list therefore never follow a press
  // that sent nothing.
  const submit = () => {
    // The half-written message that comes back when an edit is saved does not go with it.
    if (isBusy || mode === SEARCH || pause.isOn() || props.onSubmit?.() === false) return;
    if (props.isEditing) pause.begin();
    if (props.showsContext) props.onToggleContextSelection?.({ isToggled: false });
  };

  // Without a dependency list the handle is made anew at each render, so a submit through the ref
  // sees the current mode, props and busy state.
  useImperativeHandle(ref, () => ({
    submit,
    setActiveRichTextXmlTags: setActiveTags,
    setShowSubmitButtonSpinner: setIsHostBusy,
    // The selector may be hidden by the host, in which case the call does nothing.
    toggleChatItemContentTypeSelectorTooltip: ({ toggled }) =>
      void selector.current?.[toggled ? 'show' : 'hide'](),
  }));

  const askingTools = (
    <>
      <AiCountButton
        count={aiCount}
        disabled={!editable || isBusy}
        onReturn={() => props.textInputRef?.current?.focus()}
        onChoose={(count) => {
          // The own copy comes first, so button and price follow the choice even if the host does
          // not pass a new count.
          setAiCount(count);
          props.onSetNumMachinesDesired?.({ numMachinesDesired: count });
        }}
      />
      {props.hasChatItems && (
        <ToolButton
          icon={IconType.MULTISELECT}
          iconSize={15}
          title={t(props.showsContext ? 'hide_context' : 'show_context')}
          onPress={() => props.onToggleContextSelection?.({ isToggled: !props.showsContext })}
        />
      )}
    </>
  );

  // The note editor brings its own toolbar, whose presses look up the editor at the time of the
  // press, as it may not be mounted yet. Other modes share the media button, followed by the
  // asking tools for a question or the formatting toggles for the rest.
  const tools = isInNoteEditor ? (
    <NoteEditorToolbar
      hideDismissKeyboard
      toolbarFlags={props.noteEditorToolbarFlags}
      onPressMedia={() => editor?.current?.openImagePicker()}
      onPressDedent={() => editor?.current?.dedent()}
      onPressIndent={() => editor?.current?.indent()}
      onPressUndo={() => editor?.current?.undo()}
      onPressRedo={() => editor?.current?.redo()}
      style={selectorHeight > 0 && { height: selectorHeight }}
    />
  ) : (
    <ScrollView horizontal keyboardShouldPersistTaps="always" showsHorizontalScrollIndicator={false}>
      <ToolButton
        icon={IconType.MEDIA}
        aria-label={t('chat_input_add_media')}
        color={props.isImagePickerOpened ? colors.blue : undefined}
        disabled={!editable || !onImageButtonPress || isBusy}
        onPress={() => onImageButtonPress?.({ chatItemContentType: mode })}
      />
      {isAsking ? (
        askingTools
      ) : (
        <FormattingToggles
          activeTags={activeTags}
          disabled={!editable}
          onPress={props.onRichTextXmlTagPress}
        />
      )}
    </ScrollView>
  );

  // The spinner stands in for price, cancel and send together, so an edit cannot be cancelled from
  // here while busy. A price appears only for a new question, since an edit shows none.
  const sending = isBusy ? (
    <Spinner style={styles.spinner} />
  ) : (
    <>
      {isAsking && !props.isEditing && <QueryPrice numMachineAgents={aiCount} />}
      <SendButtons
        isEditing={props.isEditing}
        canCancel={!isInNoteEditor}
        disabled={props.sendDisabled}
        onCancel={props.onCancelEdit}
        onSubmit={submit}
      />
    </>
  );

  // In search mode only the selector is left, without the padding that lines the row up with a
  // field.
  return (
    <View
      {...keepFocus}
      onLayout={props.onLayout}
      onFocus={props.onFocus}
      onBlur={props.onBlur}
      style={[styles.row, mode !== SEARCH && styles.underField]}
    >
      {!props.hideChatItemTypeSelector && (
        <ChatInputContentTypeSelector
          ref={selector}
          chatItemContentType={mode}
          chatItemContentTypeToggleOverrides={props.chatItemContentTypeToggleOverrides}
          showIconLabel={props.showIconLabel}
          pressableCompProps={{ onLayout: onSelectorLayout }}
          onSetChatItemContentType={props.onSetChatItemContentType}
          onToggle={props.onToggleModeList}
          innerStyle={styles.selector}
        />
      )}
      {mode !== SEARCH && tools}
      {mode !== SEARCH && sending}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[1] },
  // The buttons' own padding makes up the rest of the field's margin.
  underField: { paddingHorizontal: spacingScale[2], paddingBottom: spacingScale[1], overflow: 'hidden' },
  selector: { paddingHorizontal: spacingScale[2] },
  spinner: { width: 36, height: 36 },
});
