import { lowerCover } from './cover';

/** A page may bring an element of this id that covers it until the app is ready. */
const SPLASH_ID = 'splash';

export const keepSplash = () => undefined;

/** For a screen that is complete as it is drawn: nobody has to wait for the rest of the launch. */
export const removeSplash = () => document.getElementById(SPLASH_ID)?.remove();

export const hideSplash = async () => {
  await lowerCover();
  const splash = document.getElementById(SPLASH_ID);
  if (!splash) return;
  const fade = splash.animate?.([{ opacity: 1 }, { opacity: 0 }], { duration: 200, fill: 'forwards' });
  await fade?.finished;
  splash.remove();
};
