/*
 * Draws a line as the single border of an otherwise empty view, on top for a horizontal one and on
 * the left for a vertical one.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';

export const DividerType = { Horizontal: 'horizontal', Vertical: 'vertical' } as const;
export type DividerType = (typeof DividerType)[keyof typeof DividerType];

interface Props extends ViewProps {
  type?: DividerType;
  color?: string;
}

/** A rule one point wide. */
export const Divider = ({ type, color, style, ...rest }: Props) => {
  const { black } = useTheme().colors;
  // Without a type nothing is drawn; there is no default direction.
  if (!type || !styles[type]) return null;
  return <View {...rest} style={[styles[type], { borderColor: color || black }, style]} />;
};

const styles = StyleSheet.create({
  horizontal: { borderTopWidth: 1 },
  vertical: { borderLeftWidth: 1 },
});
