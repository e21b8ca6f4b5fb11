export const BORDER_DEFAULT_THIN = 1;

export const BORDER_RADIUS_SMALL = 4;
export const BORDER_RADIUS_DEFAULT = 8;
export const BORDER_RADIUS_MEDIUM = 10;
export const BORDER_RADIUS_LARGE = 15;
/** Larger than any view, for pills and circles; finite, because the platforms refuse infinity. */
export const BORDER_RADIUS_MAX = Number.MAX_SAFE_INTEGER;
