import { OverlayWindowContext } from '@/ui/dialog/CvnOverlay';
import { InPlace } from '@/ui/dialog/InPlace';
import { useFocusReturn } from '@/ui/hooks/useFocusReturn';
import { Entrance, type EntranceProps } from './Entrance';
import { ScreenBoundary, type WayBack } from './ScreenBoundary';

interface Props extends EntranceProps {
  wayBack: WayBack;
  /** The screens below stay visible around it. */
  isDialog?: boolean;
}

/** Around every screen: how it comes in, and what stands there when it fails. */
export const ScreenFrame = ({ children, wayBack, isDialog, isStill }: Props) => {
  useFocusReturn();
  const content = (
    <Entrance isStill={isStill}>
      <ScreenBoundary wayBack={wayBack}>{children}</ScreenBoundary>
    </Entrance>
  );
  // A dialog's screen lies above the others already, and what is opened over it has to cover it. In a second window
  // it would lie above that, too; and iOS opens none while the first is still on its way.
  return isDialog ? <OverlayWindowContext value={InPlace}>{content}</OverlayWindowContext> : content;
};
