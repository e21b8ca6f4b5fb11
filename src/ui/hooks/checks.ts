/** The usual input points of animation interpolations. */
export const InputRange = {
  START: 0,
  ONE_QUARTER: 0.25,
  ONE_THIRD: 0.333,
  HALF: 0.5,
  TWO_THIRDS: 0.667,
  THREE_QUARTERS: 0.75,
  END: 1,
} as const;

/**
 * 0, an empty text and false count as values here.
 */
export const isNullOrUndefined = (value: unknown): value is null | undefined =>
  value === null || value === undefined;

/**
 * `Number.isNaN` converts nothing, so the text 'x' gives false.
 */
export const isNullOrUndefinedOrNaN = (value: unknown) => isNullOrUndefined(value) || Number.isNaN(value);

/**
 * A text has a length, too, but is no array.
 */
export const isNonEmptyArray = (value: unknown): value is unknown[] =>
  Array.isArray(value) && value.length > 0;
