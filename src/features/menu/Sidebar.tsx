/*
 * Fills the side drawer with a themed background and the settings menu in a scroll view. It gives
 * the menu a callback that closes the drawer, and it puts the keyboard away when the drawer opens.
 */
import {
  type DrawerContentComponentProps,
  DrawerContentScrollView,
  useDrawerStatus,
} from '@react-navigation/drawer';
import { DrawerActions } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { DrawerStatus } from '@/navigation/service';
import { ImageBackgroundAbstract, ImageBackgroundAbstractDarkest } from '@/ui/background/pictures';
import { useIsNarrow } from '@/ui/hooks/sizes';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { TestId } from '@/ui/testId';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useThemeOptionIsDark } from '@/ui/theme/useTheme';
import { Settings } from './Settings';

/** What the side drawer holds. */
export const Sidebar = (props: DrawerContentComponentProps) => {
  const isOpen = useDrawerStatus() === DrawerStatus.OPEN;
  const Background = useThemeOptionIsDark() ? ImageBackgroundAbstractDarkest : ImageBackgroundAbstract;
  // Closing runs this effect too but does nothing, so a keyboard raised after that stays.
  useEffect(() => {
    if (isOpen) Keyboard.dismiss();
  }, [isOpen]);

  // The background comes first and is laid out absolutely, so the scroll view is drawn over it;
  // aria-hidden keeps it from screen readers. The spread props precede contentContainerStyle and
  // testID, so the values set here win.
  return (
    <View style={styles.menu}>
      <View style={commonStyles.fullAbsolute} aria-hidden>
        <Background />
      </View>
      <DrawerContentScrollView
        {...props}
        contentContainerStyle={useIsNarrow() && styles.narrow}
        testID={TestId.SIDEBAR_SCROLL}
      >
        <View style={styles.content}>
          <Settings
            analyticsLocation="sidebar"
            onMenuItemTappedCallback={() => props.navigation.dispatch(DrawerActions.closeDrawer())}
          />
        </View>
      </DrawerContentScrollView>
    </View>
  );
};

const styles = StyleSheet.create({
  menu: { flex: 1 },
  content: { padding: spacingScale.small },
  narrow: { paddingStart: 0, paddingEnd: 0 },
});
