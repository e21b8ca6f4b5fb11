import type { UnknownAction } from '@reduxjs/toolkit';
import type { Note } from '@/models/note';
import { noteActions } from './actions';

/** By note uuid. */
type NoteState = Record<string, Note | null | undefined>;

declare module '@/runtime/store/state' {
  interface AppState {
    NOTE?: NoteState;
  }
}

export const INITIAL_NOTE_STATE: NoteState = {};

export const getNoteKey = (noteUuid: string): string => noteUuid;

export const noteReducer = (state = INITIAL_NOTE_STATE, action: UnknownAction): NoteState => {
  if (noteActions.setNoteData.match(action)) {
    const { key, note } = action.payload;
    return { ...state, [key]: note };
  }
  if (noteActions.deleteNoteData.match(action) && Object.hasOwn(state, action.payload.key)) {
    const { [action.payload.key]: _, ...others } = state;
    return others;
  }
  return state;
};
