import { onDeviceEvent } from './events';

// A browser has no address book: it counts as empty, unless the device simulator gives one or refuses it.
let entries: object[] = [];
let isPermitted = true;
onDeviceEvent('contacts', (contacts) => {
  entries = contacts;
});
onDeviceEvent('permission', ({ name, answer }) => {
  if (name === 'contacts') isPermitted = answer === 'granted';
});

export const isContactsPermitted = async (_mayAsk = true) => isPermitted;

export const readAddressBook = async () => entries;
