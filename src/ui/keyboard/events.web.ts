import type { KeyboardFrameEvent, KeyboardListeners } from './events';

export type { KeyboardFrameEvent, KeyboardListeners };

/** Address bars and accessory strips also shrink the visible part of the page, but never by this much. */
const LEAST_KEYBOARD_HEIGHT = 100;
/** Where a keyboard leaves less than this, the browser does better by itself: it moves the page to what is typed. */
const LEAST_ROOM = 200;

// Browsers tell of the keyboard only through the part of the page that stays visible. A page that is zoomed
// in shows less of itself too.
const coveredHeight = () => {
  const viewport = window.visualViewport;
  if (!viewport || viewport.scale > 1.01) return 0;
  const covered = Math.round(window.innerHeight - viewport.height);
  return covered >= LEAST_KEYBOARD_HEIGHT && viewport.height >= LEAST_ROOM ? covered : 0;
};

/** A new listener begins from here: measuring would lay out the page in the middle of its drawing. */
let lastHeight = 0;

export const listenToKeyboard = ({ didShow, didHide }: KeyboardListeners): (() => void) => {
  const viewport = window.visualViewport;
  let height = lastHeight;
  const onResize = () => {
    const before = height;
    height = coveredHeight();
    lastHeight = height;
    if (height === before) return;
    if (height > 0) didShow({ endCoordinates: { height }, duration: 250 });
    else didHide();
  };
  viewport?.addEventListener('resize', onResize);
  return () => viewport?.removeEventListener('resize', onResize);
};
