import { afterPainting } from '../afterPainting';
import { findControl, nameOfControl } from './controls';
import { lowerCover } from './cover';

/** A page may bring an element of this id that covers it until the app is ready. */
const SPLASH_ID = 'splash';
/** For the app's pictures, in ms: one that can't be fetched never comes. */
const PATIENCE = 1000;

const getSplash = () => document.getElementById(SPLASH_ID);

/** The built page shows those who aren't signed in the welcome screen before the app can draw it. */
const isWelcome = (splash: HTMLElement) => splash.classList.contains('welcome');

/** The app's pictures come with its second drawing. */
const hasPictures = (splash: HTMLElement) =>
  document.querySelectorAll('#root img').length >= splash.querySelectorAll('img').length;

/** Who has pressed or reached a control by then goes on with the app's own. */
const handOver = (splash: HTMLElement, end = performance.now() + PATIENCE) => {
  if (!splash.isConnected) return;
  const isPressed = splash.matches(':active');
  if (isPressed || (!hasPictures(splash) && performance.now() < end)) {
    afterPainting(() => handOver(splash, end));
    return;
  }
  const focused = nameOfControl(splash.querySelector(':focus'));
  const pressed = nameOfControl(splash.querySelector('[data-pressed]'));
  splash.remove();
  document.getElementById('root')?.removeAttribute('aria-hidden');
  findControl(focused)?.focus({ preventScroll: true });
  findControl(pressed)?.click();
};

export const keepSplash = () => undefined;

/** For a screen that is complete as it is drawn: nobody has to wait for the rest of the launch. */
export const removeSplash = () => {
  const splash = getSplash();
  if (!splash) return;
  if (isWelcome(splash)) afterPainting(() => handOver(splash));
  else splash.remove();
};

export const hideSplash = async () => {
  await lowerCover();
  const splash = getSplash();
  if (!splash) return;
  if (isWelcome(splash)) {
    handOver(splash);
    return;
  }
  const fade = splash.animate?.([{ opacity: 1 }, { opacity: 0 }], { duration: 200, fill: 'forwards' });
  await fade?.finished;
  splash.remove();
};
