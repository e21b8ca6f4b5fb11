import { convertDateStrToDate } from '@/base/dates';
import { type StringKey, t } from '@/base/strings';
import { isEmail, isName, isNonEmptyString, isNonEmptyStringAfterTrim, stripEmojis } from '@/base/text';
import { Affiliation, type Association } from '@/models/affiliation';
import type { IEmail, IPhone } from '@/models/agent';
import type { Specialty } from '@/models/tag';
import { API_FIELDS, User } from '@/models/user';

/** A field as the service names it, one of `API_FIELDS`. */
export type ApiField = (typeof API_FIELDS)[keyof typeof API_FIELDS];

/** What the editor works on; which of these it is depends on the field. */
export type FieldValue =
  | string
  | Partial<Association>
  | Partial<IEmail>
  | IPhone
  | readonly (string | Specialty | IEmail | IPhone)[]
  | null
  | undefined;

interface ProfileField {
  title: StringKey;
  text(user: User): string | string[];
  /** The text itself, when absent. */
  value?(user: User): FieldValue;
  checks?: [passes: (value: FieldValue) => boolean, message: StringKey][];
  /** The value in the service's form. */
  toSent?(value: FieldValue): unknown;
}

const isAtMost = (length: number) => (value: FieldValue) =>
  typeof value !== 'string' || value.length <= length;

const stripText = (value: FieldValue) => (typeof value === 'string' ? stripEmojis(value).trim() : value);

/** What holds the parts of an emoji together cannot be seen, and would stay in the name without them. */
const EMOJI_GLUE = /\ufe0f|\u200d(?=\p{Extended_Pictographic})/gu;

/** Phone keyboards write typographic signs by themselves, which would go together with the emojis. */
const cleanName = (value: FieldValue): string =>
  typeof value === 'string'
    ? stripEmojis(
        value
          .replace(EMOJI_GLUE, '')
          .replace(/[\u2018\u2019\u201b]/g, "'")
          .replace(/[\u2010-\u2015]/g, '-'),
      ).trim()
    : '';

const emailOf = (value: FieldValue) => (value as Partial<IEmail> | null | undefined)?.email;

const isInstitution = (value: FieldValue) => {
  const { id, name } = (value ?? {}) as Partial<Association>;
  return id != null && isNonEmptyStringAfterTrim(name);
};

const FIELDS: Partial<Record<ApiField, ProfileField>> = {
  [API_FIELDS.FULL_NAME]: {
    title: 'edit_profile_full_name',
    text: (user) => user.fullName,
    checks: [
      [(value) => cleanName(value) !== '', 'edit_profile_value_validation'],
      [(value) => isName(cleanName(value)), 'edit_profile_full_name_validation'],
      [isAtMost(72), 'edit_profile_length_validation'],
    ],
    toSent: cleanName,
  },
  [API_FIELDS.PHONE_NUMBER]: {
    title: 'edit_profile_phone_number',
    text: User.getPrimaryPhoneString,
    value: (user) => User.getPrimaryPhone(user),
  },
  [API_FIELDS.PHONE_NUMBERS]: {
    title: 'edit_profile_phone_numbers',
    text: (user) => user.phoneNumbers.map(({ phoneNumber }) => phoneNumber),
    value: (user) => user.phoneNumbers,
  },
  [API_FIELDS.EMAIL]: {
    title: 'edit_profile_email',
    text: User.getPrimaryEmailString,
    value: User.getPrimaryEmail,
    checks: [[(value) => isEmail(emailOf(value)), 'edit_profile_email_validation']],
    toSent: (value) => stripEmojis(emailOf(value) ?? ''),
  },
  [API_FIELDS.EMAILS]: {
    title: 'edit_profile_emails',
    text: (user) => user.emails.map(({ email }) => email),
    value: (user) => user.emails,
  },
  [API_FIELDS.DATE_OF_BIRTH]: {
    title: 'edit_profile_birthday',
    text: (user) => user.dateOfBirth,
    // A day travels as the instant with which it begins in UTC.
    toSent: (value) =>
      value ? convertDateStrToDate({ dateStr: (value as string).slice(0, 10) }).toISOString() : null,
  },
  [API_FIELDS.ABOUT]: {
    title: 'edit_profile_about',
    text: (user) => user.about,
    checks: [
      [isNonEmptyString, 'edit_profile_value_validation'],
      [isAtMost(280), 'edit_profile_length_validation'],
    ],
    toSent: (value) => (value as string).trim(),
  },
  [API_FIELDS.ASSOCIATION]: {
    title: 'edit_profile_institution',
    text: User.getAssociationName,
    value: User.getAssociation,
    checks: [[isInstitution, 'edit_profile_institution_validation']],
    toSent: (value) => {
      const { id, name } = (value ?? {}) as Partial<Association>;
      return { id, name };
    },
  },
  [API_FIELDS.ROLE]: {
    title: 'edit_profile_role',
    text: (user) => User.getRoleName(user) ?? '',
    value: User.getRole,
    checks: [[isNonEmptyString, 'edit_profile_role_validation']],
    toSent: (value) => value,
  },
  [API_FIELDS.COMMUNITY]: {
    title: 'edit_profile_community',
    text: User.getCommunityName,
    value: (user) => user.community,
    toSent: (value) => value ?? '',
  },
  [API_FIELDS.SPECIALTIES]: {
    title: 'edit_profile_specialty',
    text: User.getSpecialtiesString,
    value: (user) => user.specialties,
    toSent: (value) => ((value ?? []) as readonly Specialty[]).map(({ id }) => ({ id })),
  },
};

export const getUserFieldTitle = (field: ApiField): string | undefined => {
  const title = FIELDS[field]?.title;
  return title && t(title);
};

/** The field's value as screens show it: a text, or one for each phone number or address. */
export const getUserFieldString = (field: ApiField, user: User): string | string[] | undefined =>
  FIELDS[field]?.text(user);

/** The field's value as the editor works on it. */
export const getUserFieldValue = (field: ApiField, user: User): FieldValue => {
  const { value, text } = FIELDS[field] ?? {};
  return (value ?? text)?.(user);
};

/** For inputs that begin with what the user has: the user with another value in this field. */
export const withUserFieldValue = (field: ApiField, user: User, value: FieldValue): User => {
  const isAffiliation = field === API_FIELDS.ASSOCIATION || field === API_FIELDS.ROLE;
  return isAffiliation
    ? { ...user, currentAffiliation: Affiliation.fromJS({ ...user.currentAffiliation, [field]: value }) }
    : { ...user, [field]: value };
};

/** What is wrong with a value, worst first. */
export const validateUserValue = (field: ApiField, value: FieldValue): string[] =>
  (FIELDS[field]?.checks ?? []).flatMap(([passes, message]) => (passes(value) ? [] : [t(message)]));

/** The record that changes this one field. */
export const getChangeRecord = (field: ApiField, value: FieldValue): Record<string, unknown> => ({
  [field]: (FIELDS[field]?.toSent ?? stripText)(value),
});

export const getUserFieldHint = (field: ApiField): string => t(`edit_profile_${field}_hint`);
