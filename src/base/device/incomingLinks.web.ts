import { onDeviceEvent } from './events';

/** A readable link has the case's title in front. */
const CASE_PATH = /^(\/[\w-]+)?\/o\//;

const WAITING = 'corvana.waiting-link';

/** Keeps a link that waits for a login: phones end a page whose user looks up the code in another app. */
export const keepLink = (link: string | null) => {
  try {
    if (link) sessionStorage.setItem(WAITING, link);
    else sessionStorage.removeItem(WAITING);
  } catch {
    // Where no page may keep anything, the link has to be opened again.
  }
};

const readKeptLink = () => {
  try {
    return sessionStorage.getItem(WAITING);
  } catch {
    return null;
  }
};

/** A page is opened by a link to a case itself, or is given any link as a parameter of its address. */
const readOpeningLink = () => {
  const { href, pathname, search } = window.location;
  return new URLSearchParams(search).get('link') ?? (CASE_PATH.test(pathname) ? href : readKeptLink());
};

// Read before the app's own way of writing addresses begins.
let openingLink = readOpeningLink();

export const isOpenedByLink = openingLink !== null;

/** Tells of the link that started the app, once, and of every later one. Returns how to stop the listening. */
export const onIncomingLink = (listener: (url: string, hasStartedApp: boolean) => void) => {
  const initial = openingLink;
  openingLink = null;
  if (initial) {
    // It is kept again if it still has to wait.
    keepLink(null);
    listener(initial, true);
  }
  return onDeviceEvent('link', (url) => listener(url, false));
};
