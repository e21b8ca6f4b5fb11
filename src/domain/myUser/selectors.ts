import { createSelector } from '@reduxjs/toolkit';
import { isrlUtils } from '@/models/isrl';
import type { NotificationPreference } from '@/models/notificationPreference';
import { API_FIELDS, User } from '@/models/user';
import { stepNamed, withOwnEdit } from '@/runtime/steps/slice';
import type { AppState } from '@/runtime/store/state';
import { INITIAL_STATE, type MyUserState } from './slice';

export const OWN_PREFERENCES = {
  of: 'user',
  key: 'notifications',
  identify: ({ name }: NotificationPreference) => name,
};

export const OWN_AVAILABILITY = { of: 'user', key: API_FIELDS.AVAILABLE_NOW };

/** Names the step of turning one kind of message on or off. */
export const ownSwitch = (type: string, objectId: number) => ({ of: 'user', key: `${type} ${objectId}` });

const getUserState = (state: AppState): MyUserState | undefined => state.MY_USER;
const getUser = (state: AppState): User => getUserState(state)?.USER ?? INITIAL_STATE.USER;

const field =
  <Name extends keyof User>(name: Name) =>
  (state: AppState) =>
    getUser(state)[name];

const isrlStr = (state: AppState) => isrlUtils.toString(getUser(state).isrl) || '';

// Read from the text, so that a new record of the same user gives the same identifier.
const isrl = createSelector(isrlStr, (text) => (text ? isrlUtils.fromString(text) : null));

const DAY = /^\d{4}-\d{2}-\d{2}/;

/** Midnight in UTC of the day of birth. */
const dateOfBirth = createSelector(field('dateOfBirth'), (text) => {
  const [day] = DAY.exec(text || '') ?? [];
  const date = day ? new Date(`${day}T00:00:00Z`) : null;
  return date && !Number.isNaN(date.getTime()) ? date : null;
});

/** A part of the day of birth as text: the year with four digits, month and day with two. */
const partOfBirth = (start: number, end: number) => (state: AppState) =>
  dateOfBirth(state)?.toISOString().slice(start, end) ?? null;

const hasPermission = (name: string) => (state: AppState) =>
  getUser(state).permissions?.includes(name) ?? false;

const currentAffiliation = field('currentAffiliation');
const preferences = field('preferences');

const derived =
  <Result>(derive: (user: User) => Result) =>
  (state: AppState) =>
    derive(getUser(state));

/** All that screens and workflows may read of the signed-in user. */
export const myUserSelectors = {
  getUserState,
  getUser,
  /** With what was switched here. */
  notificationPreferences: (state: AppState) =>
    withOwnEdit(
      state,
      OWN_PREFERENCES,
      getUserState(state)?.NOTIFICATION_PREFERENCES ?? INITIAL_STATE.NOTIFICATION_PREFERENCES,
    ),
  getCustomer: (state: AppState) => getUserState(state)?.CUSTOMER,
  contacts: (state: AppState) => getUserState(state)?.CONTACTS ?? INITIAL_STATE.CONTACTS,
  uploadedContacts: (state: AppState) =>
    getUserState(state)?.UPLOADED_CONTACTS ?? INITIAL_STATE.UPLOADED_CONTACTS,
  id: field('id'),
  isrlStr,
  isrl,
  hash: field('hash'),
  fullName: field('fullName'),
  firstName: field('firstName'),
  lastName: field('lastName'),
  professionalName: field('professionalName'),
  initials: derived(User.getInitials),
  timezone: field('timezone'),
  phoneNumber: derived((user) => User.getPrimaryPhone(user)?.phoneNumber),
  verifiedPhoneNumber: derived((user) => User.getPrimaryPhone(user, true)?.phoneNumber),
  email: derived((user) => User.getPrimaryEmail(user)?.email),
  dateOfBirth,
  yearOfBirth: partOfBirth(0, 4),
  monthOfBirth: partOfBirth(5, 7),
  dayOfMonthOfBirth: partOfBirth(8, 10),
  sex: field('sex'),
  community: field('community'),
  affiliations: field('affiliations'),
  currentAffiliation,
  currentAssociation: (state: AppState) => {
    const association = currentAffiliation(state)?.association;
    return association?.id || association?.name || association?.abbreviation ? association : undefined;
  },
  currentRole: (state: AppState) => currentAffiliation(state)?.role,
  photo: field('profilePhoto'),
  photoUrl: derived(User.getProfilePhotoUrl),
  specialty: field('specialty'),
  specialties: field('specialties'),
  preferences,
  notificationGroup: (state: AppState) => preferences(state)?.notificationGroup,
  permissions: field('permissions'),
  canAddMedia: hasPermission('add_media'),
  isReviewer: hasPermission('case_review'),
  isStaff: field('isStaff'),
  waitlistPos: field('waitlistPos'),
  canJoinPilot: derived(User.canJoinPilot),
  isPilotUser: derived(User.hasJoinedPilot),
  amaId: field('amaId'),
  aafpId: field('aafpId'),
  abimId: field('abimId'),
  npiNumber: field('npiNumber'),
  isEligibleForCme: field('isEligibleForCme'),
  acceptedTos: field('acceptedTos'),
  /** As it was switched here last. */
  availableNow: (state: AppState) =>
    (stepNamed(state, OWN_AVAILABILITY)?.to as boolean | undefined) ?? getUser(state).availableNow,
};
