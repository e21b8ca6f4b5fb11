import { hideAsync, preventAutoHideAsync, setOptions } from 'expo-splash-screen';

setOptions({ fade: true });

/** Otherwise the launch screen goes with the first drawing, before there is anything to see. */
export const keepSplash = () => {
  preventAutoHideAsync().catch(() => undefined);
};

/** The system uncovers the app by itself. */
export const uncoverFirstScreen = () => undefined;

export const hideSplash = () => hideAsync();
