/** Each slice adds itself, as an optional field: a screen may be drawn before its slice is there. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the slices' own declarations
export interface AppState {}
