/*
 * Tints the background while the control is held, by handing the shared base a pressed style made
 * from the caller's colour or else the theme's.
 */
import { useTheme } from '@/ui/theme/useTheme';
import { BasePressable, type CvnPressableProps } from './CvnPressable';

export interface CvnPressableHighlightProps extends CvnPressableProps {
  underlayColor?: string;
}

export const CvnPressableHighlight = ({ underlayColor, ...rest }: CvnPressableHighlightProps) => {
  const { primaryBackgroundHighlighted } = useTheme().colors;
  return (
    <BasePressable
      {...rest}
      pressedStyle={{ backgroundColor: underlayColor ?? primaryBackgroundHighlighted }}
    />
  );
};
