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
