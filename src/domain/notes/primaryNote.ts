import { delay, put, select, spawn } from 'typed-redux-saga';
import { captureException } from '@/base/reports';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { getNoteUuidsFromItemStructure, type Item } from '@/models/item';
import type { Note } from '@/models/note';
import { noteActions } from './actions';
import { noteSelectors } from './selectors';

interface PrimaryNoteOptions {
  item?: Item | null;
  itemIsrl?: ISRL | null;
  /** Fetch the note even when it is there. */
  refreshNote?: boolean;
}

/** Whoever asked begins to wait for the note right after; an outcome put at once would pass unheard. */
function* tellNextTurn(noteUuid: string, note: Note) {
  yield* delay(0);
  yield* put(noteActions.getNoteSuccess(noteUuid, note));
}

/** Starts to load the note that holds a case's findings. False when the case has none. */
export function* loadPrimaryNote({ item, itemIsrl, refreshNote = false }: PrimaryNoteOptions) {
  const [noteUuid] = getNoteUuidsFromItemStructure(item);
  if (!noteUuid) {
    const itemHash = yield* select(hashForTopLevelItem, { itemIsrl });
    captureException(new Error('flow had no note ids'), {
      isrl: isrlUtils.toString(itemIsrl),
      itemHash,
      noteUuid,
    });
    return false;
  }
  const note = yield* select(noteSelectors.getNote, { noteUuid });
  if (!note || refreshNote) yield* put(noteActions.getNote({ noteUuid }));
  else yield* spawn(tellNextTurn, noteUuid, note);
  return true;
}
