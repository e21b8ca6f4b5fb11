/*
 * Models a case as a tree of items and derives identifiers and uuids from it. Children are built
 * by the same model as their parent, while memberships and settings have models of their own.
 */
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { ClassId } from '@/base/enums';
import { BaseModel } from './baseModel';
import type { Incoming } from './incoming';
import type { ISRL } from './isrl';
import { createItemIsrl } from './itemIsrl';
import { ItemSetting } from './itemSetting';
import { ItemMembership } from './membership';

/** One node of a case's structure: the case itself, or a chat or note under it. */
export interface Item {
  modelName?: string;
  /**
   * Made up when missing, so reading the same data twice gives two different values.
   */
  clientGeneratedUuid?: string;
  children: Item[];
  classId: number;
  objectId: string;
  version: number;
  itemMemberships: ItemMembership[];
  itemSetting?: ItemSetting | null;
  /** Codes of `ItemActionEnum`. */
  allowedActions: string[];
  /**
   * The time of reading, unless the data brings its own.
   */
  retrievedAt?: DateTime | null;
  primary: boolean;
  createdAt?: DateTime | null;
  updatedAt?: DateTime | null;
}

const ItemModel = BaseModel<Item>(
  {
    // The arrow function delays the lookup: `ItemModel` is not yet assigned while this object is
    // built, so naming `ItemModel.fromJSList` directly would throw.
    children: (children: Incoming<Item>[]): Item[] => ItemModel.fromJSList(children),
    itemMemberships: ItemMembership.fromJSList,
    itemSetting: ItemSetting.fromJS,
    retrievedAt: DateTime.fromAny,
    createdAt: DateTime.fromAny,
    updatedAt: DateTime.fromAny,
  },
  {
    clientGeneratedUuid: undefined,
    children: [],
    classId: -1,
    objectId: '',
    version: 2,
    itemMemberships: [],
    itemSetting: undefined,
    allowedActions: [],
    retrievedAt: undefined,
    primary: true,
    createdAt: undefined,
    updatedAt: undefined,
  },
  'Item',
  {
    preProcess: (data) => ({
      ...data,
      clientGeneratedUuid: data.clientGeneratedUuid || createUuid(),
      retrievedAt: data.retrievedAt || new DateTime(),
    }),
  },
);

export const Item = {
  ...ItemModel,
  isrl: (item?: Pick<Item, 'classId' | 'objectId'> | null): ISRL | undefined =>
    item ? createItemIsrl(item.classId, item.objectId) : undefined,
  isrlFromTopLevelItemId: (uuid?: string | null): ISRL | undefined =>
    typeof uuid === 'string' && uuid ? createItemIsrl(ClassId.ITEM, uuid) : undefined,
};

/**
 * Looks at direct children only, not deeper ones. With a primary chat a, a secondary chat b and a
 * note c, the chat version returns a, or a and b when `onlyPrimary` is false. A missing item gives
 * an empty list.
 */
const uuidsOfChildren =
  (classId: number) =>
  (item?: Pick<Item, 'children'> | null, onlyPrimary = true): string[] =>
    (item?.children ?? [])
      .filter((child) => child.classId === classId && (child.primary || !onlyPrimary))
      .map(({ objectId }) => objectId);

export const getChatUuidsFromItemStructure = uuidsOfChildren(ClassId.CHAT);
export const getNoteUuidsFromItemStructure = uuidsOfChildren(ClassId.NOTE);
