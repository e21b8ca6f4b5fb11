/*
 * Dims the control while it is held: the base puts this opacity after the caller's style, so it
 * wins during a press.
 */
import { BasePressable, type CvnPressableProps } from './CvnPressable';

export interface CvnPressableOpacityProps extends CvnPressableProps {
  /** From 0 to 1. */
  activeOpacity?: number;
}

export const CvnPressableOpacity = ({ activeOpacity = 0.6, ...rest }: CvnPressableOpacityProps) => (
  <BasePressable {...rest} pressedStyle={{ opacity: activeOpacity }} />
);
