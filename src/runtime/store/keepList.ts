import { weakMapMemoize } from '@reduxjs/toolkit';

const sameList = weakMapMemoize((...items: unknown[]) => Object.freeze(items), { maxSize: 10_000 });

/**
 * The same list for the same elements in the same order, whoever asks and whenever: what was drawn from it
 * then needn't be drawn again. It is shared, and so can't be changed: sort a copy.
 */
export const keepList = <Item>(items: readonly Item[]): Item[] => sameList(...items) as Item[];
