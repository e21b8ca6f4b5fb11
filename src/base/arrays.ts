import type { DateTime } from './dateTime';
import { isNonEmptyString } from './text';

type MaybeList<Item> = readonly Item[] | null | undefined;

export const clone = <Item>(list: readonly Item[]) => [...list];

export const arraysAreEqual = (a: MaybeList<unknown>, b: MaybeList<unknown>) =>
  a && b ? a.length === b.length && a.every((item, at) => item === b[at]) : !a && !b;

export const zip = <First, Second>(a: readonly First[], b: readonly Second[]) =>
  a.slice(0, b.length).map((item, at): [First, Second] => [item, b[at] as Second]);

/** The first `count` elements; with a negative count all but the last ones. */
export const take = <Item>(list: readonly Item[], count?: number) => list.slice(0, count);

export const flatten = <Item>(lists: MaybeList<Item | readonly Item[]>) => (lists ?? []).flat() as Item[];

/** One element for each key: the last one, where the first one stood. */
export const uniqueKeepLast = <Item>(list: readonly Item[], keyOf: (item: Item) => unknown) => [
  ...new Map(list.map((item) => [keyOf(item), item])).values(),
];

export const excludeItemsFromArray = <Item, Field extends keyof Item>(
  list: readonly Item[],
  itemsToExclude: readonly Pick<Item, Field>[],
  field: Field,
) => {
  const excluded = new Set(itemsToExclude.map((item) => item[field]));
  return list.filter((item) => !excluded.has(item[field]));
};

export const filterForNonEmptyStrings = (list: MaybeList<unknown>) => (list ?? []).filter(isNonEmptyString);

const DIRECTIONS = { ascending: 1, descending: -1 } as const;

/** Sorts the list itself. What has no date counts as the oldest. */
export const sortItemsInArrayByDate = <Field extends string>(
  list: { [Name in Field]?: DateTime | null }[],
  field: Field,
  direction: keyof typeof DIRECTIONS,
) => list.sort((a, b) => (Number(a[field] ?? 0) - Number(b[field] ?? 0)) * DIRECTIONS[direction]);

/** Where to insert the object so that the list stays sorted; nothing when the list holds an equal one. */
export const findNewObjectIndexInSortedArray = <Item>(
  object: Item,
  list: readonly Item[],
  compare: (element: Item, object: Item) => number,
) => {
  let low = 0;
  let high = list.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    const order = compare(list[middle] as Item, object);
    if (order < 0) low = middle + 1;
    else if (order > 0) high = middle;
    else return undefined;
  }
  return low;
};
