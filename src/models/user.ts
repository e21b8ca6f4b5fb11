/*
 * Builds user records from the services' data and answers questions about them, such as which
 * name, role, association or photo to show. Incoming data passes through `preProcess`, and
 * `postProcess` finishes the built record by giving it an identifier and noting in a weak map
 * which fields were given. `getGivenFields` reads that map later, so it knows just the very
 * objects that `postProcess` returned. The other readers take a missing user as well, and fall
 * back from one field to the next.
 */
import { ClassId } from '@/base/enums';
import { t } from '@/base/strings';
import {
  Affiliation,
  type Association,
  createEmptyCurrentAffiliation,
  getAssociationNameFromCurrentAffiliation,
  getAssociationStringFromCurrentAffiliation,
} from './affiliation';
import {
  AgentBase,
  AgentNameType,
  agentOperations,
  preProcess as agentPreProcess,
  createAgentIsrl,
  getFirstName,
  getLastName,
  type IAgent,
  joinNames,
  USER_MODEL_NAME,
} from './agent';
import type { Incoming } from './incoming';
import type { ISRL } from './isrl';
import { createEmptyProfilePhoto, type ProfilePhoto, parseProfilePhotoFromApiData } from './photo';
import { PreferenceItem } from './preference';
import { COMMUNITY, ROLE } from './roles';
import { Specialty } from './tag';

/** The services' names of a user's fields, and the keys of user requests. */
export const API_FIELDS = {
  ABOUT: 'about',
  AMA_ID: 'ama_id',
  AAFP_ID: 'aafp_id',
  ABIM_ID: 'abim_id',
  ACCEPTED_TOS: 'accepted_tos',
  ASSOCIATION: 'association',
  AFFILIATIONS: 'affiliations',
  AVAILABLE_NOW: 'available_now',
  COMMUNITY: 'community',
  CURRENT_AFFILIATION: 'current_affiliation',
  DATE_OF_BIRTH: 'date_of_birth',
  DATE_JOINED: 'date_joined',
  EMAIL: 'email',
  EMAILS: 'emails',
  EXPAND_FIELDS: 'expand_fields',
  FIRST_NAME: 'first_name',
  FULL_NAME: 'full_name',
  HASH: 'hash',
  CVN_PILOT_STATUS: 'cvn_pilot_status',
  ID: 'id',
  INCLUDE_FIELDS: 'include_fields',
  IS_BETA_TESTER: 'is_beta_tester',
  IS_ELIGIBLE_FOR_CME: 'is_eligible_for_cme',
  IS_LICENSED: 'is_licensed',
  IS_STAFF: 'is_staff',
  ISRL: 'isrl',
  LAST_NAME: 'last_name',
  NAME: 'name',
  NPI_NUMBER: 'npi_number',
  PERMISSIONS: 'permissions',
  PHONE_NUMBER: 'phone_number',
  PHONE_NUMBERS: 'phone_numbers',
  PREFERENCES: 'preferences',
  PROFESSIONAL_NAME: 'professional_name',
  PROFILE_PHOTO: 'profile_photo',
  ROLE: 'role',
  SEX: 'sex',
  SPECIALTIES: 'specialties',
  SPECIALTY: 'specialty',
  TIMEZONE: 'timezone',
  TUTORIALS_COMPLETED: 'tutorials_completed',
  UPDATED_PHOTO_URL: 'updated_photo_url',
} as const;

/** The profile of a person on the service. */
export interface IUser extends IAgent {
  classId: number;
  about: string;
  acceptedTos: boolean;
  amaId: string;
  aafpId: string;
  abimId: string;
  affiliations: Affiliation[];
  /** A code of `COMMUNITY`. */
  community?: string | null;
  currentAffiliation?: Affiliation | null;
  dateOfBirth: string;
  dateJoined: string;
  isEligibleForCme: boolean;
  isStaff: boolean;
  npiNumber: string;
  permissions: string[];
  /** Keyed by the type of preference, in camel case. */
  preferences?: Record<string, PreferenceItem[]> | null;
  professionalName: string;
  profilePhoto?: ProfilePhoto | null;
  sex: string;
  specialties?: Specialty[] | null;
  /** What the user typed, beside the specialties chosen from the list. */
  specialty: string;
  timezone: string;
  /** By hint: a list that begins with 1 for one that was seen. */
  tutorialsCompleted: Record<string, number[]>;
  waitlistPos?: number | null;
  isBetaTester?: boolean;
  /**
   * Stands in for `id` in `getIsrl` where that is missing or zero.
   */
  objectId?: number;
}
/**
 * Shares its name with the value `User` below. TypeScript keeps types and values apart, so one
 * import brings both.
 */
export type User = IUser;

/**
 * Defaults for what a user has beyond an agent. A required field added to `IUser` does not compile
 * until it has a default here; an optional one does, as `isBetaTester` and `objectId` show. The
 * nested lists and objects are made once, when the module loads.
 */
export const UserFields: Omit<IUser, keyof IAgent> = {
  classId: ClassId.USER,
  about: '',
  // Only a service that says otherwise sends people to the terms: an incomplete answer must not.
  acceptedTos: true,
  amaId: '',
  aafpId: '',
  abimId: '',
  affiliations: [],
  community: undefined,
  currentAffiliation: createEmptyCurrentAffiliation(),
  dateOfBirth: '',
  dateJoined: '',
  isEligibleForCme: false,
  isStaff: false,
  npiNumber: '',
  permissions: [],
  preferences: undefined,
  professionalName: '',
  profilePhoto: createEmptyProfilePhoto(),
  sex: 'U',
  specialties: undefined,
  specialty: '',
  timezone: '',
  tutorialsCompleted: {},
  waitlistPos: undefined,
};

type MaybeUser = Partial<IUser> | null | undefined;

/**
 * An identifier that the user already has wins. Otherwise one is made from the number: `{ id: 0,
 * objectId: 12 }` uses 12, since zero counts as missing.
 */
const getIsrl = (user: MaybeUser): ISRL | undefined =>
  user ? user.isrl || createAgentIsrl(ClassId.USER, user.id || user.objectId) : undefined;

/**
 * The agent's own step comes first, and its result is what gets checked. An unknown community
 * becomes an unset one, in a copy, so that readers have one case of "no community" to handle.
 */
const preProcess = (data: Incoming<IUser>): Incoming<IUser> => {
  const agent = agentPreProcess(data);
  return agent.community === COMMUNITY.UNKNOWN ? { ...agent, community: undefined } : agent;
};

/**
 * Weak, so that an entry goes when its record does. The key is the object itself: a copy made by
 * spreading has no entry, and `getGivenFields` answers with an empty list for it.
 */
const givenFields = new WeakMap<IUser, readonly string[]>();

export const postProcess = (user: IUser, given: Incoming): IUser => {
  const built = { ...user, isrl: getIsrl(user) };
  // The key has to be the copy, which is what callers receive; under `user` the entry would not be
  // found. A key given with the value undefined is listed too.
  givenFields.set(built, Object.keys(given));
  return built;
};

/**
 * This and `getFullName` try the same two fields in opposite order. An empty string counts as
 * missing, so either name can stand in for the other.
 */
const getProName = (user: MaybeUser): string => user?.professionalName || user?.fullName || '';
const getFullName = (user: MaybeUser): string => user?.fullName || user?.professionalName || '';

const NAME_OF_TYPE: Record<AgentNameType, (user: MaybeUser) => string> = {
  [AgentNameType.PRO]: getProName,
  [AgentNameType.FULL]: getFullName,
  [AgentNameType.FIRST]: getFirstName,
  [AgentNameType.LAST]: getLastName,
  // Reached by way of the full and the professional name; the first and last are joined where both
  // of those are empty.
  [AgentNameType.DEFAULT]: (user) => getFullName(user) || joinNames(user?.firstName, user?.lastName),
};

const getPreferredName = ({
  user,
  isMe = false,
  type = AgentNameType.DEFAULT,
}: {
  user: MaybeUser;
  isMe?: boolean;
  type?: AgentNameType;
}): string => {
  // The fallback is for a type that the table lacks, not for an empty name: asking for the first
  // name of somebody who has none leads to the anonymous text, not to the full name.
  const given = (NAME_OF_TYPE[type] ?? NAME_OF_TYPE[AgentNameType.DEFAULT])(user);
  const name = given.trim() ? given : t('anonymous');
  const suffix = `(${t('me').toLowerCase()})`;
  // The check for the suffix keeps it from being added twice. If the word is "Me", "Ann Lee "
  // becomes "Ann Lee (me)", and that text passes through again unchanged.
  return isMe && !name.endsWith(suffix) ? `${name.trim()} ${suffix}` : name;
};

/**
 * Later spreads win: what `AgentBase` gives replaces operations of the same name, and the
 * functions listed below replace both.
 */
export const User = {
  ...agentOperations,
  ...AgentBase<IUser>(
    {
      currentAffiliation: Affiliation.fromJS,
      affiliations: Affiliation.fromJSList,
      specialties: Specialty.fromJSList,
      profilePhoto: parseProfilePhotoFromApiData,
    },
    UserFields,
    USER_MODEL_NAME,
    { preProcess, postProcess },
  ),
  getIsrl,
  /** The fields that the record was built from: services leave out many, and defaults stand in for them. */
  getGivenFields: (user: IUser): readonly string[] => givenFields.get(user) ?? [],
  getRole: (user: MaybeUser): string | undefined => user?.currentAffiliation?.role || undefined,
  // Undefined means that there is no user, and an empty string that there is one without a role
  // that can be displayed.
  getRoleName: (user: MaybeUser): string | undefined =>
    user ? (ROLE.getDisplayValue(user.currentAffiliation?.role) ?? '') : undefined,
  getCommunityName: (user: MaybeUser): string => COMMUNITY.getDisplayValue(user?.community) ?? '',
  getAssociation: (user: MaybeUser): Association | undefined =>
    user?.currentAffiliation?.association || undefined,
  getAssociationName: (user: MaybeUser): string =>
    getAssociationNameFromCurrentAffiliation(user?.currentAffiliation),
  getAssociationString: (user: MaybeUser): string =>
    getAssociationStringFromCurrentAffiliation(user?.currentAffiliation),
  // The chosen specialties come first, as in "Cardiology, Surgery". An empty list joins to an
  // empty string, which lets the typed text take over.
  getSpecialtiesString: (user: MaybeUser): string =>
    user?.specialties?.map(({ text }) => text).join(', ') || user?.specialty?.trim() || '',
  // Takes the smallest size that has an address, and the original as the last resort. `thumbUrl`
  // is not consulted.
  getProfilePhotoUrl: (user: MaybeUser): string => {
    const photo = user?.profilePhoto;
    return photo?.smallUrl || photo?.mediumUrl || photo?.largeUrl || photo?.originalUrl || '';
  },
  getProName,
  getFullName,
  getPreferredName,
  // The type serves twice: as the key of the list, and again in matching the items. The first
  // match is given, or undefined if there are no preferences of that type.
  getPreferenceFromPreferenceList: (
    preferences: IUser['preferences'],
    objectId: number,
    type: string,
  ): PreferenceItem | undefined =>
    preferences?.[type]?.find((item) => PreferenceItem.isTargetPreferenceItem(item, objectId, type)),
};
