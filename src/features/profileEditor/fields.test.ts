/*
 * Checks the table of profile fields from three sides: which messages a value gets, in what form
 * it is sent, and what text a user record shows. The first two run one case per table row, and the
 * last builds a full and an empty user and goes through every titled field.
 */
import { Affiliation } from '@/models/affiliation';
import { Specialty } from '@/models/tag';
import { API_FIELDS, User } from '@/models/user';
import {
  type ApiField,
  type FieldValue,
  getChangeRecord,
  getUserFieldString,
  getUserFieldTitle,
  validateUserValue,
} from './fields';

/**
 * Written out rather than looked up, so a changed text or a wrong key fails the test.
 */
const NO_VALUE = 'Please enter a value for this field';
const NO_NAME = 'Please enter a first and last name';
const TOO_LONG = 'Value exceeds valid length';
const NO_INSTITUTION = 'Please select a valid institution';
const NO_ROLE = 'Please select a valid role';
const NO_EMAIL = 'Please enter a valid email';

/**
 * The length counts "Ada " as 4: `nameOf(72)` adds 68 letters and just fits. A length below 4
 * would make `repeat` throw.
 */
const nameOf = (length: number) => `Ada ${'x'.repeat(length - 4)}`;

// Each row lists all messages in order, so an empty name expects two. An `id` of 0 is valid
// because only null and undefined count as missing. Fields without checks, such as `npi_number`,
// accept an empty value.
test.each<[ApiField, FieldValue, string[]]>([
  ['full_name', 'Ada Lovelace', []],
  ['full_name', '', [NO_VALUE, NO_NAME]],
  ['full_name', 'Ada', [NO_NAME]],
  ['full_name', 'Ada 😀', [NO_NAME]],
  ['full_name', nameOf(72), []],
  ['full_name', nameOf(73), [TOO_LONG]],
  ['about', 'x'.repeat(280), []],
  ['about', 'x'.repeat(281), [TOO_LONG]],
  ['about', '', [NO_VALUE]],
  ['association', { id: 0, name: 'Riverside' }, []],
  ['association', { name: 'Riverside' }, [NO_INSTITUTION]],
  ['association', { id: 3, name: ' ' }, [NO_INSTITUTION]],
  ['association', undefined, [NO_INSTITUTION]],
  ['role', 'A', []],
  ['role', undefined, [NO_ROLE]],
  ['email', { email: 'ada@corvana.example' }, []],
  ['email', { email: ' ada@corvana.example' }, [NO_EMAIL]],
  ['email', undefined, [NO_EMAIL]],
  ['community', undefined, []],
  ['npi_number', '', []],
])('%s %j: %j', (field, value, messages) => {
  expect(validateUserValue(field, value)).toEqual(messages);
});

/**
 * Used both as a value to send, where only the ids remain, and in the user record below, where the
 * texts are shown.
 */
const specialties = ['a', 'b'].map((id) => Specialty.fromJS({ id, text: `Specialty ${id}` }));

// Names lose emojis and get plain quotes and hyphens, while `about` is only trimmed. `npi_number`
// has no form of its own, so the default strips the emoji first and then the space it leaves: " 12
// 😀" becomes "12".
test.each<[ApiField, FieldValue, unknown]>([
  ['full_name', ' Pat O’Brien–Li 👩🏽‍⚕️ ', "Pat O'Brien-Li"],
  ['about', ' I ❤ it – really ', 'I ❤ it – really'],
  ['association', { id: 3, name: 'Riverside', city: 'Hill' }, { id: 3, name: 'Riverside' }],
  ['role', 'A', 'A'],
  ['community', '', ''],
  ['specialties', specialties, [{ id: 'a' }, { id: 'b' }]],
  ['specialties', undefined, []],
  ['email', { email: 'ada@corvana.example', verified: true }, 'ada@corvana.example'],
  ['date_of_birth', '1990-05-01', '1990-05-01T00:00:00.000Z'],
  ['date_of_birth', '', null],
  ['npi_number', ' 12 😀', '12'],
])('%s %j is sent as %j', (field, value, sent) => {
  expect(getChangeRecord(field, value)).toEqual({ [field]: sent });
});

test('every field that has a title shows what the record holds, and nothing for an empty one', () => {
  // The primary address stands second, so a lookup that simply took the first would fail.
  const user = User.fromJS({
    fullName: 'Ada Lovelace',
    about: 'Numbers',
    community: 'PM',
    dateOfBirth: '1990-05-01',
    emails: [{ email: 'old@x.org' }, { email: 'ada@x.org', primary: true }],
    phoneNumbers: [{ phoneNumber: '+12015550123' }],
    currentAffiliation: Affiliation.fromJS({ association: { name: 'Riverside' }, role: 'A' }),
    specialties,
  });
  // Fields without a title have no entry in the table and drop out here.
  const fields = Object.values(API_FIELDS).filter(getUserFieldTitle);
  const show = (record: User) =>
    fields.map((field) => [getUserFieldTitle(field), getUserFieldString(field, record)]);
  expect(Object.fromEntries(show(user))).toEqual({
    Name: 'Ada Lovelace',
    'About me': 'Numbers',
    'Use case': 'I am a medical professional or trainee',
    'Date of birth': '1990-05-01',
    'Email address': 'ada@x.org',
    'Email addresses': ['old@x.org', 'ada@x.org'],
    'Phone number': '+12015550123',
    'Phone numbers': ['+12015550123'],
    'Primary institution': 'Riverside',
    Role: 'Attending',
    'Expertise areas': 'Specialty a, Specialty b',
  });
  // Length 0 fits both an empty string and an empty list; an undefined text would fail.
  expect(show(User.fromJS({})).every(([, text]) => text?.length === 0)).toBe(true);
});
