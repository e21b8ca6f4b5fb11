import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';

const LIGHT_BACKGROUND = '#F5FCFF';

/** Stories stand in its middle. */
export const CenterView = ({ children }: { children: ReactNode }) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  // The texts of the dark theme could not be read on the light ground.
  const backgroundColor = isDark ? theme.colors.primaryBackground : LIGHT_BACKGROUND;
  return (
    <View testID="GalleryCenter" style={[styles.centre, { backgroundColor }]}>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ centre: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
