type List = readonly string[] | null | undefined;

const textOf = (list: List) => JSON.stringify([...(list ?? [])].sort());

/** In any order; a missing list is an empty one, and what is repeated counts. */
export const listsEqual = (a: List, b: List) => textOf(a) === textOf(b);
