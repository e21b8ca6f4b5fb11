import type { ChatData } from '@/models/chat';

/** By chat key. */
export type ChatsState = Readonly<Record<string, ChatData>>;

declare module '@/runtime/store/state' {
  interface AppState {
    CHATS?: ChatsState;
  }
}

export const INITIAL_CHATS_STATE: ChatsState = {};

export const getChatKey = (chatUuid: string) => chatUuid;

/** Begins the key of a message for which there is no chat yet. */
export const NEW_MESSAGE_PREFIX = 'draft-';

const editPrefixOf = (chatUuid: string) => `edit-${chatUuid}-`;

/** The key of the half-made changes to an item, beside which the chat's own draft stays as it is. */
export const editKeyOf = (chatUuid: string, itemId: number) => editPrefixOf(chatUuid) + itemId;

/** Those of the items that were being edited when the chat was left. */
export const editKeysOf = (chats: ChatsState, chatUuid: string) =>
  Object.keys(chats).filter((key) => key.startsWith(editPrefixOf(chatUuid)));

/** Whether the changes were left for something else in the same composer. They are kept without a content type then. */
export const isPutAside = (edit?: ChatData) => edit?.draftChatItemContentType === null;
