/*
 * Checks how the phone's address book and the service's contacts become one list, and when the
 * address book is uploaded. Device events supply the address book and the permission, the test
 * service supplies the members and logs each upload. Tests read the list from the store after a
 * fetch has ended, and wait separately for the upload, which runs on its own.
 */
import { emitDeviceEvent } from '@/base/device/events';
import { serveApp, startOnAnotherDevice } from '../../../service/testApp';
import { myUserActions } from './actions';
import { getDeviceContacts } from './deviceContacts';
import { myUserSelectors } from './selectors';

const service = await serveApp();
let store: Awaited<ReturnType<typeof startOnAnotherDevice>>;

/**
 * The first entry writes one number in two ways and must yield one member. The second has a number
 * that cannot be parsed, so it matches nobody but stays listed. The third has no number, so it is
 * uploaded but not listed.
 */
const ADDRESS_BOOK = [
  {
    recordId: 'a1',
    givenName: 'Leila at work',
    phoneNumbers: [{ number: '(201) 555-0151' }, { number: '+1 201 555 0151' }],
  },
  { recordId: 'a2', givenName: 'Aunt', familyName: 'Bea', phoneNumbers: [{ number: 'ask mum' }] },
  { recordId: 'a3', givenName: 'No number', emails: [{ email: 'none@example.org' }] },
];

beforeEach(async () => {
  store = await startOnAnotherDevice(service);
  emitDeviceEvent('contacts', ADDRESS_BOOK);
  emitDeviceEvent('permission', { name: 'contacts', answer: 'granted' });
});

const fetchNames = async () => {
  await new Promise<void>((alwaysCallback) => store.dispatch(myUserActions.getContacts({ alwaysCallback })));
  return myUserSelectors.contacts(store.getState()).map(({ fullName }) => fullName);
};
const uploads = async () => {
  const log: { method: string; path: string; body: { contacts: unknown[] } }[] = await service.control(
    'GET',
    'log',
  );
  // Uploads are POST requests even when putContacts started them.
  return log
    .filter(({ method, path }) => method === 'POST' && path.endsWith('/contacts/'))
    .map(({ body }) => body.contacts);
};
const uploadSizes = async () => (await uploads()).map((contacts) => contacts.length);
const isUploaded = () =>
  vi.waitFor(() => expect(myUserSelectors.uploadedContacts(store.getState())).toHaveLength(3));

test('an entry gives way to the member that it is, and the address book is sent once, without the members', async () => {
  await fetchNames();
  // The uploaded list must be stored before the next fetch, or that fetch would find the whole
  // address book changed.
  await isUploaded();
  const names = await fetchNames();
  expect(names.slice(0, 2)).toEqual(['Amara Diallo', 'Aunt Bea']);
  expect(names.filter((name) => /Leila|No number/.test(`${name}`))).toEqual(['Leila Farahani']);
  await fetchNames();
  // Three fetches, one upload of three entries.
  expect(await uploadSizes()).toEqual([3]);
  // The record id a2 is read as a hexadecimal number, which gives the contact its id.
  expect((await uploads())[0]?.[1]).toEqual({
    id: 0xa2,
    client_generated_uuid: expect.any(String),
    first_name: 'Aunt',
    last_name: 'Bea',
    full_name: 'Aunt Bea',
    emails: [],
    phone_numbers: [{ phone_number: 'ask mum' }],
    isrl: expect.anything(),
  });
});

test('an upload that failed is made again', async () => {
  await service.control('POST', 'fault', { match: 'POST /apps/cases/api/v2/users/contacts/', drop: true });
  const upload = () =>
    new Promise<void>((alwaysCallback) =>
      store.dispatch(myUserActions.putContacts({ contacts, alwaysCallback })),
    );
  const contacts = (await getDeviceContacts()) ?? [];
  await upload();
  // Nothing is remembered after the failure, so the second attempt finds all three entries changed
  // and sends them again.
  expect(myUserSelectors.uploadedContacts(store.getState())).toEqual([]);
  await upload();
  expect(await uploadSizes()).toEqual([3, 3]);
  expect(myUserSelectors.uploadedContacts(store.getState())).toHaveLength(3);
});

test('without permission the colleagues are known all the same, and nothing is sent', async () => {
  emitDeviceEvent('permission', { name: 'contacts', answer: 'blocked' });
  const names = await fetchNames();
  expect(names).toContain('Kofi Mensah');
  expect(names).not.toContain('Aunt Bea');
  expect(await uploads()).toEqual([]);
});

test('access that is given while the start of the app still waits for the colleagues counts', async () => {
  emitDeviceEvent('permission', { name: 'contacts', answer: 'blocked' });
  await service.control('POST', 'fault', { match: 'GET /apps/cases/api/v2/users/contacts/', hang: true });
  const first = fetchNames();
  // Waiting for the logged request ensures that the first fetch has already found the address book
  // closed before access is granted.
  await vi.waitFor(async () =>
    expect(JSON.stringify(await service.control('GET', 'log'))).toContain('/users/contacts/'),
  );
  emitDeviceEvent('permission', { name: 'contacts', answer: 'granted' });
  expect(await fetchNames()).toContain('Aunt Bea');
  // The first fetch has to end as well, although its own request is never answered.
  await first;
});
