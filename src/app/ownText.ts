import { captureException } from '@/base/reports';
import { STORAGE_KEYS, storage } from '@/base/storage';
import type { ChatsState } from '@/domain/chats/state';
import { isStored, isThread } from '@/domain/chats/threads';
import { ChatTransform } from '@/domain/chats/transform';
import { ChatData } from '@/models/chat';
import { type ChatItem, ChatItemStatus } from '@/models/chatItem';
import { atRest, type StepsState } from '@/runtime/steps/slice';
import type { AppState } from '@/runtime/store/state';

/** What somebody has written, and the service doesn't have. */
interface OwnText {
  userId: number;
  /** In the form in which they are stored. */
  chats: [key: string, entry: unknown][];
  steps: StepsState;
  entries: [key: (typeof UNSENT_ENTRIES)[number], text: string | null][];
}

/** A payment that is tried again after the next login must still be known. */
const UNSENT_ENTRIES = [STORAGE_KEYS.UNANSWERED_WISHES] as const;

const isUnsent = (item: ChatItem) =>
  !item.deletedAt && !isThread(item) && (!isStored(item) || item.status === ChatItemStatus.FAILED);

const withoutSent = (chats: ChatsState): ChatsState =>
  Object.fromEntries(
    Object.entries(chats).flatMap(([key, chat]) => {
      const {
        chatUuid,
        updatedLastInReducer,
        draftChatMessage,
        draftChatItemContentType,
        draftNoteFindingId,
      } = chat;
      const items = chat.items.filter(isUnsent);
      if (!draftChatMessage && !draftNoteFindingId && items.length === 0) return [];
      const draft = { draftChatMessage, draftChatItemContentType, draftNoteFindingId };
      return [[key, ChatData.fromJS({ chatUuid, updatedLastInReducer, ...draft, items })]];
    }),
  );

/** When nobody is signed in, what was kept already: a login can be told twice that it has ended. */
export const gatherOwnText = ({ MY_USER, CHATS = {}, OWN_STEPS = {} }: AppState): string | null => {
  const userId = MY_USER?.USER?.id;
  if (!userId) return storage.getString(STORAGE_KEYS.OWN_TEXT);
  const chats = Object.entries(ChatTransform.entriesOf(withoutSent(CHATS)));
  const text: OwnText = {
    userId,
    chats: chats.map(([key, entry]) => [key, ChatTransform.toStored(entry, key)]),
    steps: OWN_STEPS,
    entries: UNSENT_ENTRIES.map((key) => [key, storage.getString(key)]),
  };
  return JSON.stringify(text);
};

/** Gives what was kept for this user. Whatever was kept for somebody else is gone. */
export const takeOwnText = (userId: number): { chats: ChatsState; steps: StepsState } | undefined => {
  const kept = storage.getString(STORAGE_KEYS.OWN_TEXT);
  if (!kept) return undefined;
  void storage.removeItem(STORAGE_KEYS.OWN_TEXT);
  try {
    const text: OwnText = JSON.parse(kept);
    if (text.userId !== userId) return undefined;
    for (const [key, entry] of text.entries) if (entry) storage.setString(key, entry);
    const chats = ChatTransform.sliceOf(
      Object.fromEntries(text.chats.map(([key, stored]) => [key, ChatTransform.fromStored(stored, key)])),
    );
    return { chats, steps: atRest(text.steps) };
  } catch (error) {
    captureException(error);
    return undefined;
  }
};
