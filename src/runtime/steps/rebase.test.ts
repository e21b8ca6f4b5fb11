import { rebase } from './rebase';

const choice = (id: number, text: string) => ({ id, text });
const [ECG, DOSE, TROPONIN] = [choice(1, 'ECG'), choice(2, 'Give 50 mg'), choice(3, 'Troponin')];
const CORRECTED = choice(2, 'Give 5 mg');

test.each([
  ['nothing done here', ['a'], ['a'], ['b'], ['b']],
  ['nothing done elsewhere', ['a'], ['a', 'b'], ['a'], ['a', 'b']],
  ['added on both sides', ['a'], ['a', 'ours'], ['theirs', 'a'], ['theirs', 'a', 'ours']],
  ['removed on both sides', ['a', 'b', 'c'], ['b', 'c'], ['a', 'b'], ['b']],
  ['the same done on both sides', ['a'], ['a', 'b'], ['a', 'b', 'c'], ['a', 'b', 'c']],
  [
    'moved here, added there',
    ['a', 'b', 'c'],
    ['c', 'a', 'b'],
    ['a', 'b', 'new', 'c'],
    ['c', 'a', 'b', 'new'],
  ],
  ['a correction there', [ECG, DOSE], [ECG, DOSE, TROPONIN], [ECG, CORRECTED], [ECG, CORRECTED, TROPONIN]],
  ['a correction here', [ECG, DOSE], [ECG, CORRECTED], [TROPONIN, ECG, DOSE], [TROPONIN, ECG, CORRECTED]],
  ['a correction here of what is gone there', [ECG, DOSE], [ECG, CORRECTED], [ECG], [ECG, CORRECTED]],
  ['a correction there of what is gone here', [ECG, DOSE], [ECG], [ECG, CORRECTED], [ECG, CORRECTED]],
  [
    'entries that were read anew, each with another made-up identifier',
    [
      { id: 1, clientGeneratedUuid: 'a' },
      { id: 2, clientGeneratedUuid: 'b' },
    ],
    [{ id: 1, clientGeneratedUuid: 'c' }],
    [{ id: 1, clientGeneratedUuid: 'd' }, { id: 2, clientGeneratedUuid: 'e' }, { id: 3 }],
    [{ id: 1, clientGeneratedUuid: 'd' }, { id: 3 }],
  ],
  ['fields of one record', { a: 1, b: 1 }, { a: 2, b: 1 }, { a: 1, b: 3, c: 4 }, { a: 2, b: 3, c: 4 }],
  ['a list where there was none', undefined, ['ours'], ['theirs'], ['theirs', 'ours']],
])('%s', (_, from, to, now, expected) => {
  const onClash = vi.fn();
  const identify = (entry: { id?: number }) => entry.id ?? entry;
  expect(rebase<unknown>(from, to, now, { identify, onClash })).toEqual(expected);
  expect(onClash).not.toHaveBeenCalled();
});

test('what went out from here, and was read again since, clashes with nothing', () => {
  const tag = (id: number, clientGeneratedUuid: string) => ({ id, name: `tag ${id}`, clientGeneratedUuid });
  const sent = [tag(1, 'a')];
  const onClash = vi.fn();
  const manner = { identify: ({ id }: { id: number }) => id, onClash, attempts: [{ value: sent, to: sent }] };
  const merged = rebase<unknown>([], [tag(1, 'b'), tag(3, 'new')], [tag(1, 'c'), tag(2, 'd')], manner);
  expect(merged).toEqual([tag(1, 'c'), tag(2, 'd'), tag(3, 'new')]);
  expect(onClash).not.toHaveBeenCalled();
});

test.each([
  ['ours', undefined, 'Give 5 mg'],
  ['the one chosen', (_ours: unknown, theirs: unknown) => theirs, 'Give 0.5 mg'],
])('of what both sides have changed stays %s', (_, onClash, text) => {
  const identify = ({ id }: typeof DOSE) => id;
  const theirs = [choice(2, 'Give 0.5 mg'), TROPONIN];
  expect(rebase([DOSE], [CORRECTED], theirs, { identify, onClash })).toEqual([choice(2, text), TROPONIN]);
});

test('where others hold what was sent from here, they have changed nothing', () => {
  const onClash = vi.fn();
  const identify = ({ id }: typeof DOSE) => id;
  const note = (title: string, text: string) => ({ title, findings: [choice(2, text)] });
  const attempts = [note('Chest pain', 'Give 5'), note('Chest pain', 'Give 5 m')].map((to) => ({
    value: to,
    to,
  }));
  const [from, to, now] = [
    note('Chest pain', 'Give'),
    note('Chest pain', 'Give 5 mg'),
    note('A rub', 'Give 5'),
  ];
  expect(rebase(from, to, now, { identify, attempts, onClash })).toEqual(note('A rub', 'Give 5 mg'));
  expect(onClash).not.toHaveBeenCalled();
});

test.each([
  ['a correction there went out with the first', [ECG, CORRECTED, TROPONIN], [ECG, CORRECTED, TROPONIN]],
  ['something was added there since', [ECG, DOSE, TROPONIN, choice(4, 'D-dimer')], undefined],
])('what was added here is corrected after it was sent, and %s', (_, now, value = [ECG, DOSE, TROPONIN]) => {
  const identify = ({ id }: typeof DOSE) => id;
  const attempts = [{ value, to: [ECG, DOSE, TROPONIN] }];
  const corrected = choice(3, 'Troponin T');
  const to = [ECG, DOSE, corrected];
  const expected = now.map((one) => (one === TROPONIN ? corrected : one));
  expect(rebase([ECG, DOSE], to, now, { identify, attempts, onClash: vi.fn() })).toEqual(expected);
});
