import { Note } from '@/models/note';
import { createKeyToImmerObjStateTransform } from '@/runtime/persistence/transforms';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';

export const NoteTransform = createKeyToImmerObjStateTransform<Note>({
  appStateFieldIndex: AppStateFieldsIndex.NOTE,
  toJsFn: Note.toJS,
  fromJsFn: Note.fromJS,
  maxPersistNumKeys: 128,
  maxPersistKeyComparatorField: 'retrievedAt',
});
