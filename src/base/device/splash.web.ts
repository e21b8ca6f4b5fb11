/** A page may bring an element of this id that covers it until the app is ready. */
const SPLASH_ID = 'splash';

export const keepSplash = () => undefined;

export const hideSplash = async () => {
  const splash = document.getElementById(SPLASH_ID);
  if (!splash) return;
  const fade = splash.animate?.([{ opacity: 1 }, { opacity: 0 }], { duration: 200, fill: 'forwards' });
  await fade?.finished;
  splash.remove();
};
