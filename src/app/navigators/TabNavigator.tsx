import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { NavigationState } from '@react-navigation/native';
import { type ComponentType, useEffect, useState } from 'react';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { CvnNavOption } from '@/navigation/options';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { outOfReach } from '@/ui/motion/webStyles';
import { NavTabBar, TABS_WITH_BUTTON } from './chrome';
import { EmptyScreen } from './emptyScreens';
import { getOpeningTab } from './openingPlace';
import { drawHeader } from './options';
import { screens } from './screens';
import { screenLayout } from './stackScreens';
import { useLaterTabs } from './useLaterTabs';

const { INBOX_TAB, HOME_TAB, SEARCH_TAB, CME_TAB, SETTINGS_TAB } = NAVIGATOR_ROUTE_NAMES;

const tabs = [...TABS_WITH_BUTTON, SEARCH_TAB, CME_TAB, SETTINGS_TAB];

const Tab = createBottomTabNavigator();

const isInView = (route: { key: string }, { routes, index }: NavigationState) =>
  routes[index]?.key === route.key;

export const TabNavigator = () => {
  const { SHOW_HOME_IF_NO_UNREADS: launchFlowChoosesTab } = useFeatureFlags();
  // No tab is drawn only to be left again.
  const [openingTab] = useState(() => getOpeningTab(HOME_TAB));
  const isLater = useLaterTabs();
  useEffect(() => {
    if (!launchFlowChoosesTab) MainNavigationService.setInitialTab(INBOX_TAB);
  });
  return (
    <Tab.Navigator
      initialRouteName={launchFlowChoosesTab ? openingTab : INBOX_TAB}
      backBehavior="history"
      tabBar={(props) => !isLater && <NavTabBar {...props} />}
      screenLayout={(screen) => (isLater ? <EmptyScreen /> : screenLayout(screen))}
      screenOptions={({ route, navigation }) => ({
        // Tabs once seen stay where they are, one behind the other.
        sceneStyle: isInView(route, navigation.getState()) ? undefined : outOfReach,
        // Without one, the header shows the brand.
        title: null as unknown as undefined,
        header: ({ options }) =>
          !isLater &&
          drawHeader(route, {
            [CvnNavOption.SHOW_LEFT]: false,
            [CvnNavOption.SHOW_RIGHT]: true,
            ...options,
          }),
      })}
    >
      {tabs.map((name) => (
        <Tab.Screen
          key={name}
          name={name}
          component={screens[name as keyof typeof screens] as ComponentType<object>}
        />
      ))}
    </Tab.Navigator>
  );
};
