/*
 * Places a bar in the host's overlay, right above the keyboard, and takes it away when the
 * keyboard goes, the bar is no longer wanted or the component unmounts. The id of the placed bar
 * is the one piece of shared state. The effect draws a new bar whenever something it was made from
 * changes, and both functions are also returned for use by hand.
 */
import { type ReactNode, type RefObject, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { useWindowSize } from '@/ui/hooks/sizes';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import type { CvnSuperimposerHandle } from '@/ui/overlay/CvnSuperimposer';
import { BORDER_DEFAULT_THIN } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';

export const TOOLBAR_HEIGHT = 40;

interface Options {
  host: RefObject<CvnSuperimposerHandle | null>;
  /** Whenever a keyboard shows. */
  isWanted: boolean;
  draw(): ReactNode;
  /** The host keeps the view that it was given, so each change of this places a new one. */
  version: string;
}

/** Keeps a bar on top of the keyboard. */
export const useKeyboardToolbar = ({ host, isWanted, draw, version }: Options) => {
  const { colors } = useTheme();
  const { width, height } = useWindowSize();
  const { isKeyboardShowing, keyboardHeight } = useIsKeyboardShowing();
  const placed = useRef<string>(undefined);

  // Forgets the id as well, so a second call does nothing.
  const hideToolbar = useStableCallback(() => {
    if (placed.current) host.current?.hide({ id: placed.current });
    placed.current = undefined;
  });

  const showToolbar = useStableCallback(() => {
    if (!host.current) return;
    const bar = {
      width,
      height: TOOLBAR_HEIGHT,
      borderTopWidth: BORDER_DEFAULT_THIN,
      borderTopColor: colors.divider,
      backgroundColor: colors.primaryBackground,
    };
    const view = <View style={bar}>{draw()}</View>;
    const id = host.current.add({ view, removeOnHide: true, onTriggeredHide: hideToolbar });
    // In a host 800 high with a keyboard of 300, top is 800 - 300 - 40 = 460: the bar ends at 500,
    // where the keyboard begins.
    host.current.setOffsetAndStyle({
      id,
      offset: { left: 0, top: host.current.size.height - keyboardHeight - TOOLBAR_HEIGHT },
    });
    host.current.show({ id, useOverlay: false });
    // The old bar goes after the new one shows, so there is no gap between them. The new id must
    // be stored after this call, or the new bar would be the one hidden.
    hideToolbar();
    placed.current = id;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: all that the placed bar was made from
  useEffect(() => {
    if (isWanted && isKeyboardShowing) showToolbar();
    else hideToolbar();
  }, [isWanted, isKeyboardShowing, keyboardHeight, width, height, colors, version]);
  useEffect(() => hideToolbar, [hideToolbar]);

  return { showToolbar, hideToolbar };
};
