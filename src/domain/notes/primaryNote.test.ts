import type { UnknownAction } from '@reduxjs/toolkit';
import { runSaga, stdChannel } from 'redux-saga';
import { call, delay, race, take } from 'typed-redux-saga';
import { ClassId } from '@/base/enums';
import { Item } from '@/models/item';
import { Note } from '@/models/note';
import { noteActionTypes } from './actions';
import { loadPrimaryNote } from './primaryNote';
import { getNoteKey } from './slice';

const noteUuid = '6ab7ec1b-7d7c-4d24-a4a1-0ed30a3e9d2a';
const { REQUEST, SUCCESS } = noteActionTypes.GET_NOTE;

/** Like the workflow that enters a case, this begins to wait for the note only after the load has started. */
function* enterCase(primary: boolean, refreshNote: boolean) {
  const item = Item.fromJS({ children: [{ classId: ClassId.NOTE, objectId: noteUuid, primary }] });
  const isStarted = yield* call(loadPrimaryNote, { item, refreshNote });
  const { found } = yield* race({ found: take(SUCCESS), late: delay(50) });
  return { isStarted, isFound: Boolean(found) };
}

test.each<[string, boolean, boolean, boolean, object, string[]]>([
  ['is not there is fetched', true, false, false, { isStarted: true, isFound: false }, [REQUEST]],
  ['is there is told at once', true, true, false, { isStarted: true, isFound: true }, [SUCCESS]],
  ['may be old is fetched again', true, true, true, { isStarted: true, isFound: false }, [REQUEST]],
  ['does not exist starts nothing', false, false, false, { isStarted: false, isFound: false }, []],
])('a note that %s', async (_what, primary, isStored, refreshNote, outcome, types) => {
  const channel = stdChannel();
  const put: string[] = [];
  const dispatch = (action: UnknownAction) => {
    put.push(action.type);
    channel.put(action);
    return action;
  };
  const NOTE = isStored ? { [getNoteKey(noteUuid)]: Note.fromJS({ uuid: noteUuid }) } : {};
  const getState = () => ({ NOTE });
  const task = runSaga({ channel, dispatch, getState }, enterCase, primary, refreshNote);
  expect(await task.toPromise()).toEqual(outcome);
  expect(put).toEqual(types);
});
