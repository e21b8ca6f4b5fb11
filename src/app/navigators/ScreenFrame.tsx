import { useFocusReturn } from '@/ui/hooks/useFocusReturn';
import { Entrance, type EntranceProps } from './Entrance';
import { ScreenBoundary, type WayBack } from './ScreenBoundary';

interface Props extends EntranceProps {
  wayBack: WayBack;
}

/** Around every screen: how it comes in, and what stands there when it fails. */
export const ScreenFrame = ({ children, wayBack, ...entrance }: Props) => {
  useFocusReturn();
  return (
    <Entrance {...entrance}>
      <ScreenBoundary wayBack={wayBack}>{children}</ScreenBoundary>
    </Entrance>
  );
};
