import { isContactsPermitted, readAddressBook } from '@/base/device/addressBook';
import type { Agent } from '@/models/agent';
import { Contact } from '@/models/contact';

/** Nothing when the address book may not or cannot be read. */
export const getDeviceContacts = async (mayAsk = true): Promise<Contact[] | undefined> => {
  try {
    if (!(await isContactsPermitted(mayAsk))) return undefined;
    return Contact.fromJSList(Contact.fromAddressBookList(await readAddressBook()));
  } catch {
    return undefined;
  }
};

const OWN_FIELDS = [
  'id',
  'clientGeneratedUuid',
  'firstName',
  'lastName',
  'fullName',
  'emails',
  'phoneNumbers',
  'hasThumbnail',
  'thumbnailPath',
  'isrl',
] as const;

/** What the address book itself says of a contact, without all else that a record of the app holds. */
export const toAddressBookForm = (contact: Contact) =>
  Object.fromEntries(OWN_FIELDS.map((field) => [field, contact[field]]));

type KeysOf = (contact: Contact) => string[];

const emailKeys: KeysOf = ({ emails }) => emails.flatMap(({ email }) => email?.trim().toLowerCase() || []);

/** What two entries for one person have in common, however each was typed. */
const loadKeysOf = async (): Promise<KeysOf> => {
  // The numbering plans are large, and few starts need them.
  const { parsePhoneNumberFromString } = await import('libphonenumber-js/max');
  return (contact) => [
    ...contact.phoneNumbers.flatMap(
      ({ phoneNumber }) => parsePhoneNumberFromString(phoneNumber?.trim() ?? '', 'US')?.number ?? [],
    ),
    ...emailKeys(contact),
  ];
};

interface Contacts {
  deviceContacts?: Contact[];
  systemContacts?: Contact[] | null;
}

/** Entries of the address book give way to the members they turn out to be; other known members follow. */
export const mergeContacts = async ({ deviceContacts = [], systemContacts }: Contacts): Promise<Agent[]> => {
  const members = (systemContacts ?? []).filter(({ user }) => user);
  const keysOf = deviceContacts.length > 0 ? await loadKeysOf() : () => [];
  const userWith = new Map(
    members.flatMap((contact) => keysOf(contact).map((key) => [key, contact.user] as const)),
  );

  const taken = new Set<unknown>();
  const take = (user: Contact['user']) => {
    if (!user || taken.has(user.id)) return [];
    taken.add(user.id);
    return [user];
  };
  const own = deviceContacts.flatMap((contact): Agent[] => {
    const users = keysOf(contact).flatMap((key) => take(userWith.get(key)));
    return users.length > 0 ? users : [contact];
  });
  return [...own, ...members.flatMap(({ user }) => take(user))];
};

/** Who has no name or no number cannot be invited. */
export const filterBadContacts = (contacts: Agent[]) =>
  contacts.filter(({ fullName, phoneNumbers }) => fullName?.trim() && phoneNumbers?.length);
