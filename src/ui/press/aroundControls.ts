/** Takes presses, but is no control itself: it holds some, and controls must not stand in each other. */
export const AROUND_CONTROLS = {
  role: undefined,
  accessible: false,
  focusable: false,
  tabIndex: -1,
} as const;
