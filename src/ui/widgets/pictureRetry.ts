const waiting = new Set<() => void>();

/** Tells when a picture that failed may be asked for again. Returns how to stop listening. */
export const onPictureRetry = (retry: () => void) => {
  waiting.add(retry);
  return () => void waiting.delete(retry);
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
