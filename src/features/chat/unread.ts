import { DateTime } from '@/base/dateTime';
import type { ChatItem } from '@/models/chatItem';
import { type ISRL, isrlUtils } from '@/models/isrl';

interface Reading {
  chatItem?: ChatItem | null;
  userIsrl?: ISRL | null;
  inboxLastReadAt?: DateTime | null;
}

export const isChatItemUnread = ({ chatItem, userIsrl, inboxLastReadAt }: Reading) =>
  Boolean(
    chatItem?.updatedAt &&
      userIsrl &&
      inboxLastReadAt &&
      chatItem.updatedAt.valueOf() > inboxLastReadAt.valueOf() &&
      !isrlUtils.isEqual(chatItem.createdByIsrl, userIsrl),
  );

/** When the latest of these items by others was changed: with it they count as read, and whatever comes later doesn't. */
export const readingTimeOf = (chatItems: readonly ChatItem[], userIsrl?: ISRL | null) => {
  let latest = 0;
  for (const { updatedAt, createdByIsrl } of chatItems) {
    const time = updatedAt?.valueOf() ?? 0;
    if (time > latest && !isrlUtils.isEqual(createdByIsrl, userIsrl)) latest = time;
  }
  return new DateTime(latest);
};

/** An edit makes another key, so that what was read before counts as unread again. */
export const unreadKeyOf = ({ clientGeneratedId, editedAt, message }: ChatItem) =>
  `${clientGeneratedId}-${editedAt?.valueOf()}-${message}`;
