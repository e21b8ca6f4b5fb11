import { useEffect, useRef } from 'react';
import { Platform, type View } from 'react-native';

/** Marks a box that holds the focus only for want of a better place. */
export const RESTING_PLACE = 'data-resting-place';

export const catchLostFocus = (view?: View | HTMLElement | null) => {
  if (Platform.OS !== 'web' || !document.activeElement?.matches(`body, [${RESTING_PLACE}]`)) return;
  (view as HTMLElement | null)?.focus({ preventScroll: true });
};

/** For a card that is about to open: gives how to return the focus to where it is now, once the card is gone. */
export const rememberFocus = ({ letGo = false } = {}) => {
  const opener = Platform.OS === 'web' ? (document.activeElement as HTMLElement | null) : null;
  if (letGo) opener?.blur();
  return () => catchLostFocus(opener);
};

/**
 * For a view whose controls are exchanged at each `stage`: when the one that had the focus has gone, the view
 * takes it, and the keyboard goes on from there instead of from the top of the page.
 */
export const useFocusNet = (stage: unknown, alsoAtFirst = false) => {
  const view = useRef<View>(null);
  const isArmed = useRef(alsoAtFirst);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs at each stage
  useEffect(() => {
    if (isArmed.current) catchLostFocus(view.current);
    isArmed.current = true;
  }, [stage]);
  return view;
};
