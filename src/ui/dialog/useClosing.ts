import { useCallback, useRef } from 'react';

/** What a dialog gets as a route; a dialog that is drawn inside a page has neither. */
export interface DialogRoute<Params = undefined> {
  navigation?: {
    canGoBack(): boolean;
    goBack(): void;
  };
  route?: { params?: Params };
}

type Step = (() => void) | undefined;

/**
 * Takes a dialog's route away, and then runs what follows, in that order. Further presses while the dialog fades
 * do nothing.
 */
export const useClosing = (navigation: DialogRoute['navigation']): ((...followers: Step[]) => void) => {
  const isClosing = useRef(false);

  return useCallback(
    (...followers) => {
      if (isClosing.current) return;
      if (navigation?.canGoBack()) {
        isClosing.current = true;
        navigation.goBack();
      }
      for (const follow of followers) follow?.();
    },
    [navigation],
  );
};
