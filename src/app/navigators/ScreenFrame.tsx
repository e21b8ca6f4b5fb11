import type { ReactNode } from 'react';
import { useFocusReturn } from '@/ui/hooks/useFocusReturn';
import { Entrance } from './Entrance';
import { ScreenBoundary, type WayBack } from './ScreenBoundary';

interface Props {
  children: ReactNode;
  wayBack: WayBack;
  isStill?: boolean;
}

/** Around every screen: how it comes in, and what stands there when it fails. */
export const ScreenFrame = ({ children, wayBack, isStill }: Props) => {
  useFocusReturn();
  return (
    <Entrance isStill={isStill}>
      <ScreenBoundary wayBack={wayBack}>{children}</ScreenBoundary>
    </Entrance>
  );
};
