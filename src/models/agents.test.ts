/*
 * Tests the agent records of every kind together: how names, initials, phones and addresses are
 * chosen, how service data and stored data are read, and how contacts are recognised and compared.
 * Expected identifiers are built by `person` and compared as text, which avoids depending on how
 * the objects are laid out.
 */
import { Agent, AgentNameType, PhoneStatus } from './agent';
import { createAgentFromApiData } from './agentFactory';
import { Contact } from './contact';
import { Group, GroupMembership } from './group';
import { isrlUtils } from './isrl';
import { ROLE, ROLE_NAME_TO_ENUM } from './roles';
import { User } from './user';

/**
 * Despite its name it serves any class; the tests below use 0 for users, 47 for groups and 57 for
 * contacts.
 */
const person = (classId: number, objectId: number) =>
  isrlUtils.toString(isrlUtils.create({ version: 1, serviceId: 0, classId, objectId }));

describe('names', () => {
  // Covers the fallbacks in order: `name` trimmed, first name alone, and a full name winning over
  // `name`.
  test.each([
    [{ name: ' Night Shift Team ' }, 'Night Shift Team'],
    [{ first_name: 'Bo' }, 'Bo'],
    [{ full_name: 'Bo Li', name: 'Bo' }, 'Bo Li'],
  ])('%o makes a full name', (data, fullName) => {
    expect(Agent.fromApiData(data).fullName).toBe(fullName);
  });

  // A plain agent has no professional name, so PRO gives the same as DEFAULT.
  test.each([
    [AgentNameType.DEFAULT, 'Night Shift Team'],
    [AgentNameType.FIRST, 'Night'],
    [AgentNameType.LAST, 'Team'],
    [AgentNameType.PRO, 'Night Shift Team'],
  ])('of type %s', (type, name) => {
    expect(Agent.getPreferredName({ agent: { fullName: 'Night Shift Team' }, type })).toBe(name);
  });

  // Users add to the shared rules: ' (me)' is appended for oneself but not twice, and a
  // professional name stands in when there is no other, or wins when PRO is asked for.
  test.each([
    [{ user: null }, 'Anonymous'],
    [{ user: null, isMe: true }, 'Anonymous (me)'],
    [{ user: { fullName: 'Bo Li (me)' }, isMe: true }, 'Bo Li (me)'],
    [{ user: { professionalName: 'Dr. Li' } }, 'Dr. Li'],
    [{ user: { fullName: 'Bo Li', professionalName: 'Dr. Li' }, type: AgentNameType.PRO }, 'Dr. Li'],
  ])('of users: %o', (of, name) => {
    expect(User.getPreferredName(of)).toBe(name);
  });

  it('shorten to initials, from whichever names there are', () => {
    expect(Agent.getInitials({ fullName: 'Night Shift Team' })).toBe('NST');
    // The blank full name must not hide the first and last name.
    expect(User.getInitials({ fullName: '  ', firstName: 'Bo', lastName: 'Li' })).toBe('BL');
    expect(User.getInitials(null)).toBe('');
  });
});

describe('phone numbers and e-mails', () => {
  const unverified = { phoneNumber: '1', status: PhoneStatus.NOT_VERIFIED };
  const verified = { phoneNumber: '2', status: PhoneStatus.VERIFIED };

  // The last two columns are the number expected from any phone and from verified phones only; the
  // third case has none verified and so gives ''.
  test.each([
    ['an unverified primary one has no preference', [verified, { ...unverified, primary: true }], '2', '2'],
    ['a verified primary one has', [unverified, { ...verified, primary: true }], '2', '2'],
    ['the first one stands in', [unverified], '1', ''],
  ])('%s', (_case, phoneNumbers, phone, verifiedPhone) => {
    expect(Agent.getPrimaryPhoneString({ phoneNumbers })).toBe(phone);
    expect(Agent.getPrimaryVerifiedPhoneString({ phoneNumbers })).toBe(verifiedPhone);
  });

  // The only verified address is not the primary one, so the user counts as unverified.
  it('prefers the primary e-mail, verified or not', () => {
    const emails = [
      { email: 'a', verified: true },
      { email: 'b', primary: true },
    ];
    expect(User.getPrimaryEmailString({ emails })).toBe('b');
    expect(User.isEmailVerified({ emails })).toBe(false);
  });
});

describe('records', () => {
  it('reads a user as the services send one', () => {
    const user = User.fromApiData({
      id: 7,
      full_name: 'Bo Li',
      community: 'U',
      current_affiliation: { association: { name: 'General Hospital', abbreviation: 'GH' }, role: 'NP' },
      specialties: [{ value_uuid: 'v1', semantic_string: 'Cardiology' }, { name: 'Medicine' }],
      profile_photo: { small_url: '', medium_url: 'media/bo.jpg' },
      preferences: { notification_group: [{ object_id: 12, preference_type: 'notification_group' }] },
    });

    // No identifier was sent; it is derived from the id 7 and the user class.
    expect(isrlUtils.toString(user.isrl)).toBe(person(0, 7));
    // Nothing about the terms was sent, yet the record reads as accepted.
    expect(user.acceptedTos).toBe(true);
    // The sent code 'U' is dropped rather than kept as a community.
    expect(user.community).toBeUndefined();
    expect(User.getRoleName(user)).toBe('Nurse Practitioner');
    // The abbreviation wins over 'General Hospital'.
    expect(User.getAssociationString(user)).toBe('GH');
    expect(User.getSpecialtiesString(user)).toBe('Cardiology, Medicine');
    // The service's `value_uuid` and `semantic_string` become id and title, and the missing type
    // is filled in as 'SP'.
    expect(user.specialties?.[0]).toMatchObject({ id: 'v1', title: 'Cardiology', type: 'SP' });
    // The empty small address is skipped for the medium one, and its relative path is completed to
    // a full address.
    expect(User.getProfilePhotoUrl(user)).toMatch(/^https?:\/\/.+\/media\/bo\.jpg$/);
    // The type is sent in snake case but asked for in camel case, so its value is converted as
    // well as the keys.
    expect(User.getPreferenceFromPreferenceList(user.preferences, 12, 'notificationGroup')).toBeDefined();
    expect(User.getPreferenceFromPreferenceList(user.preferences, 1, 'notificationGroup')).toBeUndefined();
  });

  it('comes back from storage as it was', () => {
    const user = User.fromApiData({ id: 7, full_name: 'Bo Li', updated_at: '2024-05-06T10:20:00+00:00' });
    // Going through JSON text proves that dates and identifiers are stored in a form that `fromJS`
    // can read again.
    const stored = JSON.parse(JSON.stringify(User.toJS(user, false)));
    expect(User.toJS(User.fromJS(stored), false)).toEqual(stored);
  });

  // In the first case the identifier says user and `classId` says group; the identifier has to
  // win.
  test.each([
    ['its identifier before its class', { isrl: person(0, 3), classId: 47, id: 3 }, 'User'],
    ['its class', { classId: 47, id: 3, name: 'Ward 4' }, 'Group'],
    ['nothing without an id', { classId: 47 }, 'Agent'],
    ['contacts, which are plain agents here', { classId: 57, id: 3 }, 'Agent'],
  ])('tells the kind of an agent by %s', (_case, data, modelName) => {
    expect(createAgentFromApiData(data).modelName).toBe(modelName);
  });

  it('gives groups their name, identifier and members', () => {
    const group = Group.fromApiData({ id: 4, name: 'Ward 4', members: [{ role: 'M' }] });
    expect(group.fullName).toBe('Ward 4');
    expect(isrlUtils.toString(group.isrl)).toBe(person(47, 4));
    const [manager] = group.members;
    // A manager passes the permission check for 'COL' but not for 'M', so `hasRolePermission` is
    // not a plain comparison with the member's own role.
    expect(GroupMembership.isManager(manager)).toBe(true);
    expect(GroupMembership.isReviewer(manager)).toBe(false);
    expect(GroupMembership.hasRolePermission(manager, 'COL')).toBe(true);
    expect(GroupMembership.hasRolePermission(manager, 'M')).toBe(false);
  });

  it('has a text of its own for each role', () => {
    // The names are keys of an object, so two roles sharing one text would collapse into one and
    // lower the count.
    expect(Object.keys(ROLE_NAME_TO_ENUM)).toHaveLength(79);
    expect(ROLE.getAPIValue('Practical Nurse')).toBe('LPN');
    // Every plain object inherits `constructor`; looking it up must not return that function.
    expect(ROLE.getAPIValue('constructor')).toBeUndefined();
  });
});

describe('contacts', () => {
  const phoneNumbers = [{ number: '+12015550123' }];

  // The second entry has a name but only an empty address, so it is the one dropped; the third has
  // no name but a number, and stays.
  it('reads the address book, without the entries that reach nobody', () => {
    const contacts = Contact.fromAddressBookList([
      { recordId: '1a', givenName: 'Bo', middleName: 'J.', familyName: 'Li', phoneNumbers },
      { recordId: '1b', givenName: 'Al', emails: [{}] },
      { recordId: 'zz', phoneNumbers },
    ]);
    expect(contacts).toHaveLength(2);
    // The record id is read as hexadecimal: '1a' is 1 × 16 + 10 = 26.
    expect(contacts?.[0]).toMatchObject({ id: 26, fullName: 'Bo J. Li' });
    expect(isrlUtils.toString(contacts?.[0]?.isrl)).toBe(person(57, 26));
    // 'zz' is no hexadecimal number, so the identifier rests on the client uuid instead.
    expect(contacts?.[1]?.isrl?.objectUuid).toBe(contacts?.[1]?.clientGeneratedUuid);
  });

  it('is known by the user that it belongs to', () => {
    // The linked user's id 7 outranks the contact's own id 5. Phone numbers sent as bare strings
    // become objects.
    const contact = Contact.fromApiData({ id: 5, user: { id: 7 }, phone_numbers: ['+12015550123'] });
    expect(isrlUtils.toString(contact.isrl)).toBe(person(0, 7));
    expect(contact.phoneNumbers).toEqual([{ phoneNumber: '+12015550123' }]);
  });

  const [a, b] = [{ email: 'a' }, { email: 'b' }];
  // The last column says whether an upload is due. A removed address counts as a change and an
  // added one does not, and two different ids are never treated as one changed contact.
  test.each([
    ['new', undefined, { id: 1 }, true],
    ['gone', { id: 1 }, undefined, false],
    ['another one', { id: 1, fullName: 'Bo' }, { id: 2, fullName: 'Al' }, false],
    ['renamed', { id: 1, fullName: 'Bo' }, { id: 1, fullName: 'Bob' }, true],
    ['given one more address', { id: 1, emails: [a] }, { id: 1, emails: [a, b] }, false],
    ['robbed of an address', { id: 1, emails: [a, b] }, { id: 1, emails: [a] }, true],
  ])('has to be uploaded or not when it is %s', (_case, oldContact, newContact, changed) => {
    expect(Contact.didUpdate({ oldContact, newContact })).toBe(changed);
  });
});
