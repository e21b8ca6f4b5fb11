import { LayoutAnimation, type LayoutAnimationConfig, type View } from 'react-native';

/**
 * Animates the change of layout that the caller is about to make. Returns what is to be called once that
 * change has been drawn.
 */
export const animateHeight = (
  _view: View | null,
  config: LayoutAnimationConfig,
  onEnd: () => void,
): (() => void) => {
  LayoutAnimation.configureNext(config, onEnd);
  return () => {};
};
