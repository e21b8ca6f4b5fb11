export const lastKnownIsConnected = (): boolean | null => navigator.onLine;

export const fetchIsConnected = async (): Promise<boolean | null> => navigator.onLine;

/** Tells of every change, and of the present state at once. Returns how to stop it. */
export const watchIsConnected = (listener: (isConnected: boolean) => void) => {
  const tell = () => listener(navigator.onLine);
  window.addEventListener('online', tell);
  window.addEventListener('offline', tell);
  tell();
  return () => {
    window.removeEventListener('online', tell);
    window.removeEventListener('offline', tell);
  };
};
