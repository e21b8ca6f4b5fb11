import { useEffect, useState } from 'react';

const waiting = new Set<() => void>();

/** A state for the address of a picture that failed. It is empty again as soon as that may be asked for anew. */
export const useFailedPicture = () => {
  const [failed, setFailed] = useState<string>();
  useEffect(() => {
    if (failed === undefined) return;
    const retry = () => setFailed(undefined);
    waiting.add(retry);
    return () => void waiting.delete(retry);
  }, [failed]);
  return [failed, setFailed] as const;
};

/** Once the network is back. */
export const retryPictures = () => {
  for (const retry of waiting) retry();
};

/** Whoever refreshes a page means its pictures, too. */
export const withPictures = (refresh?: () => void) => () => {
  retryPictures();
  refresh?.();
};
