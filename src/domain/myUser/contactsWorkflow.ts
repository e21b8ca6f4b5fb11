/*
 * Fetches, merges and uploads contacts. A fetch reads the address book, starts its upload as a
 * separate action and goes on to ask the service for the known contacts; both lists are merged,
 * sorted and stored for display. The upload compares against the list in the state that was last
 * sent, which is replaced only after a success.
 */
import { call, put, select } from 'typed-redux-saga';
import { sortAgents } from '@/models/agentSearch';
import { Contact } from '@/models/contact';
import { succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { latest, leading, type Watcher } from '@/runtime/watchers';
import { myUserActions, myUserActionTypes as types } from './actions';
import { filterBadContacts, getDeviceContacts, mergeContacts, toAddressBookForm } from './deviceContacts';
import { myUserSelectors } from './selectors';
import { userApi } from './service';

type Request<Name extends keyof typeof myUserActions> = ReturnType<(typeof myUserActions)[Name]>;

/**
 * If the service gives no result, this stops before the state is touched and the previous list
 * remains.
 */
function* _getContacts(action: Request<'getContacts'>) {
  const { requestIfNoPermission = false, ...callbacks } = action.payload;
  const deviceContacts = yield* call(getDeviceContacts, requestIfNoPermission);
  // Only dispatches, so the list does not wait for the upload. A closed or empty address book
  // starts none.
  if (deviceContacts?.length) yield* put(myUserActions.putContacts({ contacts: deviceContacts }));
  const reply = yield* callWithRetry(action, types.GET_CONTACTS, userApi.getContacts, true);
  const systemContacts = takeResult(reply, callbacks);
  if (!systemContacts) return;
  const merged = yield* call(mergeContacts, { deviceContacts, systemContacts });
  const contacts = filterBadContacts(sortAgents({ agents: merged }));
  yield* put(myUserActions.setLocalContacts({ contacts }));
  succeed(callbacks, { contacts });
}

/** Sends the address book when it differs from what was sent last. */
function* _putContacts(action: Request<'putContacts'>) {
  const { contacts: read, ...callbacks } = action.payload;
  const before = yield* select(myUserSelectors.uploadedContacts);
  // An entry that was never sent has no counterpart here, and is compared with undefined.
  const oldWithId = new Map(before.map((contact) => [contact.id, contact]));
  const changed = read.filter((newContact) =>
    Contact.didUpdate({ oldContact: oldWithId.get(newContact.id), newContact }),
  );
  // Counts as a success with an empty list and makes no request. An entry deleted on the phone is
  // not noticed as a change, as only entries just read are compared.
  if (changed.length === 0) return succeed(callbacks, { contacts: [] });

  const changedIds = new Set(changed.map(({ id }) => id));
  // One change sends everything again, changed entries first. With 1, 2 and 3 sent before, and 2
  // changed and 4 new, the order is 2, 4, 1, 3.
  const upload = [...changed, ...before.filter(({ id }) => !changedIds.has(id))];
  const reply = yield* callWithRetry(action, types.PUT_CONTACTS, userApi.postContacts, {
    contacts: upload.map(toAddressBookForm),
  });
  const contacts = takeResult(reply, callbacks);
  if (!contacts) return;
  // Stores what was sent, not the service's answer, because the next comparison is with the
  // address book.
  yield* put(myUserActions.setUploadedContacts({ contacts: upload }));
  succeed(callbacks, { contacts });
}

function* _postContacts(action: Request<'postContacts'>) {
  const { contacts: given, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(action, types.POST_CONTACTS, userApi.postContacts, { contacts: given });
  // After a change of login they would land with the next person.
  if (reply) yield* put(myUserActions.setLocalContacts({ contacts: given }));
  const contacts = takeResult(reply, callbacks);
  if (contacts) succeed(callbacks, { contacts });
}

export const contactSagas: Watcher[] = [
  // The address book may be open to the app only since the last one was asked for.
  latest(types.GET_CONTACTS.REQUEST, _getContacts),
  leading(types.PUT_CONTACTS.REQUEST, _putContacts),
  leading(types.POST_CONTACTS.REQUEST, _postContacts),
];
