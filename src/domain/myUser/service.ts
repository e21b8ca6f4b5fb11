import { deleteRequest, get, post, put, type Reply, readReply } from '@/base/http';
import { toSnakeRecord } from '@/base/keyCase';
import { API_VERSION_PATH, apiUrlV2, apiUrlV3, rootUrl } from '@/base/settings';
import { createAgentsFromApiDataList } from '@/models/agentFactory';
import { readEach } from '@/models/baseModel';
import { Contact } from '@/models/contact';
import type { Incoming } from '@/models/incoming';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { createPreferenceItemFromApiData, NotificationPreference } from '@/models/notificationPreference';
import { API_FIELDS, User } from '@/models/user';

/** Stands for whoever is signed in. */
export const OWN_USER_ID = -1;

const USER_DIRECTORY = `${rootUrl}/apps/user${API_VERSION_PATH.V1}`;
const CONTACTS = `${apiUrlV2}/users/contacts/`;

/** What everybody may see of a user. */
const DEFAULT_INCLUDE_FIELDS = [
  API_FIELDS.ABOUT,
  API_FIELDS.AFFILIATIONS,
  API_FIELDS.ACCEPTED_TOS,
  API_FIELDS.COMMUNITY,
  API_FIELDS.CURRENT_AFFILIATION,
  API_FIELDS.DATE_JOINED,
  API_FIELDS.FIRST_NAME,
  API_FIELDS.FULL_NAME,
  API_FIELDS.HASH,
  API_FIELDS.ID,
  API_FIELDS.ISRL,
  API_FIELDS.LAST_NAME,
  API_FIELDS.PROFESSIONAL_NAME,
  API_FIELDS.PROFILE_PHOTO,
  API_FIELDS.SPECIALTIES,
  API_FIELDS.SPECIALTY,
  API_FIELDS.CVN_PILOT_STATUS,
] as const;

/** Null asks for the whole record, as far as the service gives it. */
type FieldNames = readonly string[] | null;

const fieldParams = (includeFields: FieldNames = DEFAULT_INCLUDE_FIELDS, expandFields?: FieldNames) => ({
  ...(includeFields && { [API_FIELDS.INCLUDE_FIELDS]: includeFields }),
  ...(expandFields && { [API_FIELDS.EXPAND_FIELDS]: expandFields }),
});

/** User records stand beside `errors` instead of under `result`. */
const readUser = (reply: Reply<unknown>) => {
  const { user } = (reply ?? {}) as { user?: Incoming };
  return { result: user?.id ? User.fromApiData(user) : undefined, errors: reply?.errors };
};

const readContacts = (reply: Reply<Incoming[]>) => ({
  result: Contact.fromApiDataList(reply?.result),
  errors: reply?.errors,
});

/** Users and their settings, on the case service and in the user directory. */
export const userApi = {
  getUserForId: async (id: number, includeFields?: FieldNames, expandFields?: FieldNames) =>
    readUser(await get(`${apiUrlV2}/users/${id}`, fieldParams(includeFields, expandFields))),

  getUsersForIds: async (ids?: readonly number[], includeFields?: FieldNames, expandFields?: FieldNames) => {
    if (!ids?.length) return undefined;
    const params = { ...fieldParams(includeFields, expandFields), user_ids: ids };
    return readReply(
      await get<Record<string, Incoming>>(`${USER_DIRECTORY}/users-for-ids`, params),
      (users) => User.fromApiDataList(Object.values(users)),
    );
  },

  getSuggestedCollaborators: async ({ itemIsrl, limit }: { itemIsrl?: ISRL | null; limit?: number }) => {
    const params = { ...(itemIsrl && { item_isrl: isrlUtils.toString(itemIsrl) }), ...(limit && { limit }) };
    return readReply(
      await get<Incoming[]>(`${apiUrlV2}/users/collaborators/suggested`, params),
      createAgentsFromApiDataList,
    );
  },

  /** `userDict` holds the fields to change, under the service's names. */
  updateUserForId: async (id: number, userDict?: Readonly<Record<string, unknown>>) =>
    readUser(await put(`${apiUrlV2}/users/${id}`, userDict ? { user: userDict } : {})),

  createUserFeedback: (message: string) => post(`${USER_DIRECTORY}/feedback`, { message }),
  resetUserProfile: () => deleteRequest(`${apiUrlV2}/profile/`),
  sendVerifyEmailLink: (userId: number, email: string) =>
    post(`${apiUrlV2}/users/${userId}/verify/email`, { email }),

  // The service sends a code to the new number or address; it counts once that code is verified.
  changeUserPhone: (userId: number, phone: string) =>
    post(`${apiUrlV3}/users/${userId}/phone-number`, { new_phone_number: phone }),
  changeUserEmail: (userId: number, email: string) =>
    post(`${apiUrlV3}/users/${userId}/email`, { new_email: email }),
  verifyUserIdentifier: async (userId: number, code: string, identifier: string) =>
    readReply(
      await post<Incoming>(`${apiUrlV3}/users/${userId}/identifier/verify`, { code, identifier }),
      (user) => User.fromApiData(user),
    ),

  deactivateAccount: (userId: number) => deleteRequest(`${apiUrlV3}/users/${userId}`),

  updateNotificationPreferences: (userId: number, toggleMap: Readonly<Record<string, boolean>>) =>
    put(`${apiUrlV3}/users/${userId}/toggleable-preferences`, { pi_ids_to_toggle_map: toggleMap }, true),
  getNotificationPreferences: async (userId: number) =>
    readReply(await get<Incoming[]>(`${apiUrlV3}/users/${userId}/toggleable-preferences`), (list) =>
      NotificationPreference.fromApiDataList(list),
    ),

  getContacts: async (inSystem: boolean) =>
    readContacts(await get<Incoming[]>(CONTACTS, { in_system: inSystem })),
  postContacts: async ({ contacts }: { contacts: readonly object[] }) =>
    readContacts(await post<Incoming[]>(CONTACTS, { contacts: toSnakeRecord(contacts) })),
};

export const preferencesApi = {
  /** Everything that can be switched, for any user. */
  getPreferencesList: async () => {
    const reply = await get(`${apiUrlV2}/preference-items.json`);
    const { preference_items = [] } = (reply ?? {}) as { preference_items?: Incoming[] };
    return { result: readEach(preference_items, createPreferenceItemFromApiData), errors: reply?.errors };
  },
};
