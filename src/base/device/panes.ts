import { Dimensions } from 'react-native';
import { deviceType } from './info';

/** In points. A tablet has less when it shares its screen with another app. */
const WIDTH = 640;

/** Whether this device has a pane for what a list opens. It holds for as long as the app runs. */
export const hasTwoPanes = () => deviceType === 'Tablet';

/** Whether both panes fit side by side just now. */
export const arePanesBeside = () => hasTwoPanes() && Dimensions.get('window').width >= WIDTH;

/** Tells when both panes come to fit side by side, or no longer do. Gives how to end that. */
export const onPanesChange = (listener: () => void) => {
  let before = arePanesBeside();
  const subscription = Dimensions.addEventListener('change', () => {
    const now = arePanesBeside();
    if (now === before) return;
    before = now;
    listener();
  });
  return () => subscription.remove();
};
