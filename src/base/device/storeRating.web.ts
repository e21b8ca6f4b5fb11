/** A browser has none, so nobody is asked there to rate the app in it. */
export const hasStore = false;

export const openStoreRating = async () => false;
