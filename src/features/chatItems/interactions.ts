import { type Code, namedAfterThemselves } from '@/base/enums';
import type { ChatItem } from '@/models/chatItem';

/** What somebody can do to a chat item. The item's views only report it; the chat acts. */
export const ChatItemInteractionType = namedAfterThemselves(
  'ARCHIVE',
  'ARCHIVE_THREAD',
  'ASK_FOLLOW_UP',
  'CANCEL',
  'CONVERT_TO_ITEM',
  'COPY',
  'DELETE',
  'EDIT_INLINE',
  'EDIT',
  'GIFT',
  'JUMP_TO_SYNTHESIS',
  'REPORT',
  'REPLY_AUTO',
  'REPLY_NESTED',
  'REPLY_THREADED',
  'REACT',
  'RESEND',
  'REVERT',
  'REQUEST_EXPERTS',
  'SHARE',
  'SUBMIT',
  'TURN_INTO_FINDING',
  'TURN_INTO_ITEM',
);
export type ChatItemInteractionType = Code<typeof ChatItemInteractionType>;

export interface ChatItemInteraction {
  interactionType: ChatItemInteractionType;
  chatItem?: ChatItem;
}
export type OnChatItemInteraction = (interaction: ChatItemInteraction) => void;
