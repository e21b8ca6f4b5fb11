import type { ReactNode } from 'react';
import { OverlayWindowContext } from '@/ui/dialog/CvnOverlay';
import { InPlace } from '@/ui/dialog/InPlace';

export interface EntranceProps {
  children: ReactNode;
  /** It comes without a movement. */
  isStill?: boolean;
  /** The screens below stay visible around it. */
  isDialog?: boolean;
}

/**
 * The system's own stacks move their screens themselves. They show a dialog's screen in a window of its own, and
 * iOS opens no second one while the first is still on its way.
 */
export const Entrance = ({ children, isDialog }: EntranceProps) =>
  isDialog ? <OverlayWindowContext value={InPlace}>{children}</OverlayWindowContext> : children;
