import { Contact } from '@/models/contact';
import { User } from '@/models/user';
import { createWholeSliceTransform } from '@/runtime/persistence/transforms';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';
import { INITIAL_STATE, type MyUserState } from './slice';

/** The user and the contacts come back as full records, with their identifiers and times. */
export const MyUserTransform = createWholeSliceTransform<MyUserState>(AppStateFieldsIndex.MY_USER, {
  toStored: (slice) => ({
    ...slice,
    USER: User.toJS(slice.USER, false),
    CONTACTS: slice.CONTACTS.map((contact) => Contact.toJS(contact, false)),
  }),
  fromStored: (stored): MyUserState => ({
    ...INITIAL_STATE,
    ...stored,
    USER: stored.USER?.id === undefined ? INITIAL_STATE.USER : User.fromJS(stored.USER),
    CONTACTS: Contact.fromJSList(stored.CONTACTS),
  }),
});
