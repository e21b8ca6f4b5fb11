import type { ChatData } from '@/models/chat';

/** All that is half written in a chat. Only its files lie elsewhere: they are the media that are picked for that chat. */
export const draftOf = (chat: ChatData) => ({
  draftChatMessage: chat.draftChatMessage ?? '',
  draftNoteFindingId: chat.draftNoteFindingId ?? null,
  draftChatItemContentType: chat.draftChatItemContentType ?? null,
  draftChoices: chat.draftChoices ?? null,
});

export type Draft = ReturnType<typeof draftOf>;
