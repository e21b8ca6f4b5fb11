import { InstructionMessage } from '@/models/instructionMessage';
import { Note } from '@/models/note';
import { noteActions } from './actions';
import { noteSelectors } from './selectors';
import { INITIAL_NOTE_STATE, noteReducer } from './slice';

const node = (id: string) => ({ type: 'entity', id });
const note = Note.fromJS({
  id: 'n1',
  title: ' Chest pain ',
  observationIds: ['f1', 'f2'],
  simpleJson: [{ type: 'title' }, [node('f1'), node('f2'), node('f1')]],
});
const state = { NOTE: noteReducer(undefined, noteActions.setNoteData('n1', note)) };
const pointingAt = (findingId?: string) => InstructionMessage.fromJS({ data: { findingId } });

it('finds the findings that an instruction points at', () => {
  const found = (findingId?: string, noteUuid = 'n1') =>
    noteSelectors.findingsJsonForInstMsg(state, { noteUuid, instMsg: pointingAt(findingId) });

  expect(found('f1')?.map(({ id }) => id)).toEqual(['f1', 'f1']);
  expect(found('f1')).toBe(found('f1'));
  expect(found('f9')).toBeNull();
  expect(found('f1', 'n2')).toBeNull();
  expect(found()).toBeUndefined();
});

it('answers for missing notes, and without its slice', () => {
  expect(noteSelectors.titleForNote(state, { noteUuid: 'n1' })).toBe('Chest pain');
  expect(noteSelectors.hasFindings(state, { noteUuid: 'n1' })).toBe(true);

  const of = { noteUuid: 'n2' };
  expect(noteSelectors.titleForNote({}, of)).toBe('');
  expect(noteSelectors.findings({}, of)).toBeUndefined();
  expect(noteSelectors.observationIdsForNote({}, of)).toBe(noteSelectors.observationIdsForNote(state, of));
});

it('forgets a note', () => {
  expect(noteReducer(state.NOTE, noteActions.deleteNoteData('n2'))).toBe(state.NOTE);
  expect(noteReducer(state.NOTE, noteActions.deleteNoteData('n1'))).toEqual(INITIAL_NOTE_STATE);
});
