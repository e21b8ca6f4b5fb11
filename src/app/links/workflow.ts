import { succeed, takeResult } from '@/runtime/callbacks';
import { type kvoActions, kvoActionTypes } from '@/runtime/links/actions';
import { getUrl as fetchUrl } from '@/runtime/links/service';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, latest, leading, type Watcher } from '@/runtime/watchers';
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

export const kvoSagas: Watcher[] = [
  every(kvoActionTypes.GET_INSTRUCTION_MESSAGE_FOR_HASH.REQUEST, getInstructionMessageForHash),
  every(kvoActionTypes.PROCESS_INSTRUCTION_MESSAGE, processInstructionMessage),
  leading(
    kvoActionTypes.GET_AND_PROCESS_INSTRUCTION_MESSAGE_FOR_HASH.REQUEST,
    getAndProcessInstructionMessage,
  ),
  // Of two presses on "Share" only the later one opens a sheet.
  latest(kvoActionTypes.GET_URL.REQUEST, getUrl),
];
