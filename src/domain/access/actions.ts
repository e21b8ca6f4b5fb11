/*
 * Makes the Redux actions about who belongs to a case and how the case is set up. A request
 * carries what is to be done and, in several cases, callbacks for the caller; its success action
 * carries the answer together with the id of the case, by which the store files it. Defaults such
 * as the class of the item are filled in by the creators, so that whoever handles a request finds
 * them in the payload. The removing actions at the end have no request and answer of their own:
 * they just tell the store what to drop.
 */
import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import type { DateTime } from '@/base/dateTime';
import { ClassId } from '@/base/enums';
import { createRequestTypes } from '@/base/requestTypes';
import type { Agent } from '@/models/agent';
import type { AnyIsrl } from '@/models/isrl';
import type { ItemSetting } from '@/models/itemSetting';
import type { ItemMembership } from '@/models/membership';
import {
  type Callbacks,
  nameSuccessFirst,
  type OnFailure,
  type OnSuccess,
  type SuccessFirst,
} from '@/runtime/callbacks';

/**
 * Each createRequestTypes entry is used through its REQUEST, SUCCESS and FAILURE types, while the
 * ACTION_TYPE entries are plain strings for actions that expect no answer.
 */
export const itemAuthorizationActionTypes = {
  INVITE_MEMBERS: createRequestTypes('ITEM:INVITE_MEMBERS'),
  UPDATE_ITEM_SETTING: createRequestTypes('ITEM:UPDATE_ITEM_SETTING'),
  UPDATE_ITEM_STATUS: createRequestTypes('ITEM:UPDATE_ITEM_STATUS'),
  JOIN_ITEM: createRequestTypes('ITEM:JOIN_ITEM'),
  PUBLISH_ITEM: createRequestTypes('ITEM:PUBLISH_ITEM'),
  UNPUBLISH_ITEM: createRequestTypes('ITEM:UNPUBLISH_ITEM'),
  GET_ITEM_SETTING: createRequestTypes('ITEM:GET_ITEM_SETTING'),
  GET_ITEM_MEMBERSHIPS: createRequestTypes('ITEM:GET_ITEM_MEMBERSHIPS'),
  PUT_ITEM_MEMBERSHIPS: createRequestTypes('ITEM:PUT_ITEM_MEMBERSHIPS'),
  DELETE_ITEM_MEMBERSHIPS: createRequestTypes('ITEM:DELETE_ITEM_MEMBERSHIPS'),
  ACTION_TYPE_REMOVE_MEMBERSHIPS: 'ACTION_TYPE:ITEM:REMOVE_MEMBERSHIPS',
  ACTION_TYPE_REMOVE_MEMBERSHIPS_FOR_AGENTS: 'ACTION_TYPE:ITEM:REMOVE_MEMBERSHIPS_FOR_AGENTS',
  ACTION_TYPE_DELETE_AUTH_DATA: 'ACTION_TYPE:ITEM:DELETE_AUTH_DATA',
} as const;

const types = itemAuthorizationActionTypes;

/**
 * The two class ids may be left out, as joinItem puts in ITEM and USER. It spreads the caller's
 * fields over these defaults, so a key given explicitly as undefined would wipe the default out.
 */
export interface JoinItem extends Callbacks {
  topLevelObjectId: string;
  topLevelClassId?: number;
  memberObjectId: number;
  memberClassId?: number;
  membershipRole?: string;
  /** From a link that gives access for a while. */
  expiringToken?: string;
}
/**
 * inviteMembers has no function that prepares its payload, so these fields are sent just as the
 * caller gives them, without defaults.
 */
interface InviteMembers extends Callbacks<{ memberships: ItemMembership[] }> {
  itemIsrl: AnyIsrl;
  invitedMembers: readonly Agent[];
  role: string;
}
/**
 * Missing fields become class ITEM, no expanded fields and no limit. As with joinItem, leave a key
 * out and don't pass undefined for it.
 */
interface GetItemMemberships extends Callbacks<{ itemMemberships: ItemMembership[] }> {
  itemObjectId?: string | null;
  itemClassId?: number;
  /** "member" asks for the members' user records. */
  expandFields?: readonly string[] | null;
  limited?: boolean;
}
/** A stored membership by its id, with the fields to change. */
export type MembershipChange = Partial<ItemMembership> & { id?: number };

/**
 * What the success actions for reading, changing and deleting memberships share. The list may be
 * absent, so a reducer has to cope with an answer that names the case alone.
 */
interface MembershipsOfItem {
  itemObjectId: string;
  itemMemberships?: ItemMembership[];
  updatedAt?: DateTime;
}

/**
 * Stands outside the object below because the shorter creators there call it and `Rest` is derived
 * from it. The callbacks follow the class id by position, so a caller who wants them with the
 * default class has to pass undefined in its place. nameSuccessFirst turns them into named fields
 * of the payload.
 */
const putMemberships = createAction(
  types.PUT_ITEM_MEMBERSHIPS.REQUEST,
  (
    itemMemberships: readonly MembershipChange[],
    itemObjectId: string,
    itemClassId: number = ClassId.ITEM,
    ...callbacks: SuccessFirst
  ) => ({
    payload: { itemMemberships, itemObjectId, itemClassId, ...nameSuccessFirst(...callbacks) },
  }),
);

/**
 * The parameters of putMemberships without the first: case id, class id and callbacks. Being
 * derived, it follows any change to that signature; the `never` branch just completes the
 * conditional type.
 */
type Rest = Parameters<typeof putMemberships> extends [unknown, ...infer Others] ? Others : never;

/**
 * Shared by the success actions for reading the setting, changing it and changing the status. The
 * setting comes first and the case id second, as in getItemSettingSuccess(setting, id).
 * publishedItem does without it because it reads the id from the setting itself.
 */
const withSetting = (itemSetting: ItemSetting, itemObjectId: string, updatedAt?: DateTime) => ({
  payload: { itemSetting, itemObjectId, updatedAt },
});

/**
 * Written by hand because createAction takes over just payload, meta and error from what a prepare
 * function returns, and would drop `errors`. The price is that these creators have no `type` or
 * `match`, so a reducer has to compare against the type string. The failed request travels along
 * as `action`, which lets a listener tell which one it was.
 */
const failed = (type: string) => (action: unknown, errors: ServiceError[]) => ({
  type,
  payload: { action },
  errors,
});

/** Under this name, the choice of who has yet to join a case is kept. */
export const anonymityForm = (itemObjectId?: string | null) => `anonymity ${itemObjectId}`;

/** What may be asked about the members and settings of a case, and what the workflows answer. */
export const itemMembershipActions = {
  joinItem: createAction(types.JOIN_ITEM.REQUEST, (payload: JoinItem) => ({
    payload: { topLevelClassId: ClassId.ITEM, memberClassId: ClassId.USER, ...payload },
  })),
  inviteMembers: createAction<InviteMembers>(types.INVITE_MEMBERS.REQUEST),

  getItemMemberships: createAction(types.GET_ITEM_MEMBERSHIPS.REQUEST, (payload: GetItemMemberships) => ({
    payload: { itemClassId: ClassId.ITEM, expandFields: null, limited: false, ...payload },
  })),
  getItemMembershipsSuccess: createAction<MembershipsOfItem>(types.GET_ITEM_MEMBERSHIPS.SUCCESS),
  getItemMembershipsFailure: failed(types.GET_ITEM_MEMBERSHIPS.FAILURE),

  putItemMemberships: putMemberships,
  // One request for all ids, with the same choice for each: [3, 4] and true become [{ id: 3,
  // isAnonymous: true }, { id: 4, isAnonymous: true }]. An empty list still makes an action, with
  // nothing to change in it.
  putItemMembershipsIsAnonymous: (ids: readonly number[], isAnonymous: boolean, ...rest: Rest) =>
    putMemberships(
      ids.map((id) => ({ id, isAnonymous })),
      ...rest,
    ),
  // For a single membership; the handler sees the same kind of request, with a list of one.
  putItemMembershipIsAnonymous: (id: number, isAnonymous: boolean, ...rest: Rest) =>
    putMemberships([{ id, isAnonymous }], ...rest),
  // The change names the id and the one field that differs, so it says nothing about role or
  // anonymity.
  putItemMembershipNotificationsMuted: (id: number, notificationsMuted: boolean, ...rest: Rest) =>
    putMemberships([{ id, notificationsMuted }], ...rest),
  putItemMembershipsSuccess: createAction<MembershipsOfItem>(types.PUT_ITEM_MEMBERSHIPS.SUCCESS),

  deleteItemMemberships: createAction(
    types.DELETE_ITEM_MEMBERSHIPS.REQUEST,
    (
      memberIsrlsToRemove: readonly AnyIsrl[],
      itemObjectId: string,
      itemClassId: number = ClassId.ITEM,
      ...callbacks: SuccessFirst
    ) => ({
      payload: { memberIsrlsToRemove, itemObjectId, itemClassId, ...nameSuccessFirst(...callbacks) },
    }),
  ),
  deleteItemMembershipsSuccess: createAction<MembershipsOfItem>(types.DELETE_ITEM_MEMBERSHIPS.SUCCESS),

  getItemSetting: createAction(types.GET_ITEM_SETTING.REQUEST, (topLevelObjectId?: string | null) => ({
    payload: { topLevelObjectId },
  })),
  getItemSettingSuccess: createAction(types.GET_ITEM_SETTING.SUCCESS, withSetting),
  getItemSettingFailure: failed(types.GET_ITEM_SETTING.FAILURE),
  updateItemSetting: createAction(
    types.UPDATE_ITEM_SETTING.REQUEST,
    (itemSetting: Partial<ItemSetting>, topLevelObjectId: string) => ({
      payload: { itemSetting, topLevelObjectId },
    }),
  ),
  updateItemSettingSuccess: createAction(types.UPDATE_ITEM_SETTING.SUCCESS, withSetting),
  updateItemStatus: createAction(
    types.UPDATE_ITEM_STATUS.REQUEST,
    (topLevelObjectId: string, itemStatus: string, topLevelClassId: number = ClassId.ITEM) => ({
      payload: { topLevelObjectId, itemStatus, topLevelClassId },
    }),
  ),
  updateItemStatusSuccess: createAction(types.UPDATE_ITEM_STATUS.SUCCESS, withSetting),

  publishItem: createAction(
    types.PUBLISH_ITEM.REQUEST,
    (
      topLevelObjectId: string,
      tagUuids: readonly string[],
      audience: string,
      successCallback?: OnSuccess,
      failureCallback?: OnFailure<void>,
      topLevelClassId: number = ClassId.ITEM,
    ) => ({
      payload: { topLevelObjectId, tagUuids, audience, successCallback, failureCallback, topLevelClassId },
    }),
  ),
  publishedItem: createAction(types.PUBLISH_ITEM.SUCCESS, (itemSetting: ItemSetting) => ({
    payload: {
      itemSetting,
      itemObjectId: itemSetting.itemObjectId ?? '',
      tagUuids: itemSetting.tagUuids as string[] | undefined,
    },
  })),
  unpublishItem: createAction(
    types.UNPUBLISH_ITEM.REQUEST,
    (topLevelObjectId: string, topLevelClassId: number = ClassId.ITEM) => ({
      payload: { topLevelObjectId, topLevelClassId },
    }),
  ),
  unpublishedItem: createAction(types.UNPUBLISH_ITEM.SUCCESS, (itemObjectId: string) => ({
    payload: { itemObjectId },
  })),

  /** Memberships that were never stored by the service count as one: all of them go. */
  removeMemberships: createAction(
    types.ACTION_TYPE_REMOVE_MEMBERSHIPS,
    (itemObjectId: string, itemMemberships: readonly Pick<ItemMembership, 'id'>[]) => ({
      payload: { itemObjectId, itemMemberships },
    }),
  ),
  removeMembershipsForAgents: createAction(
    types.ACTION_TYPE_REMOVE_MEMBERSHIPS_FOR_AGENTS,
    (itemObjectId: string, agents: readonly Pick<Agent, 'id' | 'isrl'>[]) => ({
      payload: { itemObjectId, agents },
    }),
  ),
  deleteAuthData: createAction(types.ACTION_TYPE_DELETE_AUTH_DATA, (itemObjectId: string) => ({
    payload: { itemObjectId },
  })),
};
