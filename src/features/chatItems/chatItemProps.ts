import type { Ref, RefObject } from 'react';
import type { RichTextInputHandle, RichTextToolbar } from '@/features/richText/handle';
import type { ChatItem } from '@/models/chatItem';
import type { ISRL } from '@/models/isrl';
import type { ChatHandle } from './chatNode';
import type { OnChatItemInteraction } from './interactions';

export type OnMediaPress = (
  mediaUrls: string[],
  index: number,
  chatItem: ChatItem,
  isCreatedByCurrentUser: boolean,
) => void;

/** The host's operations on the case's note. The menu only asks whether findings can be added. */
export interface NoteInteractions {
  addNewFinding?: unknown;
}

/** What the view of an item's content offers; each has its own share of it. */
export interface ChatItemContentHandle {
  item: ChatItem;
  showMenu?(): void;
  /** The media as they are edited in place. */
  media?: ChatItem['media'];
  setMedia?(media: ChatItem['media']): void;
  /** The field in which the item is edited in place. */
  getInput?(): RichTextInputHandle | null;
}

export interface ChatItemViewHandle extends ChatItemContentHandle {
  /** Closes the row's swipe. */
  cancel(): void;
}

export interface ChatItemViewProps {
  item: ChatItem;
  /** The case whose chat this is. */
  contextIsrl?: ISRL | null;
  chatUuid?: string | null;
  /** A chat that keeps its drafts under a key of its own may always be written in. */
  customDraftChatUuid?: string | null;
  chatRef?: RefObject<ChatHandle | null>;
  /** Fields inside an item are formatted by the composer's toolbar. */
  chatInputRef?: RefObject<{ toolbarRef?: RefObject<RichTextToolbar | null> } | null>;
  enablePress?: boolean;
  swipeable?: boolean;
  showMenuItems?: boolean;
  /** Quotes the parent above the item. */
  showParent?: boolean;
  /** A small photo beside the name, in place of the column of photos. */
  renderInlineImageWithName?: boolean;
  /** The form in which an item is quoted. */
  renderReducedSize?: boolean;
  truncateMessage?: boolean;
  disableInlineEditing?: boolean;
  noteInteractions?: NoteInteractions;
  onInteraction?: OnChatItemInteraction;
  onImageMessagePress?: OnMediaPress;
  onSwipeStart?(): void;
  onLongPress?(): void;
  /** Of a field inside the item. */
  onFocus?(): void;
  onBlur?(): void;
  ref?: Ref<ChatItemViewHandle>;
}
