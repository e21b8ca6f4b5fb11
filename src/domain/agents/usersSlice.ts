import type { UnknownAction } from '@reduxjs/toolkit';
import { myUserActionTypes } from '@/domain/myUser/actions';
import type { User } from '@/models/user';
import { userActions } from './actions';

/** All users met so far, by id. */
export type UsersState = Record<string, User>;

declare module '@/runtime/store/state' {
  interface AppState {
    USERS?: UsersState;
  }
}

export const INITIAL_USERS_STATE: UsersState = {};

const store = (state: UsersState, users?: readonly User[] | null): UsersState => {
  const known = (users ?? []).filter(({ id }) => id !== undefined && id !== null);
  return known.length ? { ...state, ...Object.fromEntries(known.map((user) => [user.id, user])) } : state;
};

const MY_USER_ARRIVED: readonly string[] = [
  myUserActionTypes.GET_USER.SUCCESS,
  myUserActionTypes.UPDATE_USER.SUCCESS,
];

// A record always gives way to a newer answer, even one of the same date: it may hold more fields.
export const usersReducer = (state = INITIAL_USERS_STATE, action: UnknownAction): UsersState => {
  if (userActions.updateUser.match(action)) return store(state, [action.payload.user]);
  if (userActions.updateUsers.match(action)) return store(state, action.payload.users);
  if (MY_USER_ARRIVED.includes(action.type)) return store(state, [action.payload as User]);
  return state;
};
