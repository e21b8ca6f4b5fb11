/*
 * Shows the settings menu as a tab's scrolling page, with the profile entries switched off. One
 * ref links the scroll view to the navigator.
 */
import { useScrollToTop } from '@react-navigation/native';
import { useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { MenuItem } from '@/features/menu/menuItems';
import { Settings } from '@/features/menu/Settings';
import { TabScrollView } from './TabView';

/** The profile has a tab of its own. */
const withoutProfile = {
  [MenuItem.USER_PHOTO]: false,
  [MenuItem.USER_FULL_NAME]: false,
  [MenuItem.USER_IMPACT]: false,
};

export const TabSettingsScreen = () => {
  const scroll = useRef<ScrollView>(null);
  // Pressing the tab again while it is in view scrolls the page up; this needs the ref to reach
  // the ScrollView, which TabScrollView passes on.
  useScrollToTop(scroll);
  return (
    <TabScrollView ref={scroll} title={t('tab_settings_title')}>
      <View style={styles.menu}>
        <Settings analyticsLocation="TabSettingsScreen" menuItemToggleOverrides={withoutProfile} />
      </View>
    </TabScrollView>
  );
};

const styles = StyleSheet.create({ menu: { paddingHorizontal: spacingScale.standard } });
