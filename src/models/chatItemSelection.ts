import type { Code } from '@/base/enums';
import type { ChatItem } from './chatItem';

export const ChatItemSelectionReason = {
  REPLY_AUTO: 'REPLY_AUTO',
  REPLY_NESTED: 'REPLY_NESTED',
  REPLY_THREADED: 'REPLY_THREADED',
  MULTISELECT: 'MULTISELECT',
} as const;
export type ChatItemSelectionReason = Code<typeof ChatItemSelectionReason>;

/** A chat's selection holds at most one item to reply to, first, and then the context of a question. */
export interface ChatItemSelection {
  item: ChatItem;
  reason: ChatItemSelectionReason;
  /** By the user, and not by the course of the conversation. */
  isChosen?: boolean;
}
