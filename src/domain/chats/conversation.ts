import type { NewFinding } from '@/domain/notes/actions';
import { type ChatItem, ChatItemContentType_Client, ChatItemType, isUnderWay } from '@/models/chatItem';
import { byCreation } from './mergeItems';
import { archiveOf } from './own';
import { isStored } from './threads';

const { MESSAGE } = ChatItemContentType_Client;
const { NORMAL } = ChatItemType;

/** What others see of a chat, the oldest first. */
export const conversationIn = (items: readonly ChatItem[]) => {
  const isArchived = archiveOf(items);
  return byCreation(items).filter(
    (item) => !item.deletedAt && (isStored(item) || isUnderWay(item)) && !isArchived(item),
  );
};

/** What people have said in it, beside questions and answers. */
export const commentsIn = (items: readonly ChatItem[]) =>
  conversationIn(items).filter(
    ({ contentType, chatItemType = NORMAL }) => contentType === MESSAGE && chatItemType === NORMAL,
  );

export const asFinding = ({ message, media }: ChatItem): NewFinding => ({
  title: message ?? '',
  text: message ?? '',
  media: Object.values(media ?? {}),
});
