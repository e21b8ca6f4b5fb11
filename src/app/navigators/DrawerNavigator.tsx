import { createDrawerNavigator } from '@react-navigation/drawer';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { hasTwoPanes } from '@/base/device/panes';
import { loggedIn } from '@/runtime/auth/selectors';
import { useIsNarrow } from '@/ui/hooks/sizes';
import { isMotionReduced } from '@/ui/motion/driver';
import { clipped } from '@/ui/motion/webStyles';
import { AppStackNavigator } from './AppStackNavigator';
import { SideMenu } from './SideMenu';

const Drawer = createDrawerNavigator();

export const DrawerNavigator = () => {
  const isLoggedIn = useSelector(loggedIn);
  const isNarrow = useIsNarrow();
  // The closed menu waits beside the window, and nothing may scroll there.
  return (
    <View style={[styles.fill, clipped]}>
      <Drawer.Navigator
        drawerContent={(props) => <SideMenu {...props} />}
        screenOptions={{
          drawerPosition: 'right',
          drawerType: 'front',
          headerShown: false,
          swipeEnabled: !isLoggedIn && !hasTwoPanes(),
          drawerStyle: [isNarrow && styles.wide, isMotionReduced() && ({ transition: 'none' } as object)],
        }}
      >
        <Drawer.Screen name="AppDrawer" component={AppStackNavigator} />
      </Drawer.Navigator>
    </View>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 }, wide: { width: '88%' } });
