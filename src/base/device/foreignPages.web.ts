/**
 * Most forbid foreign frames, and no browser shows a PDF in a frame that is kept at arm's length. Nobody tells the app that
 * such a frame has stayed empty.
 */
export const showsForeignPages = false;
