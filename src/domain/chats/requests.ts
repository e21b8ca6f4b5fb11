import type { ServiceError } from '@/base/apiErrors';
import type { Found } from '@/domain/economy/actions';
import type { Chat } from '@/models/chat';
import type { ChatItem } from '@/models/chatItem';
import type { Item } from '@/models/item';
import type { Callbacks } from '@/runtime/callbacks';
import type { ChatItemsOptions, ChatOptions, InitializeQuery } from './query';

type Request<Result = void> = { chatUuid: string } & Callbacks<Result>;

type Load<Result> = Omit<Request<Result>, 'alwaysCallback'> & {
  /** With `noOp` the request was given up, and neither of the other two was called. */
  alwaysCallback?: (end?: { noOp: boolean }) => void;
  /** Gives the request up, and its place to the next one. No callback is called then. */
  signal?: AbortSignal;
};

export type GetChat = Request<{ chat: Chat }> & { options: ChatOptions };

export type InitializeChat = Load<{ chat: Chat; chatItems: ChatItem[] }> & { options?: InitializeQuery };

export type GetChatItems = Request<{ chatItems: ChatItem[] }> & {
  /** Without it the page replaces the chat's items. */
  getOnlyOlderChatItems?: boolean;
  options?: ChatItemsOptions;
};

export type GetMoreChatItems = Load<{ chatItems: ChatItem[] }> & { options?: ChatItemsOptions };

export interface Created extends Found {
  chatItem: ChatItem;
  /** These two only where the item opened a thread. */
  newChatItemThread?: ChatItem | null;
  updatedSiblingChatItem?: ChatItem | null;
}

export type Creation = Request<Created> & { autoArchive?: boolean };

export type CreateNewChatItem = Creation & { newChatItem: ChatItem; parentChatItem?: ChatItem | null };

export type CreateThreadedChatItem = Creation & { newChatItem: ChatItem; siblingChatItem?: ChatItem | null };

export type ResendChatItem = Creation & {
  resendChatItem: ChatItem;
  siblingChatItem?: ChatItem | null;
  parentChatItem?: ChatItem | null;
};

export type ChatItemChange = Pick<ChatItem, 'message' | 'media' | 'instructionMessages' | 'parentId'>;

export type UpdateChatItem = Request<{ chatItem: ChatItem }> & {
  itemId: number;
  /** Without it, what was changed before is sent again. */
  data?: ChatItemChange;
  /** What the author saw as they began: the message may have been changed since, on another device. */
  seen?: ChatItemChange;
};

export type RevertChatItem = Request & { itemId: number };

type OfReaction = { chatUuid: string; chatItemId: number } & Callbacks<unknown, ServiceError[]>;

export type AddReaction = OfReaction & {
  emoji: string;
  /** The client's id of a reaction that is sent again. */
  sentAs?: string;
};

export type DeleteReaction = OfReaction & {
  chatItemReactionId?: number | null;
  chatItemReactionClientGeneratedId?: string | null;
  /** Tells which one is taken back again. */
  emoji?: string;
};

/** Names the item by itself, or by its two ids. */
export type OfChatItem = Request & {
  chatItem?: ChatItem | null;
  chatItemId?: number;
  chatItemClientGeneratedId?: string;
};

export type ConvertToItem = Request<{ item: Item }> & { chatItemId: number };
