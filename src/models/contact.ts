/*
 * Builds contacts from two sources: data of the service, which goes through the agent model's
 * steps and the ones here, and entries of the device's address book, which are turned into lighter
 * objects without the model's defaults. Both get their isrl from getIsrl. didUpdate then compares
 * an old and a new contact to tell whether an upload is due.
 */
import { createUuid } from '@/base/device/uuid';
import { ClassId, ServiceId } from '@/base/enums';
import {
  AgentBase,
  agentOperations,
  preProcess as agentPreProcess,
  createAgentIsrl,
  type IAgent,
  joinNames,
} from './agent';
import type { Incoming } from './incoming';
import { type ISRL, isrlUtils } from './isrl';
import { type IUser, User } from './user';

/** A person known by phone number or e-mail address, perhaps a user of the service too. */
export interface IContact extends IAgent {
  user?: IUser | null;
  hasThumbnail?: boolean;
  thumbnailPath?: string;
}
export type Contact = IContact;

/** An entry of the device's address book. */
interface AddressBookEntry {
  id?: number;
  /** The address book's own id, as a hexadecimal text. */
  recordId?: string;
  firstName?: string;
  givenName?: string;
  middleName?: string;
  lastName?: string;
  familyName?: string;
  emails?: { email?: string }[];
  phoneNumbers?: { number?: string }[];
  hasThumbnail?: boolean;
  thumbnailPath?: string;
}

/** What an address-book entry yields: none of the defaults that a stored contact has. */
type AddressBookContact = Pick<IContact, 'emails' | 'phoneNumbers' | 'fullName'> & Partial<IContact>;

type MaybeContact = Partial<IContact> | null | undefined;

/**
 * Goes from the strongest identity to the weakest: the user behind the contact, then the contact's
 * id, then the uuid made on the client. An id of 0 counts as none. The result can change once a
 * user or an id becomes known, so it isn't a stable key for an address-book contact.
 */
const getIsrl = (contact: MaybeContact): ISRL | undefined => {
  if (contact?.user?.isrl) return contact.user.isrl;
  if (contact?.id) return createAgentIsrl(ClassId.CONTACT, contact.id);
  if (!contact?.clientGeneratedUuid) return undefined;
  return isrlUtils.create({
    version: 1,
    serviceId: ServiceId.CORE,
    classId: ClassId.CONTACT,
    objectUuid: contact.clientGeneratedUuid,
  });
};

export const preProcess = (data: Incoming<IContact>): Incoming<IContact> => {
  const agent = agentPreProcess(data);
  const phones: (string | IContact['phoneNumbers'][number])[] =
    agent.phoneNumbers ?? agent.phone_numbers ?? [];
  const emails: (string | IContact['emails'][number])[] = agent.emails ?? [];
  return {
    ...agent,
    phoneNumbers: phones.map((phone) => (typeof phone === 'string' ? { phoneNumber: phone } : phone)),
    emails: emails.map((email) => (typeof email === 'string' ? { email } : email)),
  };
};

/**
 * An isrl that came with the data is kept; one is derived only when it is missing.
 */
export const postProcess = (contact: IContact): IContact => ({
  ...contact,
  isrl: contact.isrl || getIsrl(contact),
});

/**
 * A numeric id is used as it is, 0 included. Otherwise recordId is read in base 16, so '1A' gives
 * 26; a missing or unreadable text gives undefined instead of NaN.
 */
const idOfEntry = ({ id, recordId }: AddressBookEntry): number | undefined => {
  if (typeof id === 'number') return id;
  const fromRecord = Number.parseInt(recordId ?? '', 16);
  return Number.isNaN(fromRecord) ? undefined : fromRecord;
};

/**
 * Entries without a filled e-mail address or phone number yield undefined, which
 * fromAddressBookList leaves out of its result.
 */
const fromAddressBookData = (entry: AddressBookEntry): AddressBookContact | undefined => {
  const emails = (entry.emails ?? []).flatMap(({ email }) => (email ? [{ email }] : []));
  const phoneNumbers = (entry.phoneNumbers ?? []).flatMap(({ number }) =>
    number ? [{ phoneNumber: number }] : [],
  );
  if (!emails.length && !phoneNumbers.length) return undefined;
  return {
    id: idOfEntry(entry),
    clientGeneratedUuid: createUuid(),
    firstName: entry.firstName || entry.givenName || '',
    lastName: entry.lastName || entry.familyName || '',
    // Read anew each time: names, id and uuid of such a contact are still filled in afterwards.
    get fullName() {
      // Depends on this, so names must be filled in on this very object: a spread copy holds the
      // value of that moment, not the getter. The middle name stays that of the entry.
      return joinNames(this.firstName, entry.middleName, this.lastName);
    },
    emails,
    phoneNumbers,
    hasThumbnail: entry.hasThumbnail,
    thumbnailPath: entry.thumbnailPath,
    get isrl() {
      return getIsrl({ id: this.id, clientGeneratedUuid: this.clientGeneratedUuid });
    },
  };
};

/**
 * Compares by position and walks only the old list: [a, b] against [a, b, c] is no difference, but
 * against [a] or [b, a] it is one.
 */
const differs = <Entry>(before: Entry[] = [], after: Entry[] = [], field: keyof Entry): boolean =>
  before.some((entry, index) => entry[field] !== after[index]?.[field]);

export const Contact = {
  ...agentOperations,
  ...AgentBase<IContact>(
    { user: User.fromJS },
    { user: undefined, hasThumbnail: undefined, thumbnailPath: undefined },
    'Contact',
    { preProcess, postProcess },
  ),
  getIsrl,
  fromAddressBookData,
  fromAddressBookList: (entries?: AddressBookEntry[] | null): AddressBookContact[] | undefined =>
    entries?.flatMap((entry) => fromAddressBookData(entry) ?? []),
  /** Whether the new contact has to be uploaded. Entries that were only added don't count. */
  didUpdate: ({
    oldContact,
    newContact,
  }: {
    oldContact?: MaybeContact;
    newContact?: MaybeContact;
  }): boolean => {
    // The order matters: no new contact means nothing to upload, no old one means the new one is
    // unknown so far. Different ids mean two separate contacts, not a change of one.
    if (!newContact) return false;
    if (!oldContact) return true;
    if (oldContact.id !== newContact.id) return false;
    return (
      oldContact.fullName !== newContact.fullName ||
      differs(oldContact.emails, newContact.emails, 'email') ||
      differs(oldContact.phoneNumbers, newContact.phoneNumbers, 'phoneNumber')
    );
  },
};
