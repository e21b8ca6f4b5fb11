/*
 * Builds the record of a user's dealings with an inbox entry, turning ISRLs and times into their
 * own types and making sure that it has a client id.
 */
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

/** The user's part in one entry of the inbox. */
export interface InboxItemInteraction {
  modelName?: string;
  clientGeneratedUuid?: string | null;
  id?: number | string;
  inboxItemId?: number | string;
  parentId?: number | string;
  itemIsrl?: ISRL | null;
  fromAgentIsrl?: ISRL | null;
  toAgentIsrl?: ISRL | null;
  /** As the item is called in this user's inbox. */
  title?: string;
  membershipSource?: string;
  membershipRole?: string;
  membershipStatus?: string;
  insightStatus?: string;
  /**
   * The four states in time are independent: an entry may be read, archived and deleted at once.
   */
  readAt?: DateTime | null;
  archivedAt?: DateTime | null;
  deletedAt?: DateTime | null;
  updatedAt?: DateTime | null;
  createdAt?: DateTime | null;
}

/**
 * A client id in the data is kept, so a stored record stays recognisable; a missing or empty one
 * is replaced by a new one.
 */
export const InboxItemInteraction = BaseModel<InboxItemInteraction>(
  {
    itemIsrl: isrlUtils.fromAny,
    fromAgentIsrl: isrlUtils.fromAny,
    toAgentIsrl: isrlUtils.fromAny,
    readAt: DateTime.fromAny,
    archivedAt: DateTime.fromAny,
    deletedAt: DateTime.fromAny,
    updatedAt: DateTime.fromAny,
    createdAt: DateTime.fromAny,
  },
  { clientGeneratedUuid: null },
  'InboxItemInteraction',
  { preProcess: (data) => ({ ...data, clientGeneratedUuid: data.clientGeneratedUuid || createUuid() }) },
);
