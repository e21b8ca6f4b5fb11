import { createDrawerNavigator } from '@react-navigation/drawer';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { USE_MULTI_PANE_NAV } from '@/base/settings';
import { loggedIn } from '@/runtime/auth/selectors';
import { isMotionReduced } from '@/ui/motion/driver';
import { clipped } from '@/ui/motion/webStyles';
import { AppStackNavigator } from './AppStackNavigator';
import { SideMenu } from './SideMenu';

const Drawer = createDrawerNavigator();

export const DrawerNavigator = () => {
  const swipeEnabled = !useSelector(loggedIn) && !USE_MULTI_PANE_NAV;
  // The closed menu waits beside the window, and nothing may scroll there.
  return (
    <View style={[styles.fill, clipped]}>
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
    </View>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
