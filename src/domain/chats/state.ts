import type { MediaMap } from '@/domain/media/actions';
import type { ChatData } from '@/models/chat';
import type { ChatItem } from '@/models/chatItem';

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

/** The name of the half-made changes to an item, beside which the chat's own draft stays as it is. */
export const editNameOf = (chatUuid: string, { clientGeneratedId }: ChatItem = {}) => ({
  of: `edits ${chatUuid}`,
  key: clientGeneratedId ?? '',
});

export interface EditDraft {
  message: string;
  /** An earlier version kept none. */
  media?: MediaMap;
  /** They were left for something else in the same composer. */
  isAside?: boolean;
}
