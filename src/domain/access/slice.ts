import type { UnknownAction } from '@reduxjs/toolkit';
import { DateTime } from '@/base/dateTime';
import { AuthData } from '@/models/authData';
import type { ItemSetting } from '@/models/itemSetting';
import type { ItemMembership } from '@/models/membership';
import { itemMembershipActions as actions } from './actions';

/** Who may do what in each case, by the key that `getAuthKey` makes. */
export type AuthorizationState = Record<string, AuthData>;

declare module '@/runtime/store/state' {
  interface AppState {
    AUTHORIZATION?: AuthorizationState;
  }
}

export const INITIAL_AUTHORIZATION_STATE: AuthorizationState = {};

export const getAuthKey = (itemObjectId: string): string => itemObjectId;

type Part = Partial<AuthData>;
type Change = (stored: AuthData) => Part | undefined;

/** For what the service told of a case: its record begins here, if there is none. */
const put = (state: AuthorizationState, itemObjectId: string, change: Change, updatedAt?: DateTime) => {
  const key = getAuthKey(itemObjectId);
  const stored = state[key] ?? AuthData.fromJS({});
  return { ...state, [key]: { ...stored, ...change(stored), updatedAt: updatedAt ?? new DateTime() } };
};

/** For what only makes sense in a case that is known. */
const patch = (state: AuthorizationState, itemObjectId: string, change: Change) => {
  const key = getAuthKey(itemObjectId);
  const stored = state[key];
  const part = stored && change(stored);
  return part ? { ...state, [key]: { ...stored, ...part } } : state;
};

const identityOf = ({ id, clientGeneratedId }: ItemMembership) => id ?? clientGeneratedId;

/** What is given replaces its older version, and goes to the end. */
const merge = (stored: ItemMembership[], given: ItemMembership[]) => {
  const replaced = new Set(given.map(identityOf));
  return [...stored.filter((membership) => !replaced.has(identityOf(membership))), ...given];
};

const patchSetting = (state: AuthorizationState, itemObjectId: string, change: Partial<ItemSetting>) =>
  patch(state, itemObjectId, ({ itemSetting }) =>
    itemSetting ? { itemSetting: { ...itemSetting, ...change } } : undefined,
  );

const without =
  (isRemoved: (membership: ItemMembership) => boolean): Change =>
  ({ itemMemberships }) => {
    const left = itemMemberships.filter((membership) => !isRemoved(membership));
    return left.length < itemMemberships.length ? { itemMemberships: left } : undefined;
  };

export const authorizationReducer = (
  state = INITIAL_AUTHORIZATION_STATE,
  action: UnknownAction,
): AuthorizationState => {
  if (actions.getItemMembershipsSuccess.match(action) || actions.deleteItemMembershipsSuccess.match(action)) {
    const { itemObjectId, itemMemberships = [], updatedAt } = action.payload;
    return put(state, itemObjectId, () => ({ itemMemberships }), updatedAt);
  }
  if (actions.putItemMembershipsSuccess.match(action)) {
    const { itemObjectId, itemMemberships: given = [], updatedAt } = action.payload;
    return put(
      state,
      itemObjectId,
      ({ itemMemberships }) => ({ itemMemberships: merge(itemMemberships, given) }),
      updatedAt,
    );
  }
  if (
    actions.getItemSettingSuccess.match(action) ||
    actions.updateItemSettingSuccess.match(action) ||
    actions.updateItemStatusSuccess.match(action)
  ) {
    const { itemObjectId, itemSetting, updatedAt } = action.payload;
    return put(state, itemObjectId, () => ({ itemSetting }), updatedAt);
  }
  if (actions.publishedItem.match(action)) {
    const { itemObjectId, tagUuids = [] } = action.payload;
    return patchSetting(state, itemObjectId, { publishedAt: new DateTime(), tagUuids });
  }
  if (actions.unpublishedItem.match(action)) {
    return patchSetting(state, action.payload.itemObjectId, { publishedAt: undefined });
  }
  if (actions.removeMemberships.match(action)) {
    const { itemObjectId, itemMemberships } = action.payload;
    const ids = new Set(itemMemberships.map(({ id }) => id));
    return patch(
      state,
      itemObjectId,
      without(({ id }) => ids.has(id)),
    );
  }
  if (actions.removeMembershipsForAgents.match(action)) {
    const { itemObjectId, agents } = action.payload;
    return patch(
      state,
      itemObjectId,
      without(({ objectId, classId }) =>
        agents.some(({ id, isrl }) => id === objectId && isrl?.classId === classId),
      ),
    );
  }
  if (actions.deleteAuthData.match(action)) {
    const { [getAuthKey(action.payload.itemObjectId)]: deleted, ...others } = state;
    return deleted ? others : state;
  }
  return state;
};
