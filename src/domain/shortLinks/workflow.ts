/*
 * Answers a request for a case's hash by fetching it and storing it under the uuid that comes with
 * the result.
 */
import { put } from 'typed-redux-saga';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { ovhActions, ovhActionTypes } from './actions';
import { getOrCreateOvh } from './service';

const { GET_OR_CREATE_OVH } = ovhActionTypes;

function* getHash(action: ReturnType<typeof ovhActions.getOrCreateOvh>) {
  const { isrl, getShort } = action.payload;
  const reply = yield* callWithRetry(action, GET_OR_CREATE_OVH, getOrCreateOvh, isrl, getShort);
  // A failed or missing reply stores nothing, so a hash that was there before stays.
  if (reply?.result) yield* put(ovhActions.setOvh(reply.result.itemObjectUuid, reply.result));
}

export const shortLinkSagas: Watcher[] = [takeLeadingWithKey(GET_OR_CREATE_OVH.REQUEST, getHash, 'isrl')];
