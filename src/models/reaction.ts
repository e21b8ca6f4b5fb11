import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

/** A member's emoji on a chat item. */
export interface ChatItemReaction {
  modelName?: string;
  /** Missing while the reaction is on this device only. */
  id?: number | null;
  clientGeneratedId?: string | null;
  chatItemId?: number | null;
  chatUuid?: string | null;
  createdByIsrl?: ISRL | null;
  createdByName?: string | null;
  reaction?: string | null;
  deleted: boolean;
  isAnonymous: boolean;
  createdAt?: DateTime | null;
  updatedAt?: DateTime | null;
}

export const ChatItemReaction = BaseModel<ChatItemReaction>(
  { createdByIsrl: isrlUtils.fromAny, createdAt: DateTime.fromAny, updatedAt: DateTime.fromAny },
  {
    id: null,
    clientGeneratedId: null,
    chatItemId: null,
    chatUuid: null,
    createdByIsrl: null,
    createdByName: null,
    reaction: null,
    deleted: false,
    isAnonymous: false,
    createdAt: null,
    updatedAt: null,
  },
  'ChatItemReaction',
  {
    preProcess: (data) => ({
      ...data,
      clientGeneratedId: data.clientGeneratedId || createUuid(),
      reaction: data.deleted ? null : data.reaction,
      chatItemId: data.chatItemId || data.chatItem?.id,
    }),
  },
);
