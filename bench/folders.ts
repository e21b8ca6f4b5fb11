/**
 * Builds served to the benchmarks; WEB_BUILD replaces the app's own.
 */
export const APP = process.env.WEB_BUILD ?? 'dist/web';
export const EMPTY = 'dist/bench/empty';
export const INSIDE = 'dist/bench/inside';
