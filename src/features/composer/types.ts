import type { ReactNode, Ref, RefObject } from 'react';
import type { StyleProp, View, ViewStyle } from 'react-native';
import type { MediaMap } from '@/domain/media/actions';
import type { ChatItemViewHandle } from '@/features/chatItems/chatItemProps';
import type { ChatBodyHandle, ChatHandle } from '@/features/chatItems/chatNode';
import type { NoteEditorHandle } from '@/features/notes/editor/types';
import type { RichTextInputHandle, RichTextToolbar } from '@/features/richText/handle';
import type { ShareBarOption } from '@/features/sharing/shareBarOptions';
import type { Addressee } from '@/models/chat';
import type { ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import type { ChatItemSelection } from '@/models/chatItemSelection';
import type { ISRL } from '@/models/isrl';
import type { Size } from '@/ui/hooks/sizes';

/** What is being written. An item that is edited brings its own kind. */
export type Mode = ChatItemContentType_Client;
export type ModeToggles = Partial<Record<Mode, boolean>>;

type Maybe<Value> = Value | null | undefined;

export interface ChatInputToolbarHandle extends RichTextToolbar {
  /** A press on the send button, if there is one that can be pressed. */
  submit(): void;
  setShowSubmitButtonSpinner(show: boolean): void;
  toggleChatItemContentTypeSelectorTooltip(args: { toggled: boolean }): void;
}

export interface ChatInputHandle
  extends Pick<View, 'measure' | 'measureInWindow' | 'measureLayout'>,
    Pick<RichTextInputHandle, 'isFocused' | 'focus' | 'blur' | 'getValue' | 'setNativeProps'> {
  /** The draft comes back where an item is edited in its place. */
  putEditAside(): void;
  /** Sets the mode and nothing else. */
  setChatItemContentType(mode: Mode): void;
  /** As if the markup text had been typed. */
  setMessage(message: string): void;
  clearDraft(): void;
  toolbarRef: RefObject<ChatInputToolbarHandle | null>;
  noteEditorRef: RefObject<NoteEditorHandle | null>;
}

export interface ChatInputProps {
  ref?: Ref<ChatInputHandle>;
  chatUuid?: Maybe<string>;
  /** For a chat that does not exist yet: the key of its draft. Anybody may then write and ask. */
  customDraftUuid?: string;
  /** Chosen beside the composer, and kept with its draft. */
  addressee?: Addressee;
  contextIsrl?: Maybe<ISRL>;
  chatRef?: RefObject<ChatHandle | null>;
  chatBodyRef?: RefObject<ChatBodyHandle<ChatItemViewHandle> | null>;
  autoFocus?: boolean;
  defaultChatItemContentType?: Mode;
  chatItemContentTypeToggleOverrides?: ModeToggles;
  editingChatItem?: Maybe<ChatItem>;
  /** An item is being edited in its own row. */
  editingInline?: boolean;
  isImagePickerOpened?: boolean;
  /** Wins over the stored draft. */
  defaultMessage?: string;
  selectTextOnFocus?: boolean;
  selectedMediaMap?: MediaMap;
  hasChatItems?: boolean;
  /** Missing where something else stands at the end of the chat. */
  newestMessage?: ChatItem;
  chatItemsSelected?: readonly ChatItemSelection[];
  /** With any value, no swipe closes the keyboard. */
  keyboardShouldPersistTaps?: unknown;
  /** In place of field, media and toolbar. */
  customInput?: ReactNode;
  editable?: boolean;
  wrapperStyle?: StyleProp<ViewStyle>;
  scrollViewContentContainerStyle?: StyleProp<ViewStyle>;
  onSizeChange?(args: { size: Size }): void;
  onEditCancel?(): void;
  onFocus?(): void;
  onImageButtonPress?(args: { chatItemContentType: Mode }): void;
  /** May come a while after the press, also when the composer is gone: a question's note is made first. */
  onSubmit?(args: { submittedChatItem: ChatItem; wasEditing: boolean }): void;
  onChangeMessage?(args: { message: string }): void;
  /** Another composer of the same chat has changed what the draft refers to. */
  onOtherChoices?(): void;
  onCancelSelectedChatItems?(args: { chatItems: ChatItem[] }): void;
  onChatItemContentTypeChange?(args: { chatItemContentType: Mode }): void;
  onShareBarOptionPress?(args: { option: ShareBarOption }): void;
}
