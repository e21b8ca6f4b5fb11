import { createDrawerNavigator } from '@react-navigation/drawer';
import { useSelector } from 'react-redux';
import { USE_MULTI_PANE_NAV } from '@/base/settings';
import { loggedIn } from '@/runtime/auth/selectors';
import { isMotionReduced } from '@/ui/motion/driver';
import { AppStackNavigator } from './AppStackNavigator';
import { SideMenu } from './SideMenu';

const Drawer = createDrawerNavigator();

export const DrawerNavigator = () => {
  const swipeEnabled = !useSelector(loggedIn) && !USE_MULTI_PANE_NAV;
  return (
    <Drawer.Navigator
      drawerContent={(props) => <SideMenu {...props} />}
      screenOptions={{
        drawerPosition: 'right',
        drawerType: 'front',
        headerShown: false,
        swipeEnabled,
        drawerStyle: isMotionReduced() ? ({ transition: 'none' } as object) : undefined,
      }}
    >
      <Drawer.Screen name="AppDrawer" component={AppStackNavigator} />
    </Drawer.Navigator>
  );
};
