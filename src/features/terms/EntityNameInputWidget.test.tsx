/*
 * Renders the widget over a bare store, acts on it by key presses, clicks and typing, and compares
 * the list it reported last with the one expected. Rows are given as plain texts; their place in
 * the array serves as client id, which ties each name to its flags. Most checks read the reports
 * and not the page, so a gesture that changes nothing still finds the list from the report made at
 * the start.
 */
import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { EntityName } from '@/models/entityName';
import { EntityNameInputWidget, type UpdatedEntityNames } from './EntityNameInputWidget';

/** A text that ends in "!" is a locked option. */
const draw = (...texts: string[]) => {
  // With no middleware and a reducer that ignores its actions, a search dispatched while typing
  // has no effect here.
  const store = configureStore({ reducer: () => ({}), middleware: () => [] as never });
  const reports: UpdatedEntityNames[] = [];
  const tree = (shown: string[]) => (
    <Provider store={store}>
      <EntityNameInputWidget
        entityNames={shown.map((text, at) =>
          EntityName.fromJS({ text, id: text, conceptId: text, clientGeneratedUuid: `${at}` }),
        )}
        entityNameClientIdToMetadataMap={Object.fromEntries(
          shown.map((text, at) => [at, { editable: !text.endsWith('!'), draggable: Boolean(text) }]),
        )}
        onUpdateEntityNamesAndMetadata={(update) => reports.push(update)}
      />
    </Provider>
  );
  const { rerender } = render(tree(texts));
  const rows = () => {
    // Before the first report both parts fall back to empty, which gives no rows instead of an
    // error.
    const { updatedEntityNames = [], updatedEntityNameClientIdToMetadataMap: flags = {} } =
      reports.at(-1) ?? {};
    return updatedEntityNames.map((name) => ({
      ...name,
      text: name.text ?? '',
      ...flags[name.clientGeneratedUuid ?? ''],
    }));
  };
  return {
    reports,
    rows,
    texts: () => rows().map(({ text }) => text),
    // Builds a new array and a new map on the same mounted widget, which is how it recognises a
    // list from its owner.
    handIn: (next: string[]) => rerender(tree(next)),
  };
};

const field = () => document.activeElement as HTMLElement;
/**
 * Reads one digit, so it works for up to nine rows. It gives undefined once the focus has left the
 * row fields, as the case with Enter in the last empty row expects.
 */
const cursorRow = () =>
  field()
    .getAttribute('aria-label')
    ?.match(/^Entry (\d)/)?.[1];
/**
 * A row with text must be clicked before it has a field; an empty one shows its field already and
 * just needs the focus. Labels count from 1, so `at` 1 is "Entry 2".
 */
const enterRow = (texts: string[], at: number) => {
  if (texts[at]) fireEvent.click(screen.getByLabelText(`Edit ${texts[at]}`));
  else act(() => screen.getByLabelText(`Entry ${at + 1}`).focus());
};

// Columns: key, list before, row from 0, list after, cursor row from 1. Removing the middle of
// ['a', '', 'b'] adds no empty row, since only the removal of the last row does that.
test.each([
  ['Enter', ['a'], 0, ['a', ''], '2'],
  ['Enter', ['a', 'b'], 0, ['a', '', 'b'], '2'],
  ['Enter', ['a', ''], 0, ['a', ''], '2'],
  ['Enter', ['a', ''], 1, ['a', ''], undefined],
  ['Backspace', [''], 0, [''], '1'],
  ['Backspace', ['a', ''], 0, ['a', ''], '1'],
  ['Backspace', ['a', ''], 1, ['a', ''], '1'],
  ['Backspace', ['a!', ''], 1, ['a!', ''], '2'],
  ['Backspace', ['a', '', 'b'], 1, ['a', 'b'], '1'],
  ['Backspace', ['', 'a', 'b'], 0, ['a', 'b'], '1'],
])('%s in %j, row %i, gives %j with the cursor in row %s', (key, before, at, after, cursor) => {
  const { texts } = draw(...before);
  enterRow(before, at);
  fireEvent.keyDown(field(), { key });
  expect([texts(), cursorRow()]).toEqual([after, cursor]);
});

test('typing ticks a term and unlinks it from its concept; blanks untick it', () => {
  const { rows } = draw('a', '');
  enterRow(['a'], 0);
  fireEvent.change(field(), { target: { value: 'ab' } });
  expect(rows()[0]).toMatchObject({ text: 'ab', isSelected: true });
  expect([rows()[0]?.id, rows()[0]?.conceptId]).toEqual([undefined, undefined]);
  // A blank is text, yet nothing is left of it after trimming, so the tick goes.
  fireEvent.change(field(), { target: { value: ' ' } });
  expect(rows()[0]?.isSelected).toBe(false);
});

test('a term that is moved below the empty row gets a new one behind it', () => {
  const { rows } = draw('a', '');
  fireEvent.keyDown(screen.getByLabelText('Position of a'), { key: 'ArrowDown' });
  // The move gives ['', 'a']. The empty row is no longer last and becomes draggable, and the new
  // last row is not.
  expect(rows().map(({ text, draggable }) => [text, draggable])).toEqual([
    ['', true],
    ['a', true],
    ['', false],
  ]);
});

test('the start is reported once, and what the owner hands in is not echoed', () => {
  const { reports, handIn } = draw('a', '');
  handIn(['b', '']);
  expect(screen.getByText('b')).toBeTruthy();
  // The one report is that of the start; seeing "b" first proves that the new list did arrive.
  expect(reports).toHaveLength(1);
});
