/** How the encrypted store names its entries in the browser's own storage. */
export const ENTRY_PREFIX = 'corvana:';

/** Known before the code has come that can read the login. */
export const isLoginKept = () => {
  try {
    return localStorage.getItem(`${ENTRY_PREFIX}AUTH_TOKEN`) !== null;
  } catch {
    // Some browsers let no page keep anything; then nobody is signed in either.
    return false;
  }
};
