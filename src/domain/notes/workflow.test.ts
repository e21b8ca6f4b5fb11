import { askVia } from '../../../service/askVia';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { noteActions } from './actions';
import { noteSelectors } from './selectors';

const service = await serveApp();

test('of titles saved in a row the last one stays', async () => {
  const store = await startSignedIn(service);
  const ask = askVia(store.dispatch);
  const draft = { title: 'Fever', item_type: 'CC', status: 'DR', creator_id: 7 };
  const { note_uuid: noteUuid } = await service.control('POST', 'cases', draft);
  await ask((heard) => noteActions.getNote({ noteUuid, ...heard }));
  await service.control('POST', 'fault', { match: `POST /api/v1/${noteUuid}/title/`, delay_ms: 50 });
  await Promise.all(
    ['A', 'B', 'C'].map((title) => ask((heard) => noteActions.setNoteTitle(noteUuid, title, heard))),
  );
  expect(service.getState().notes.get(noteUuid as string)?.title).toBe('C');
  expect(noteSelectors.titleForNote(store.getState(), { noteUuid })).toBe('C');
});
