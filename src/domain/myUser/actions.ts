/*
 * Builds the plain action objects through which screens and workflows work on the signed-in user.
 * Most are requests that carry their data and callbacks in the payload; a workflow watches for the
 * REQUEST type, asks the service and answers through those callbacks. The remaining actions carry
 * results, for the state to take over. Callbacks come in two styles, as named fields or as
 * positional arguments, and the positional ones are turned into named fields here, so a workflow
 * always reads them by name.
 */
import { createRequestTypes } from '@/base/requestTypes';
import type { Agent } from '@/models/agent';
import type { Contact } from '@/models/contact';
import type { Customer } from '@/models/customer';
import type { ISRL } from '@/models/isrl';
import type { NotificationPreference } from '@/models/notificationPreference';
import type { User } from '@/models/user';
import {
  type Callbacks,
  type FailureFirst,
  nameFailureFirst,
  nameSuccessFirst,
  type SuccessFirst,
} from '@/runtime/callbacks';

/**
 * Actions are told apart by these strings alone, so each must stay unique across the app. The
 * prefixes are not uniform, so an action cannot be recognised as belonging to this group by its
 * prefix.
 */
export const myUserActionTypes = {
  SET_USER_ID: 'MY_USER:SET_USER_ID',
  CHANGE_USER_PREFERENCE_MAP: createRequestTypes('MY_USER:CHANGE_USER_PREFERENCE_MAP'),
  GET_USER: createRequestTypes('MY_USER:GET_USER'),
  UPDATE_USER: createRequestTypes('MY_USER:UPDATE_USER'),
  UPDATE_TIMEZONE: createRequestTypes('MY_USER:UPDATE_TIMEZONE'),
  CREATE_USER_FEEDBACK: createRequestTypes('USER:CREATE_FEEDBACK'),
  SEND_VERIFY_EMAIL_LINK: createRequestTypes('MY_USER:SEND_VERIFY_EMAIL_LINK'),
  CHANGE_USER_EMAIL: createRequestTypes('MY_USER:CHANGE_USER_EMAIL'),
  CHANGE_USER_PHONE: createRequestTypes('MY_USER:CHANGE_USER_PHONE'),
  VERIFY_USER_IDENTIFIER: createRequestTypes('MY_USER:VERIFY_USER_IDENTIFIER'),
  DEACTIVATE_ACCOUNT: createRequestTypes('MY_USER:DEACTIVATE_ACCOUNT'),
  GET_CUSTOMER: createRequestTypes('MY_USER:GET_CUSTOMER'),
  POST_CUSTOMER: createRequestTypes('MY_USER:POST_CUSTOMER'),
  GET_NOTIFICATION_PREFERENCES: createRequestTypes('MY_USER:GET_NOTIFICATION_PREFERENCES'),
  SET_NOTIFICATION_PREFERENCES: 'MY_USER:SET_NOTIFICATION_PREFERENCES',
  UPDATE_NOTIFICATION_PREFERENCES: createRequestTypes('MY_USER:UPDATE_NOTIFICATION_PREFERENCES'),
  GET_SUGGESTED_COLLABORATORS: createRequestTypes('MY_USER:GET_SUGGESTED_COLLABORATORS'),
  GET_CONTACTS: createRequestTypes('MY_USER:GET_CONTACTS'),
  POST_CONTACTS: createRequestTypes('MY_USER:POST_CONTACTS'),
  PUT_CONTACTS: createRequestTypes('MY_USER:PUT_CONTACTS'),
  SET_LOCAL_CONTACTS: 'SET_LOCAL_CONTACTS',
  SET_UPLOADED_CONTACTS: 'MY_USER:SET_UPLOADED_CONTACTS',
  RESET_PROFILE: createRequestTypes('MY_USER:RESET_PROFILE'),
} as const;

/** Updates of any user's record; that of the signed-in user follows them. */
export const userActionTypes = {
  UPDATE_USER: 'USER:UPDATE_USER',
  UPDATE_USERS: 'USER:UPDATE_USERS',
  GET_USER_FOR_ID: createRequestTypes('USER:GET_FOR_ID'),
  GET_USERS_FOR_IDS: createRequestTypes('USER:GET_FOR_IDS'),
} as const;

/** Fields to change, named as the service names them. */
type UserDict = Record<string, unknown>;

/**
 * The success callback receives the user wrapped in an object, whereas updateUserSuccess carries
 * the bare user.
 */
export interface UpdateUserPayload extends Callbacks<{ user: User }> {
  /**
   * Sent under the service's own names, for example full_name and not fullName.
   */
  userDict: UserDict;
  /** The fields anew, for what another device has made of the user meanwhile. */
  withNewest?(newest: User): UserDict;
  /** In milliseconds. */
  timeout?: number;
}

const types = myUserActionTypes;

/**
 * Where callbacks are positional, their order differs between creators: most take the failure
 * first, those for notification preferences the success first. Check the type of the rest
 * parameter before adding a call.
 */
export const myUserActions = {
  setUserId: (payload: number) => ({ type: types.SET_USER_ID, payload }),
  // The payload may be left out altogether, so whoever handles the request has to cope with
  // undefined. As it consists of callbacks only, the creator can be passed on directly as a
  // function of them.
  getUser: (payload?: Callbacks<{ user: User }>) => ({ type: types.GET_USER.REQUEST, payload }),
  getUserSuccess: (payload: User) => ({ type: types.GET_USER.SUCCESS, payload }),
  updateUser: (payload: UpdateUserPayload) => ({ type: types.UPDATE_USER.REQUEST, payload }),
  updateUserSuccess: (payload: User) => ({ type: types.UPDATE_USER.SUCCESS, payload }),
  // Carries no time zone; the handler has to find it out itself.
  setUserTimezone: () => ({ type: types.UPDATE_TIMEZONE.REQUEST }),
  createUserFeedback: (message: string) => ({
    type: types.CREATE_USER_FEEDBACK.REQUEST,
    payload: { message },
  }),
  resetUserProfile: () => ({ type: types.RESET_PROFILE.REQUEST }),
  // True adds the item to the user's preferences and false removes it. For example, 11 with false
  // and the notification group type switches item 11 off.
  changeUserNotificationPreferenceMap: (
    preferenceItemObjectId: number,
    addPreference: boolean,
    preferenceType: string,
  ) => ({
    type: types.CHANGE_USER_PREFERENCE_MAP.REQUEST,
    payload: { preferenceItemObjectId, addPreference, preferenceType },
  }),
  // Neither this nor the success action names the item concerned, so a handler cannot tell from
  // them which switch was meant.
  changeUserNotificationPreferenceMapFailure: (errorString: string) => ({
    type: types.CHANGE_USER_PREFERENCE_MAP.FAILURE,
    payload: { errorString },
  }),
  changeUserNotificationPreferenceMapSuccess: () => ({ type: types.CHANGE_USER_PREFERENCE_MAP.SUCCESS }),
  sendVerifyEmailLink: (email: string, ...callbacks: FailureFirst) => ({
    type: types.SEND_VERIFY_EMAIL_LINK.REQUEST,
    payload: { email, ...nameFailureFirst(...callbacks) },
  }),
  changeUserEmail: (email: string, ...callbacks: FailureFirst) => ({
    type: types.CHANGE_USER_EMAIL.REQUEST,
    payload: { email, ...nameFailureFirst(...callbacks) },
  }),
  // Has a code sent to the number. The number counts as verified only after verifyUserIdentifier
  // has succeeded for it.
  changeUserPhone: (phone: string, ...callbacks: FailureFirst) => ({
    type: types.CHANGE_USER_PHONE.REQUEST,
    payload: { phone, ...nameFailureFirst(...callbacks) },
  }),
  // The identifier must be the one the code was sent to, written the same way, as for a phone
  // number given to changeUserPhone.
  verifyUserIdentifier: (code: string, identifier: string, ...callbacks: FailureFirst) => ({
    type: types.VERIFY_USER_IDENTIFIER.REQUEST,
    payload: { code, identifier, ...nameFailureFirst(...callbacks) },
  }),
  deactivateAccount: (...callbacks: FailureFirst) => ({
    type: types.DEACTIVATE_ACCOUNT.REQUEST,
    payload: nameFailureFirst(...callbacks),
  }),
  // As with getUser, the whole payload is optional.
  getCustomer: (payload?: Callbacks<{ customer: Customer }>) => ({
    type: types.GET_CUSTOMER.REQUEST,
    payload,
  }),
  // The customer stays wrapped in an object here, unlike the user in getUserSuccess.
  getCustomerSuccess: (payload: { customer: Customer }) => ({ type: types.GET_CUSTOMER.SUCCESS, payload }),
  postCustomer: (payload: { stripeSourceToken: string } & Callbacks<{ customer: Customer }>) => ({
    type: types.POST_CUSTOMER.REQUEST,
    payload,
  }),
  postCustomerSuccess: (payload: { customer: Customer }) => ({ type: types.POST_CUSTOMER.SUCCESS, payload }),
  // Null and undefined are passed on as they are, so the state must be able to take a missing
  // list.
  setNotificationPreferences: (notificationPreferences?: NotificationPreference[] | null) => ({
    type: types.SET_NOTIFICATION_PREFERENCES,
    payload: { notificationPreferences },
  }),
  // The success callback comes first here, the reverse of the phone and email requests.
  getNotificationPreferences: (...callbacks: SuccessFirst) => ({
    type: types.GET_NOTIFICATION_PREFERENCES.REQUEST,
    payload: nameSuccessFirst(...callbacks),
  }),
  /** Without a list, what an earlier request has left. */
  updateNotificationPreferences: (
    notificationPreferences?: NotificationPreference[],
    ...callbacks: SuccessFirst
  ) => ({
    type: types.UPDATE_NOTIFICATION_PREFERENCES.REQUEST,
    payload: { notificationPreferences, ...nameSuccessFirst(...callbacks) },
  }),
  getSuggestedCollaborators: (
    payload: { itemIsrl?: ISRL | null; limit?: number } & Callbacks<{ collaborators: Agent[] }>,
  ) => ({
    type: types.GET_SUGGESTED_COLLABORATORS.REQUEST,
    payload,
  }),
  // Without requestIfNoPermission the user is not asked for access: the address book is read only
  // if permission already exists, and otherwise the list holds just the contacts the service
  // knows.
  getContacts: (payload: { requestIfNoPermission?: boolean } & Callbacks<{ contacts: Contact[] }>) => ({
    type: types.GET_CONTACTS.REQUEST,
    payload,
  }),
  // Sends the given contacts as they are and makes them the local list. It does not compare them
  // with earlier uploads, as putContacts does.
  postContacts: (payload: { contacts: Contact[] } & Callbacks<{ contacts: Contact[] }>) => ({
    type: types.POST_CONTACTS.REQUEST,
    payload,
  }),
  // Meant for the whole address book: it is compared with the last upload, reduced to its own
  // fields, and left unsent when nothing has changed.
  putContacts: (payload: { contacts: Contact[] } & Callbacks<{ contacts: Contact[] }>) => ({
    type: types.PUT_CONTACTS.REQUEST,
    payload,
  }),
  // Holds the full list that was sent, against which the next putContacts compares.
  setUploadedContacts: (payload: { contacts: Contact[] }) => ({ type: types.SET_UPLOADED_CONTACTS, payload }),
  // Holds the list for display, in which address book entries and members are already merged.
  setLocalContacts: (payload: { contacts: Contact[] }) => ({ type: types.SET_LOCAL_CONTACTS, payload }),
};
