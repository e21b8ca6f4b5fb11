import { findControl, nameOfControl } from './controls';
import { lowerCover } from './cover';

/** A page may bring an element of this id that covers it until the app is ready. */
const SPLASH_ID = 'splash';
/** While a press is under way. */
const PAUSE = 8;

const getSplash = () => document.getElementById(SPLASH_ID);

/** The built page shows those who aren't signed in the welcome screen before the app can draw it. */
const isWelcome = (splash: HTMLElement) => splash.classList.contains('welcome');

/** Who has pressed or reached a control by then goes on with the app's own. */
const handOver = (splash: HTMLElement) => {
  if (!splash.isConnected) return;
  // A press that has begun here ends here, or it would be lost.
  if (splash.matches(':active')) {
    setTimeout(handOver, PAUSE, splash);
    return;
  }
  const focused = nameOfControl(splash.querySelector(':focus'));
  const pressed = nameOfControl(splash.querySelector('[data-pressed]'));
  splash.remove();
  findControl(focused)?.focus({ preventScroll: true });
  // The drawing that calls this has to end before there are answers.
  setTimeout(() => findControl(pressed)?.click());
};

export const isSplashShown = () => getSplash() !== null;

export const keepSplash = () => undefined;

/** For a screen that is complete as it is drawn: nobody has to wait for the rest of the launch. */
export const removeSplash = () => {
  const splash = getSplash();
  if (!splash) return;
  if (isWelcome(splash)) handOver(splash);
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
