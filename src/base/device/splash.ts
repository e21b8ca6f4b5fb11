import { hideAsync, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

setOptions({ fade: true });

/** Otherwise the launch screen goes with the first drawing, before there is anything to see. */
export const keepSplash = () => {
  preventAutoHideAsync().catch(() => undefined);
};

/** Only browsers can do without its fading. */
export const removeSplash = () => undefined;

export const hideSplash = () => hideAsync();

/** Only a browser can tell. */
export const isSplashShown = () => false;
