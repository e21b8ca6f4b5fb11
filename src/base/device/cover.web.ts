// The welcome screen is there before the rest of the app, and covers it until the app can draw the same one.
import { findControl, nameOfControl } from './controls';
import type { Wish } from './cover';

let isUp = false;
let wish: Wish | undefined;
let page = 0;
let press: Promise<void> | undefined;
const listeners = new Set<() => void>();

const change = (next: boolean) => {
  isUp = next;
  for (const listener of listeners) listener();
};

const PRESSES = ['pointerdown', 'keydown'];
/** A key that is let go over another window is not heard here. */
const PRESS_ENDS = ['pointerup', 'pointercancel', 'keyup', 'blur'];

/** Lasts until what is pressed has heard of it. */
const notePress = () => {
  press = new Promise((resolve) => {
    const end = () => setTimeout(resolve);
    for (const name of PRESS_ENDS) addEventListener(name, end, { once: true });
  });
};

export const isCovered = () => isUp;

export const onCoverChange = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export const raiseCover = () => {
  for (const name of PRESSES) addEventListener(name, notePress, { capture: true });
  change(true);
};

/** A press that has begun on the cover ends on it, or it would be lost. */
export const lowerCover = async () => {
  if (!isUp) return;
  await press;
  if (!isUp) return;
  for (const name of PRESSES) removeEventListener(name, notePress, { capture: true });
  const { activeElement, body } = document;
  const focused = activeElement === body ? null : nameOfControl(activeElement);
  change(false);
  // By then the screens have heard of it, and have been drawn anew.
  await Promise.resolve();
  // Whoever has reached a control by keyboard is on the same one of the app's own welcome screen.
  findControl(focused)?.focus({ preventScroll: true });
};

export const makeWish = (next: Wish) => {
  wish = next;
};

/** It is fulfilled once. */
export const takeWish = () => {
  const latest = wish;
  wish = undefined;
  return latest;
};

/** The page of the welcome screen that is in view, so that the app's own begins there. */
export const keepPage = (next: number) => {
  page = next;
};

export const takePage = () => {
  const latest = page;
  page = 0;
  return latest;
};
