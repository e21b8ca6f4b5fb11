import { Modal, type ModalProps, Platform } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import { LayerLevel } from '@/ui/hooks/layers';
import { useEndWithScreen } from '@/ui/hooks/useEndWithScreen';
import { KeyboardRoom } from '@/ui/keyboard/KeyboardRoom';
import { WindowTop } from '@/ui/overlay/AboveWindows';

export interface WindowLayerProps extends ModalProps {
  level?: LayerLevel;
}

const ignore = () => {};

/** Otherwise a phone that is held sideways turns its picture for each window. */
const EVERY_WAY: ModalProps['supportedOrientations'] = ['portrait', 'portrait-upside-down', 'landscape'];

/** A window above all screens. Layers of a higher level lie above the others, whichever opened first. */
export const WindowLayer = ({
  level = LayerLevel.WINDOW,
  onRequestClose,
  children,
  ...rest
}: WindowLayerProps) => {
  useEndWithScreen(rest.visible ?? true, onRequestClose as (() => void) | undefined);
  // iOS shows one modal window at a time; an alert must not wait for the one that is open.
  if (Platform.OS === 'ios' && level === LayerLevel.ALERT) {
    return <FullWindowOverlay>{children}</FullWindowOverlay>;
  }
  return (
    <Modal
      transparent
      statusBarTranslucent
      supportedOrientations={EVERY_WAY}
      onRequestClose={onRequestClose ?? ignore}
      {...rest}
    >
      <KeyboardRoom>{children}</KeyboardRoom>
      <WindowTop />
    </Modal>
  );
};
