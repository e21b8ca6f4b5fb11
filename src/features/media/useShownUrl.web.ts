import { useCallback, useSyncExternalStore } from 'react';
import { fetchLocalCopy } from '@/base/device/downloads';
import { holdsLogin } from '@/domain/media/privateMedia';
import { getMimeTypeFromUrl } from '@/models/media';

/** In milliseconds. A list gives rows up as they leave the window, and takes them back. */
const KEPT_FOR_RETURN = 30_000;

interface Shown {
  /** Of the copy; of the file itself, where that can't be copied. */
  uri?: string;
  views: Set<() => void>;
  keptFor: number;
  leaving?: ReturnType<typeof setTimeout>;
  letGo(): void;
}

/** By their addresses, with the login. */
const pictures = new Map<string, Shown>();

const fetchPicture = (url: string) => {
  const stopping = new AbortController();
  const fetching = fetchLocalCopy(url, { mimeType: getMimeTypeFromUrl(url) }, stopping.signal);
  const picture: Shown = {
    views: new Set(),
    keptFor: 0,
    letGo: () => {
      // One that was asked for anew stands in its place.
      if (pictures.get(url) === picture) pictures.delete(url);
      stopping.abort();
      fetching.then(({ release }) => release()).catch(() => {});
    },
  };
  const show = (uri: string, keptFor: number) => {
    Object.assign(picture, { uri, keptFor });
    for (const redraw of picture.views) redraw();
  };
  // A host may let its pictures be shown, but not be read. One that can't be loaded at all fails where it is drawn.
  fetching.then(({ uri }) => show(uri, KEPT_FOR_RETURN)).catch(() => show(url, 0));
  pictures.set(url, picture);
  return picture;
};

const view = (url: string, redraw: () => void) => {
  const picture = pictures.get(url) ?? fetchPicture(url);
  clearTimeout(picture.leaving);
  picture.views.add(redraw);
  return () => {
    picture.views.delete(redraw);
    if (picture.views.size === 0) picture.leaving = setTimeout(picture.letGo, picture.keptFor);
  };
};

/** A copy that can't be drawn, as of a proxy's own page, is not for those who ask next. */
export const forgetPicture = (url: string | null | undefined) => {
  const picture = pictures.get(url ?? '');
  // One that is still on its way has not failed.
  if (picture?.uri) picture.letGo();
};

// What can't be shown from a copy, such as a film, keeps the login in its address, which the browser's menu would copy.
document.addEventListener('contextmenu', (event) => {
  if (holdsLogin((event.target as HTMLMediaElement).src ?? '')) event.preventDefault();
});

/**
 * Whoever copies a part of the page, or a picture's address, gives away what stands there. So a picture that needs the
 * login is drawn from a copy, which all views of it share; nothing until that is there.
 */
export const useShownUrl = (url: string | null | undefined) => {
  const isPrivate = Boolean(url && holdsLogin(url));
  const subscribe = useCallback(
    (redraw: () => void) => (url && isPrivate ? view(url, redraw) : () => {}),
    [url, isPrivate],
  );
  const uri = useSyncExternalStore(subscribe, () => (url ? pictures.get(url)?.uri : undefined));
  return isPrivate ? uri : url;
};
