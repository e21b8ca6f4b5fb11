import { weakMapMemoize } from '@reduxjs/toolkit';
import { Contact } from '@/models/contact';
import { User } from '@/models/user';
import { createWholeSliceTransform } from '@/runtime/persistence/transforms';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';
import { INITIAL_STATE, type MyUserState } from './slice';

const modelOf = ({ modelName }: { modelName?: string }) => (modelName === User.modelName ? User : Contact);

// An address book may hold thousands, and changes far less often than the user's own record.
const storeContacts = weakMapMemoize((contacts: Contact[]) =>
  contacts.map((contact) => modelOf(contact).toJS(contact, false)),
);

/** The user and the contacts come back as full records, with their identifiers and times. */
export const MyUserTransform = createWholeSliceTransform<MyUserState>(AppStateFieldsIndex.MY_USER, {
  toStored: (slice) => ({
    ...slice,
    USER: User.toJS(slice.USER, false),
    CONTACTS: storeContacts(slice.CONTACTS),
    UPLOADED_CONTACTS: storeContacts(slice.UPLOADED_CONTACTS),
  }),
  fromStored: (stored): MyUserState => ({
    ...INITIAL_STATE,
    ...stored,
    USER: stored.USER?.id === undefined ? INITIAL_STATE.USER : User.fromJS(stored.USER),
    CONTACTS: (stored.CONTACTS ?? []).map((contact: Contact) => modelOf(contact).fromJS(contact)),
    UPLOADED_CONTACTS: Contact.fromJSList(stored.UPLOADED_CONTACTS),
  }),
});
