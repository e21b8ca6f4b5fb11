/** No other app hands anything to a page; the device simulator plays it. */
export const watchForShares = (_onFailure: (error: unknown) => void) => () => {};
