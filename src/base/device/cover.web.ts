// The welcome screen, and the form to sign in with, are there before the rest of the app. They cover it until it can
// draw the same.
import { findControl, rememberFocus } from './controls';
import type { Wish } from './cover';

let isUp = false;
let wish: Wish | undefined;
let pressed: string | undefined;
let page = 0;
let acts: Promise<unknown> = Promise.resolve();
const listeners = new Set<() => void>();

const change = (next: boolean) => {
  isUp = next;
  for (const listener of listeners) listener();
};

/**
 * What must not be torn apart, and what ends it. A key that is let go over another window is not heard here, and some
 * keyboards go on composing while a button is pressed.
 */
const ENDS: Record<string, string[]> = {
  pointerdown: ['pointerup', 'pointercancel', 'blur'],
  keydown: ['keyup', 'blur'],
  compositionstart: ['compositionend', 'pointerup', 'blur'],
};

/** Lasts until what is pressed or typed into has heard of it. */
const noteAct = ({ type }: Event) => {
  const act = new Promise<void>((resolve) => {
    const end = () => setTimeout(resolve);
    for (const name of ENDS[type] ?? []) addEventListener(name, end, { once: true });
  });
  acts = Promise.all([acts, act]).then(() => undefined);
};

const actsEnd = async () => {
  for (let seen: unknown; seen !== acts; ) {
    seen = acts;
    await seen;
  }
};

export const isCovered = () => isUp;

export const onCoverChange = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export const raiseCover = () => {
  for (const name of Object.keys(ENDS)) addEventListener(name, noteAct, { capture: true });
  change(true);
};

/** Shows the app as it is, with the focus on the control that had it here. */
export const dropCover = async (moveFocus = rememberFocus()) => {
  if (!isUp) return;
  for (const name of Object.keys(ENDS)) removeEventListener(name, noteAct, { capture: true });
  const control = pressed;
  wish = undefined;
  pressed = undefined;
  // From field to field, or a phone would put its keyboard away. Other controls are drawn only once the cover is gone.
  moveFocus();
  change(false);
  // By then the screens have heard of it, and have been drawn anew.
  await Promise.resolve();
  moveFocus();
  setTimeout(() => findControl(control)?.click());
};

/** A press that has begun on the cover ends on it, or it would be lost. Where it leads is opened first. */
export const lowerCover = async () => {
  await actsEnd();
  if (!wish) await dropCover();
};

/** Opens what was wished, if anything still is, and shows it in the same moment. */
export const leaveCover = async (open: (wish: Wish) => Promise<void>) => {
  await actsEnd();
  if (!isUp) return;
  const moveFocus = rememberFocus();
  if (wish) await open(wish);
  await dropCover(moveFocus);
};

export const makeWish = (next?: Wish) => {
  wish = next;
};

/** The name of a control that does nothing yet. The app's own is pressed in its place. */
export const keepPress = (name?: string) => {
  pressed = name;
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
