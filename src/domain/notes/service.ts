import { createUuid } from '@/base/device/uuid';
import { get, post, postOnce, put, type Reply, readReply } from '@/base/http';
import { API_VERSION_PATH, CVN_NOTE_ROOT_URL } from '@/base/settings';
import { Note } from '@/models/note';
import type { NoteChanges } from './ownChanges';

const addressOf = (noteUuid: string) => `${CVN_NOTE_ROOT_URL}${API_VERSION_PATH.V1}/${noteUuid}`;
const asNote = (reply: Reply<object>) => readReply(reply, (sent) => Note.fromApiData(sent));

export const getNote = async (noteUuid: string) => asNote(await get(addressOf(noteUuid)));

export const setNoteTitle = async (noteUuid: string, title: string) =>
  asNote(await post(`${addressOf(noteUuid)}/title/`, { title }));

export const addNoteFindings = async (noteUuid: string, entities: readonly object[]) =>
  asNote(await postOnce(`${addressOf(noteUuid)}/finding/`, { finding: { title: '', entities } }));

/** As the editor's page does it, which counts its calls. */
export const storeChanges = (noteUuid: string, changes: NoteChanges) =>
  put(`${addressOf(noteUuid)}/value/`, { page_id: createUuid(), revision: 1, ...changes });

export const processSlateForNote = async (noteUuid: string) =>
  asNote(
    await put(`${addressOf(noteUuid)}/process_slate/`, {
      case_id: noteUuid,
      expand_fields: ['hash'],
      process_json: true,
    }),
  );
