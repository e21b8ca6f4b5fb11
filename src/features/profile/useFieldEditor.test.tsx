/*
 * Checks which half-done edits come back when a profile's editors are rendered again. The store is
 * built from the app's own reducer and shared by both visits of a case, so what an editor has put
 * there outlives its unmounting. Fields plays the part of the profile page, with one button for
 * each field and the hook's editor below. The helpers at the end are reached only from callbacks,
 * which run after the whole module has been evaluated.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { storeReducer } from '@/app/rootReducer';
import type { ApiField } from '@/features/profileEditor/fields';
import { Specialty } from '@/models/tag';
import { User } from '@/models/user';
import { useFieldEditor } from './useFieldEditor';

const before = {
  id: 7,
  about: 'Cardiology',
  emails: [{ email: 'maya@corvana.example', isPrimary: true }],
  specialties: [Specialty.fromJS({ id: 'heart', text: 'Heart' })],
};

const FIELD = 'Input-SearchSingle';

const Fields = ({ user }: { user: User }) => {
  const { open, editor } = useFieldEditor(user);
  const fields: ApiField[] = ['about', 'email', 'specialties'];
  return (
    <>
      {fields.map((field) => (
        <button key={field} type="button" onClick={() => open(field)}>
          {field}
        </button>
      ))}
      {editor}
    </>
  );
};

// Each row gives the end of the test's name, the field to open, what is done in its editor, what
// has changed in the profile by the second visit, and the text expected then; undefined means that
// no input is found. The last row ends on the address the profile already has, so nothing counts
// as begun.
test.each<[string, ApiField, () => void, object, string | undefined]>([
  ['is there again', 'about', () => write('On nights'), {}, 'On nights'],
  ['is gone once it was given up', 'about', () => giveUp('On nights'), {}, undefined],
  ['is gone once the profile holds it', 'about', () => write('On nights'), { about: 'On nights' }, undefined],
  ['was only looked at', 'specialties', () => {}, { specialties: [] }, undefined],
  ['is there again', 'email', () => write('maya@ward.example'), {}, 'maya@ward.example'],
  ['was taken back', 'email', () => ['maya@', 'maya@corvana.example'].map(write), {}, undefined],
])('what was begun in an editor that is taken away %s', async (_, field, edit, changed, expected) => {
  // The empty Tuple leaves out Redux Toolkit's default middleware as well, so actions go straight
  // to the reducer.
  const store = configureStore({ reducer: storeReducer, middleware: () => new Tuple() });
  const visit = (user: object) =>
    render(
      <Provider store={store}>
        <Fields user={User.fromJS(user)} />
      </Provider>,
    );
  const { unmount } = visit(before);
  fireEvent.click(screen.getByRole('button', { name: field }));
  // Keeps looking until the card is there, so that the edit doesn't look for an input too early.
  await screen.findByText('Cancel');
  edit();
  unmount();
  visit({ ...before, ...changed });
  // queryBy gives null where getBy would throw, which is how the rows without an editor come to
  // undefined.
  expect(screen.queryByTestId<HTMLInputElement>(FIELD)?.value).toBe(expected);
});

test('what was begun in one editor is there again after a look at another', async () => {
  const store = configureStore({ reducer: storeReducer, middleware: () => new Tuple() });
  render(
    <Provider store={store}>
      <Fields user={User.fromJS(before)} />
    </Provider>,
  );
  const open = (field: string) => fireEvent.click(screen.getByText(field));
  open('about');
  write('On nights');
  // The page stays mounted here, so the text must be found by the reopened editor and not by what
  // the hook restores on its first render.
  open('specialties');
  open('about');
  expect(screen.getByTestId<HTMLInputElement>(FIELD).value).toBe('On nights');
});

const write = (value: string) => fireEvent.change(screen.getByTestId(FIELD), { target: { value } });
const giveUp = (value: string) => {
  write(value);
  fireEvent.click(screen.getByText('Cancel'));
};
