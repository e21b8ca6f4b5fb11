/*
 * Puts the composer into one of two frames, a dimming layer or a safe area with the theme's
 * background, and maps route names to them. A name without an entry has no frame.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { IS_PLATFORM_ANDROID } from '@/base/settings';
import { CvnSafeAreaView } from '@/ui/card/CvnSafeAreaView';
import { useTheme, useThemeOptionIsDark } from '@/ui/theme/useTheme';
import type { ScreenComponent } from './lazyScreen';
import { screens } from './screens';

/**
 * The cast lets JSX pass props on, so that both frames hand over what the navigator gave them.
 */
const NewItemScreen = screens.NewItemScreen as ComponentType<object>;

/** The composer over the dimmed screen from which it was opened. */
export const NewItemScreenWithBackground = (props: object) => (
  <View style={[styles.fill, { backgroundColor: `rgba(0, 0, 0, ${useThemeOptionIsDark() ? 0.6 : 0.2})` }]}>
    <NewItemScreen {...props} />
  </View>
);

/**
 * Mapped on every platform, whereas the dimmed frame is used on Android alone.
 */
export const NewItemFullScreenReplacement = (props: object) => (
  <CvnSafeAreaView style={[styles.fill, { backgroundColor: useTheme().colors.primaryBackground }]}>
    <NewItemScreen {...props} />
  </CvnSafeAreaView>
);

/** What the root stack shows in place of a route's plain screen. */
export const framedScreens: Partial<Record<string, ScreenComponent>> = {
  NewItemScreen: NewItemFullScreenReplacement,
  ...(IS_PLATFORM_ANDROID && { NewItemScreenTransparentModal: NewItemScreenWithBackground }),
};

/**
 * Without it the frames would be only as high as their content.
 */
const styles = StyleSheet.create({ fill: { flex: 1 } });
