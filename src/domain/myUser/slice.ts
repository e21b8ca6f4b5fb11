import type { UnknownAction } from '@reduxjs/toolkit';
import { STORAGE_KEYS, storage } from '@/base/storage';
import type { Contact } from '@/models/contact';
import type { Customer } from '@/models/customer';
import type { NotificationPreference } from '@/models/notificationPreference';
import { User } from '@/models/user';
import { myUserActionTypes, userActionTypes } from './actions';

export interface MyUserState {
  USER: User;
  CUSTOMER?: Customer;
  NOTIFICATION_PREFERENCES: NotificationPreference[];
  /** Who can be invited: entries of the address book, and the members whom the service knows the user to know. */
  CONTACTS: Contact[];
  /** The address book as the service last got it. */
  UPLOADED_CONTACTS: Contact[];
}

declare module '@/runtime/store/state' {
  interface AppState {
    MY_USER?: MyUserState;
  }
}

export const INITIAL_STATE: MyUserState = {
  USER: User.fromJS(),
  CUSTOMER: undefined,
  NOTIFICATION_PREFERENCES: [],
  CONTACTS: [],
  UPLOADED_CONTACTS: [],
};

/**
 * What the directory tells of the signed-in user is what everybody may see. It brings the record up to date,
 * but never touches the phone numbers, permissions and the like that only the user's own answer holds.
 */
const withPublicRecord = (mine: User, user?: User | null): User => {
  if (user?.id === undefined || user.id === null || Number(user.id) !== Number(mine.id)) return mine;
  // Each case that is opened tells of its members again, mostly the same.
  const news = (User.getGivenFields(user) as (keyof User)[]).filter(
    (field) => JSON.stringify(user[field]) !== JSON.stringify(mine[field]),
  );
  return news.length ? { ...mine, ...Object.fromEntries(news.map((field) => [field, user[field]])) } : mine;
};

const withUser = (state: MyUserState, USER: User) => (USER === state.USER ? state : { ...state, USER });

type PayloadHandler = (state: MyUserState, payload: never) => MyUserState;

const handlers: Record<string, PayloadHandler> = {
  [myUserActionTypes.SET_USER_ID]: (state, id: number) => withUser(state, User.fromJS({ id })),
  [myUserActionTypes.GET_USER.SUCCESS]: (state, user: User) => {
    if (user.id !== undefined) void storage.setIntAsync(STORAGE_KEYS.USER_ID, Number(user.id));
    return withUser(state, user);
  },
  [myUserActionTypes.UPDATE_USER.SUCCESS]: withUser,
  [userActionTypes.UPDATE_USER]: (state, { user }: { user?: User }) =>
    withUser(state, withPublicRecord(state.USER, user)),
  [userActionTypes.UPDATE_USERS]: (state, { users }: { users?: User[] }) =>
    withUser(state, (users ?? []).reduce(withPublicRecord, state.USER)),
  [myUserActionTypes.SET_NOTIFICATION_PREFERENCES]: (
    state,
    { notificationPreferences }: { notificationPreferences?: NotificationPreference[] | null },
  ) => (notificationPreferences ? { ...state, NOTIFICATION_PREFERENCES: notificationPreferences } : state),
  [myUserActionTypes.GET_CUSTOMER.SUCCESS]: (state, { customer }: { customer: Customer }) => ({
    ...state,
    CUSTOMER: customer,
  }),
  [myUserActionTypes.POST_CUSTOMER.SUCCESS]: (state, { customer }: { customer: Customer }) => ({
    ...state,
    CUSTOMER: customer,
  }),
  [myUserActionTypes.SET_UPLOADED_CONTACTS]: (state, { contacts }: { contacts: Contact[] }) => ({
    ...state,
    UPLOADED_CONTACTS: contacts,
  }),
  [myUserActionTypes.SET_LOCAL_CONTACTS]: (state, { contacts }: { contacts: Contact[] }) => ({
    ...state,
    CONTACTS: contacts,
  }),
};

export const myUserReducer = (state = INITIAL_STATE, action: UnknownAction): MyUserState =>
  handlers[action.type]?.(state, action.payload as never) ?? state;
