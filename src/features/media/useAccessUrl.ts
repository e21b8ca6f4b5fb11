import { useEffect, useState } from 'react';
import { fetchUserAgent } from '@/base/headers';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { addAuthParamsForUrl } from '@/domain/media/privateMedia';

// It never changes, so only the first picture of all has to wait for it.
let knownUserAgent: string | undefined;

const readUserAgent = async () => {
  knownUserAgent ??= await fetchUserAgent();
  return knownUserAgent;
};

const withLogin = (url: string, userAgent: string) =>
  addAuthParamsForUrl(url, storage.getString(STORAGE_KEYS.AUTH_TOKEN), userAgent);

/** The address from which a file can be loaded: with the login, if it is a private one. */
export const getAccessUrl = async (url: string) => withLogin(url, await readUserAgent());

/** The same for views; nothing until it is known, so that no private file is asked for in vain. */
export const useAccessUrl = (url: string | null | undefined, addAuth = true): string | undefined => {
  const [userAgent, setUserAgent] = useState(knownUserAgent);
  useEffect(() => {
    if (userAgent === undefined) readUserAgent().then(setUserAgent);
  }, [userAgent]);

  if (!url) return undefined;
  if (!addAuth) return url;
  return userAgent === undefined ? undefined : withLogin(url, userAgent);
};
