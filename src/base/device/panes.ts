import { Dimensions } from 'react-native';
import { deviceType } from './info';

/** In points. A tablet has less when it shares its screen with another app. */
const WIDTH = 640;

/** Whether a list and what it opens stand side by side. */
export const hasTwoPanes = () => deviceType === 'Tablet' && Dimensions.get('window').width >= WIDTH;

/** Gives how to end that. */
export const onPanesChange = (listener: () => void) => {
  const subscription = Dimensions.addEventListener('change', listener);
  return () => subscription.remove();
};
