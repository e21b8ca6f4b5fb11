/** Phones have a caret only in fields. */
export const useStrayCaret = () => undefined;
