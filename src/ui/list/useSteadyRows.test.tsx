import { act, renderHook } from '@testing-library/react';
import { useSteadyRows } from './useSteadyRows';

const screen = { inView: '' };
vi.mock('./ListCell', () => ({
  isRowDrawn: () => true,
  isRowInView: (row?: { id: string }) => Boolean(row && screen.inView.includes(row.id)),
}));

const scrollTo = (y: number, height: number, visible = 600) =>
  ({
    nativeEvent: { contentOffset: { y }, contentSize: { height }, layoutMeasurement: { height: visible } },
  }) as never;

const rowsOf = (ids: string) => [...ids].map((id) => ({ id }));
const textOf = (rows: readonly { id: string }[]) => rows.map(({ id }) => id).join('');

test.each([
  ['one comes up past others', 'fabcdegh', 'fabcdegh', 'f'],
  ['many come up', 'hgfecabd', 'hgfabcde', 'fgh'],
  ['the first or the last one in view has news', 'ecabdfgh', 'abcdefgh', ''],
  ['nearly all have news', 'hedgcfab', 'hgfabcde', 'fgh'],
  ['one comes back among those that have news', 'ecabxdfgh', 'abcxdefgh', 'x'],
  ['one falls to the end', 'bcdefgha', 'bcdefgha', 'a'],
  ['one comes, as another goes', 'abxdefgh', 'abxdefgh', 'x'],
  ['one comes among those that stay', 'gdabxcefh', 'gabxcdefh', 'gx'],
  ['one has the name of another', 'abcdefghh', 'abcdefghh', 'h'],
  ['one has the name of another in view', 'abcddefgh', 'abcddefgh', 'd'],
])('of the rows c, d and e, which are in view, each keeps its place when %s', (_, given, drawn, renewed) => {
  screen.inView = 'cde';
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

test('the first answer under another name comes in its own order, unless somebody has scrolled on meanwhile', () => {
  const { result, rerender } = renderHook(
    ({ ids, name, isLoading }) => useSteadyRows(rowsOf(ids), false, name, isLoading),
    { initialProps: { ids: 'abcdef', name: 'unread', isLoading: false } },
  );
  for (const [inView, ids, name, isLoading, drawn] of [
    ['abc', 'bacdef', 'unread', false, 'abcdef'],
    ['bcd', 'cabdef', 'all', true, 'abcdef'],
    ['abc', 'cabdef', 'all', false, 'cabdef'],
    ['abc', 'bcadef', 'all', false, 'cabdef'],
  ] as const) {
    screen.inView = inView;
    rerender({ ids, name, isLoading });
    expect(textOf(result.current.rows)).toBe(drawn);
  }
});

test('a row that has news goes to its own place once it is out of view', () => {
  screen.inView = 'cde';
  const { result, rerender } = renderHook(useSteadyRows, { initialProps: rowsOf('abcdefgh') });
  rerender(rowsOf('eabcdfgh'));
  const scroll = (visible?: number) => act(() => void result.current.follow(scrollTo(75, 2000, visible)));
  scroll();
  screen.inView = '';
  scroll(0);
  expect(textOf(result.current.rows as never)).toBe('abcdefgh');
  screen.inView = 'fgh';
  scroll();
  expect(textOf(result.current.rows as never)).toBe('eabcdfgh');
});

test('a list that moves as it learns the heights of its rows has not been scrolled', () => {
  const { result } = renderHook(useSteadyRows, { initialProps: rowsOf('abc') });
  const isOwn = (y: number, height: number) =>
    Boolean(result.current.follow(scrollTo(y, height)).nativeEvent.isOwn);
  expect([isOwn(900, 2000), isOwn(976, 2076), isOwn(900, 2000), isOwn(950, 2000)]).toEqual([
    false,
    true,
    true,
    false,
  ]);
});
