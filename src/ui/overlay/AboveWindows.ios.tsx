import type { ReactNode } from 'react';
import { FullWindowOverlay } from 'react-native-screens';
import { useOpenWindow } from './openWindows';

/** iOS shows the screens of dialogs in windows above that of the app; a screen reader must still reach them. */
export const AboveWindows = ({ children }: { children: ReactNode }) => (
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={false}>{children}</FullWindowOverlay>
);

export const WindowTop = () => {
  useOpenWindow();
  return null;
};
