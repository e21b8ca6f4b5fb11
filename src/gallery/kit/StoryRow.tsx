/*
 * Lays its children side by side on the theme's primary background, across the full width; the
 * caller's style comes last in the array, so it wins over the row's layout and background.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { useTheme } from '@/ui/theme/useTheme';

/** For widgets that fill a row of the screen. */
export const StoryRow = ({ children, style }: Pick<ViewProps, 'children' | 'style'>) => (
  <View style={[styles.row, { backgroundColor: useTheme().colors.primaryBackground }, style]}>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'flex-start',
    width: '100%',
    paddingHorizontal: spacingScale.standard,
    paddingVertical: spacingScale[4],
  },
});
