import { renderHook } from '@testing-library/react';
import { useSteadyRows } from './useSteadyRows';

vi.mock('./ListCell', () => ({ isRowInView: ({ id }: { id: string }) => 'cde'.includes(id) }));

const rowsOf = (ids: string) => [...ids].map((id) => ({ id }));
const textOf = (rows: readonly { id: string }[]) => rows.map(({ id }) => id).join('');

test.each([
  ['one comes up past others', 'fabcdegh', 'fabcdegh', 'f'],
  ['many come up', 'hgfecabd', 'hgfabcde', 'fgh'],
  ['the first or the last one in view has news', 'ecabdfgh', 'abcdefgh', ''],
  ['nearly all have news', 'hedgcfab', 'hgcdefab', 'gh'],
  ['one falls to the end', 'bcdefgha', 'bcdefgha', ''],
  ['one comes, as another goes', 'abxdefgh', 'abxdefgh', 'x'],
  ['one comes among those that stay', 'gdabxcefh', 'gabxcdefh', 'gx'],
  ['one has the name of another', 'abcdefghh', 'abcdefghh', 'h'],
])('of the rows c, d and e, which are in view, each keeps its place when %s', (_, given, drawn, renewed) => {
  const { result, rerender } = renderHook(({ rows, isPulled }) => useSteadyRows(rows, isPulled), {
    initialProps: { rows: rowsOf('abcdefgh'), isPulled: false },
  });
  const before = new Set(result.current.keys);
  rerender({ rows: rowsOf(given), isPulled: false });
  const { rows, keys } = result.current;
  expect(textOf(rows)).toBe(drawn);
  expect(new Set(keys).size).toBe(given.length);
  expect(
    textOf(rows.filter((_row, at) => !before.has(`${keys[at]}`)).sort((a, b) => a.id.localeCompare(b.id))),
  ).toBe(renewed);

  // Whoever pulls the list down wants it in its own order.
  rerender({ rows: result.current.rows as never, isPulled: true });
  rerender({ rows: rowsOf(given), isPulled: false });
  expect(textOf(result.current.rows)).toBe(given);
});
