/*
 * Turns a request with callbacks into a promise. Success and failure are only noted in `heard`;
 * `alwaysCallback` resolves the promise, so a failure arrives as a value and doesn't reject.
 */
import type { UnknownAction } from '@reduxjs/toolkit';

export type Hearing = Record<
  'successCallback' | 'failureCallback' | 'alwaysCallback',
  (value?: unknown) => void
>;

/** Asks a store, and tells what the callbacks of the request were told. */
export const askVia =
  (dispatch: (action: UnknownAction) => unknown) => (make: (callbacks: Hearing) => UnknownAction) =>
    new Promise<{ success?: unknown; failure?: unknown }>((resolve) => {
      // A success without a value is noted as `true`, which keeps it apart from no success.
      const heard: { success?: unknown; failure?: unknown } = {};
      dispatch(
        make({
          successCallback: (value) => Object.assign(heard, { success: value ?? true }),
          failureCallback: (value) => Object.assign(heard, { failure: value }),
          alwaysCallback: () => resolve(heard),
        }),
      );
    });
