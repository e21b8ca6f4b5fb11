import type { RefObject } from 'react';

/** Gives whether the key has been used. */
export type OnKey = (key: string) => boolean;

/** Hears the keys that are pressed anywhere in the dialog around a view; inner views hear them first. */
export const useDialogKeys = (_view: RefObject<unknown>, _onKey: OnKey, _isInner = false) => {
  // Phones have no keys.
};
