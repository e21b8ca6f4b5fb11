import type { InstalledUpdate, UpdateListeners } from './updates';

/** A page is always as new as its server: nothing is installed over the air. */
export const fetchUpdateLabel = async (): Promise<string | null> => null;

export const fetchInstalledUpdate = async (): Promise<InstalledUpdate | null> => null;

export const syncUpdate = async (
  _deploymentKey: string | null | undefined,
  _listeners: UpdateListeners,
): Promise<void> => undefined;

/** Whether the server has a newer build by now, and no longer the code that this page still lacks. */
export const isOutdated = async () => {
  // The page's first script names all other code, so it is another one after each change. What stands in the head
  // came later: the code of a screen, while it is fetched.
  const own = document.body.querySelector('script[src]')?.getAttribute('src');
  if (!own) return false;
  try {
    const answer = await fetch(window.location.origin, { cache: 'no-store' });
    return answer.ok && !(await answer.text()).includes(own);
  } catch {
    return false;
  }
};

/** Begins anew, as if the app had been closed and opened. Fails where the browser would show its error page. */
export const restartApp = async () => {
  await fetch(window.location.origin, { method: 'HEAD', cache: 'no-store' });
  window.location.reload();
};
