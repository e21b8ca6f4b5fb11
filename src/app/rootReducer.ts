import { combineReducers, type Reducer, type UnknownAction } from '@reduxjs/toolkit';
import { myUserActionTypes } from '@/domain/myUser/actions';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { RESTORE_SLICES } from '@/runtime/persistence/actions';
import { AppStateFieldsIndex, type SliceKey } from '@/runtime/store/sliceKeys';
import type { AppState } from '@/runtime/store/state';
import { slices } from './slices';

// Slices have different states, which the combined type can't tell apart by a computed key.
const combined = combineReducers(slices) as unknown as Reducer<AppState>;

const OF_THE_DEVICE: readonly SliceKey[] = [
  AppStateFieldsIndex.APP_INFO,
  AppStateFieldsIndex.APP_INFO_PERSISTED,
];

/** What belongs to the running app and the sign-in under way, and not to whoever used the app before. */
const OF_THE_SESSION: readonly SliceKey[] = [
  ...OF_THE_DEVICE,
  AppStateFieldsIndex.ERROR,
  AppStateFieldsIndex.GENERAL,
  AppStateFieldsIndex.MY_AUTH,
  AppStateFieldsIndex.NETWORK,
  AppStateFieldsIndex.PROGRESS,
  AppStateFieldsIndex.SOCKET,
];

const only = (names: readonly string[], state: AppState) =>
  Object.fromEntries(Object.entries(state).filter(([name]) => names.includes(name))) as AppState;

export const userIdBroughtBy = ({ type, payload }: UnknownAction): unknown => {
  if (type === myUserActionTypes.SET_USER_ID) return payload;
  return type === myUserActionTypes.GET_USER.SUCCESS ? (payload as { id?: unknown })?.id : undefined;
};

/**
 * A device can lose its login token and keep the state of its user. Whoever signs in next must see none of it.
 */
export const bringsAnotherUser = (state: AppState | undefined, action: UnknownAction) => {
  const next = userIdBroughtBy(action);
  const before = state?.MY_USER?.USER?.id;
  return next != null && before != null && Number(next) !== Number(before);
};

const prepare = (state: AppState | undefined, action: UnknownAction): AppState | undefined => {
  if (!state) return state;
  if (action.type === USER_LOGOUT.SUCCESS) return only(OF_THE_DEVICE, state);
  if (action.type === RESTORE_SLICES) {
    return { ...state, ...only(Object.keys(slices), action.payload as AppState) };
  }
  return bringsAnotherUser(state, action) ? only(OF_THE_SESSION, state) : state;
};

export const storeReducer = (state: AppState | undefined, action: UnknownAction): AppState =>
  combined(prepare(state, action), action);
