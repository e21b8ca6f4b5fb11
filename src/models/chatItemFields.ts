import type { ChatItem } from './chatItem';

/** What the client manages itself: a copy from the service never replaces these. */
export const CLIENT_ONLY_FIELDS = [
  'clientGeneratedId',
  'status',
  'updatedLastInReducer',
  'latestChatReactionUpdate',
  'hideChildren',
  'contentType',
  'isResponsePlaceholder',
  'isFirstThreadSibling',
  'isLastThreadSibling',
  'parentClientGeneratedId',
  'children',
  'numChildren',
  'numChildrenHidden',
  'mediaItems',
  'processedInstMsgData',
  'fromPushNotification',
  'rerenderKey',
  'sortDate',
] as const satisfies (keyof ChatItem)[];
export const CLIENT_ONLY_FIELDS_SET: ReadonlySet<string> = new Set(CLIENT_ONLY_FIELDS);

/** What a copy from a push notification, which is cut short, doesn't replace in an item already held. */
export const PUSH_NOTIF_UPDATE_EXCLUDE_FIELDS = [
  'message',
  'instructionMessages',
  'media',
  'createdByIsrl',
  'createdByImageUrl',
  'createdByName',
  'id',
  'clientGeneratedId',
] as const satisfies (keyof ChatItem)[];
export const PUSH_NOTIF_UPDATE_EXCLUDE_FIELDS_SET: ReadonlySet<string> = new Set(
  PUSH_NOTIF_UPDATE_EXCLUDE_FIELDS,
);
