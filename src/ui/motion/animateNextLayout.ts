import { LayoutAnimation, Platform } from 'react-native';
import { isMotionReduced } from './driver';

/** Lets a list close or open a gap softly. Browsers have no such thing. */
export const animateNextLayout = () => {
  if (Platform.OS !== 'web' && !isMotionReduced())
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
};
