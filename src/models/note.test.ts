/*
 * Checks that a note's nested findings are read into flat lists of nodes, and that a note written
 * to JSON and read again keeps its content, identifier and arrival time.
 */
import { isrlUtils } from './isrl';
import { Note } from './note';

const finding = (id: string, nodes: unknown[] = []) => ({ type: 'entity', id, text: id, nodes });

it('reads a note’s findings, however deep their lists are nested', () => {
  const note = Note.fromApiData({
    id: '0a1b',
    simple_json: [
      { type: 'title', text: 'Chest pain' },
      [finding('f1', [[finding('a'), finding('b')], [finding('c')]]), finding('f2', [finding('d'), null])],
    ],
  });
  const [title, findings] = note.simpleJson as [unknown, { nodes: { id: string }[] }[]];
  expect(title).toMatchObject({ modelName: 'SlateNode', text: 'Chest pain', media: [] });
  // The children of `f1` begin with a list, so they are joined; those of `f2` do not, and its null
  // is dropped.
  expect(findings.map(({ nodes }) => nodes.map(({ id }) => id))).toEqual([['a', 'b', 'c'], ['d']]);
  // No `isrl` was given, so it is built from the note's class and id.
  expect(Note.getIsrl(note)).toMatchObject({ serviceId: 2, classId: 48, objectUuid: '0a1b' });
});

it('remembers when it first arrived, and comes back from storage as it was', () => {
  // Keys like these would change if the editor's document went through case conversion.
  const value = { nodes: [{ data: { 'finding-id': 'f1', is_open: true } }] };
  const note = Note.fromApiData({ id: '0a1b', isrl: 'CAEQARgtIKwC', simple_json: [[finding('f1')]], value });
  const stored = JSON.parse(JSON.stringify(Note.toJS(note, false)));
  const restored = Note.fromJS({ ...stored, retrievedAt: '2024-05-06T10:20:00+00:00' });
  expect(restored.retrievedAt?.toDate()).toEqual(new Date('2024-05-06T10:20:00Z'));
  expect(restored.simpleJson).toEqual(note.simpleJson);
  expect(restored.value).toEqual(value);
  expect(isrlUtils.toString(Note.getIsrl(restored))).toBe('CAEQARgtIKwC');
});
