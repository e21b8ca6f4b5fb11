import type { Action } from '@reduxjs/toolkit';
import { call, race, take } from 'typed-redux-saga';
import { succeed, takeResult } from '@/runtime/callbacks';
import { kvoActions, kvoActionTypes } from '@/runtime/links/actions';
import { getUrl as fetchUrl } from '@/runtime/links/service';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, latest, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import {
  getAndProcessInstructionMessage,
  getInstructionMessageForHash,
  processInstructionMessage,
} from './process';

function* getUrl(action: ReturnType<typeof kvoActions.getUrl>) {
  const { hash, isrl, params, expiring, shorten, ...callbacks } = action.payload;
  const wanted = { hash, isrl, params, expiring, shorten };
  const reply = yield* callWithRetry(action, kvoActionTypes.GET_URL, fetchUrl, wanted);
  const url = takeResult(reply, callbacks);
  if (url) succeed(callbacks, { url });
}

type FollowLink = ReturnType<typeof kvoActions.getAndProcessInstructionMessage>;

/** A second press on a link changes nothing, but whoever presses another one wants that, however long this one takes. */
function* followLink(action: FollowLink) {
  const isOther = (next: Action) =>
    kvoActions.getAndProcessInstructionMessage.match(next) && next.payload.hash !== action.payload.hash;
  yield* race([call(getAndProcessInstructionMessage, action), take(isOther)]);
}

export const kvoSagas: Watcher[] = [
  every(kvoActionTypes.GET_INSTRUCTION_MESSAGE_FOR_HASH.REQUEST, getInstructionMessageForHash),
  every(kvoActionTypes.PROCESS_INSTRUCTION_MESSAGE, processInstructionMessage),
  takeLeadingWithKey(kvoActionTypes.GET_AND_PROCESS_INSTRUCTION_MESSAGE_FOR_HASH.REQUEST, followLink, 'hash'),
  // Of two presses on "Share" only the later one opens a sheet.
  latest(kvoActionTypes.GET_URL.REQUEST, getUrl),
];
