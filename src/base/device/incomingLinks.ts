import { Linking, Platform } from 'react-native';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { emitDeviceEvent, onDeviceEvent } from './events';

const { WAITING_LINK } = STORAGE_KEYS;

/** In milliseconds. Whoever has not signed in by then no longer means that link. */
const LONGEST_WAIT = 3_600_000;

/** Keeps a link that waits for a login: phones end an app whose user looks up the code in another one. */
export const keepLink = (link: string | null) => {
  if (link) storage.setMap(WAITING_LINK, { link, since: Date.now() });
  else void storage.removeItem(WAITING_LINK);
};

const takeKeptLink = () => {
  const { link, since } = storage.getMap<string | number>(WAITING_LINK) ?? {};
  // It is kept again if it still has to wait.
  keepLink(null);
  return Math.abs(Date.now() - Number(since)) < LONGEST_WAIT ? String(link) : null;
};

let isOpeningLinkTold = false;

const takeOpeningLink = async () => {
  // Android closes windows while the app's code goes on, and each one has its own link. An iPhone always names the first.
  const isKnown = isOpeningLinkTold && Platform.OS === 'ios';
  isOpeningLinkTold = true;
  const kept = takeKeptLink();
  return (isKnown ? null : await Linking.getInitialURL().catch(() => null)) ?? kept;
};

// From the beginning: a link that is pressed before the first screen has come waits for it.
Linking.addEventListener('url', ({ url }) => emitDeviceEvent('link', url));

/** Tells of the link that started the app, once, and of every later one. Returns how to stop the listening. */
export const onIncomingLink = (listener: (url: string, hasStartedApp: boolean) => void) => {
  const opening = takeOpeningLink();
  let hasLater = false;
  const stop = onDeviceEvent('link', (url) => {
    hasLater = true;
    listener(url, false);
  });
  void opening.then((url) => url && !hasLater && listener(url, true));
  return stop;
};

/** Only a browser knows it before it is asked. */
export const isOpenedByLink: boolean = false;
