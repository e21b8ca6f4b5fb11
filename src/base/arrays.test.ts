/*
 * Pins down the edge cases of the list helpers: missing lists, negative and oversized counts,
 * repeated keys and lists of unequal length. Each test builds its own lists, which matters for the
 * date sort, since that reorders the list it is given.
 */
import {
  arraysAreEqual,
  excludeItemsFromArray,
  findNewObjectIndexInSortedArray,
  flatten,
  sortItemsInArrayByDate,
  take,
  uniqueKeepLast,
  zip,
} from './arrays';
import { DateTime } from './dateTime';

// For 4 the search looks at 3, then at 5, and ends at index 2. 6 belongs behind the last element,
// at 3. The list already holds 3, so that has no place.
it.each([
  [4, 2],
  [0, 0],
  [6, 3],
  [3, undefined],
])('finds the place of %i in a sorted list', (object, index) => {
  expect(findNewObjectIndexInSortedArray(object, [1, 3, 5], (a, b) => a - b)).toBe(index);
});

it('compares lists by what they hold, and missing ones too', () => {
  const item = {};
  expect(arraysAreEqual([item, 1], [item, 1])).toBe(true);
  expect(arraysAreEqual(null, undefined)).toBe(true);
  // Elements are compared by identity, so two separate empty objects differ, and so does NaN from
  // itself. A missing list is not an empty one.
  for (const [a, b] of [
    [undefined, []],
    [[1], [1, 2]],
    [[{}], [{}]],
    [[Number.NaN], [Number.NaN]],
  ])
    expect(arraysAreEqual(a, b)).toBe(false);
});

it('keeps the last element of each key where the first one stood', () => {
  expect(uniqueKeepLast(['x1', 'y1', 'x2'], (text) => text[0])).toEqual(['x2', 'y1']);
});

it('pairs, takes, flattens and excludes', () => {
  expect(zip([1, 2, 3], ['x', 'y'])).toEqual([
    [1, 'x'],
    [2, 'y'],
  ]);
  expect([take([1, 2, 3], -1), take([1, 2, 3], 5), take([1, 2, 3])]).toEqual([
    [1, 2],
    [1, 2, 3],
    [1, 2, 3],
  ]);
  // Only one level is opened: [[4]] becomes [4].
  expect(flatten<unknown>([[1, 2], 3, [[4]]])).toEqual([1, 2, 3, [4]]);
  expect(flatten(undefined)).toEqual([]);
  expect(
    excludeItemsFromArray(
      [
        { id: 1, name: 'a' },
        { id: 2, name: 'b' },
      ],
      [{ id: 1 }],
      'id',
    ),
  ).toEqual([{ id: 2, name: 'b' }]);
});

it('sorts by date, the undated as the oldest', () => {
  // A missing date counts as 0, below 1000 and 2000.
  const [early, late, undated] = [{ at: new DateTime(1000) }, { at: new DateTime(2000) }, { at: null }];
  expect(sortItemsInArrayByDate([late, undated, early], 'at', 'ascending')).toEqual([undated, early, late]);
  expect(sortItemsInArrayByDate([early, undated, late], 'at', 'descending')).toEqual([late, early, undated]);
});
