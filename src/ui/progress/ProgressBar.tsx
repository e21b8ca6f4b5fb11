/*
 * Draws a plain horizontal bar filled to a given percentage, with theme colors wherever the caller
 * names none.
 */
import { View, type ViewProps } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';

interface Props extends ViewProps {
  /** In percent. */
  progress?: number;
  height?: number;
  fillColor?: string;
  backgroundColor?: string;
}

export const ProgressBar = ({ progress, height = 10, fillColor, backgroundColor, style, ...rest }: Props) => {
  const { colors } = useTheme();
  const shape = { height, borderRadius: height / 2 };
  // Missing or NaN progress counts as 0, and the rest is held between 0 and 100: 130 fills the
  // bar, -5 leaves it empty.
  const percent = Math.min(100, Math.max(0, progress || 0));
  return (
    <View
      {...rest}
      style={[
        shape,
        { width: '100%', backgroundColor: backgroundColor ?? colors.secondaryBackground },
        style,
      ]}
    >
      <View style={[shape, { width: `${percent}%`, backgroundColor: fillColor ?? colors.blue }]} />
    </View>
  );
};
