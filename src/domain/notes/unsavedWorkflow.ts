import { call, delay, put, race, select, take } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { loggedIn } from '@/runtime/auth/selectors';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { callSingle, SHORT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { CONNECT_SOCKET } from '@/runtime/socket/actions';
import { CONNECTION_CHANGE } from '@/runtime/store/connectivity';
import { every, leading, type Watcher } from '@/runtime/watchers';
import { noteActions } from './actions';
import * as noteApi from './service';
import { setUnsavedChanges, unsavedChanges } from './unsaved';

const RETRY_INTERVAL = 30_000;

const tellRefusal = ({ title, desc }: ServiceError) =>
  CvnAlertModal.alert(t('note_changes_refused'), desc || title, [
    { title: t('okay'), onPress: CvnAlertModal.dismiss },
  ]);

/** Ends when the service has taken or refused all that is kept for the note. */
function* deliver(noteUuid: string, onFirstDelay?: () => void) {
  const options = { timeoutLength: SHORT_HTTP_TIMEOUT };
  let onDelay = onFirstDelay;
  for (let changes = unsavedChanges()[noteUuid]; changes; changes = unsavedChanges()[noteUuid]) {
    const reply = yield* callSingle(null, null, options, noteApi.storeChanges, noteUuid, changes);
    if (!reply) return;
    if (changes !== unsavedChanges()[noteUuid]) continue;
    if (!reply.result) {
      onDelay?.();
      onDelay = undefined;
      yield* race([take([CONNECTION_CHANGE, CONNECT_SOCKET.SUCCESS]), delay(RETRY_INTERVAL)]);
      continue;
    }
    setUnsavedChanges(noteUuid, undefined);
    const [error] = reply.errors;
    if (error) tellRefusal(error);
    else yield* put(noteActions.processSlateForNote(noteUuid));
  }
}

function* storeUnsaved({ payload }: ReturnType<typeof noteActions.storeUnsaved>) {
  yield* call(deliver, payload.noteUuid, payload.onDelay);
  payload.onDone?.();
}

/** Also what an earlier run has left: every start of the app finds out how the connection is. */
function* storeAllUnsaved() {
  if (!(yield* select(loggedIn))) return;
  for (const noteUuid of Object.keys(unsavedChanges())) yield* call(deliver, noteUuid);
}

export const unsavedNoteSagas: Watcher[] = [
  every(noteActions.storeUnsaved.type, storeUnsaved),
  leading(CONNECTION_CHANGE, storeAllUnsaved),
];
