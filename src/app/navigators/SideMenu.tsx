import { type DrawerContentComponentProps, useDrawerStatus } from '@react-navigation/drawer';
import { DrawerActions } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { useLayer } from '@/ui/hooks/useLayer';
import { noOutline, outOfReach } from '@/ui/motion/webStyles';
import { Sidebar } from './chrome';

/** Drawn with its first opening, and out of everybody's reach while it is closed. */
export const SideMenu = (props: DrawerContentComponentProps) => {
  const isOpen = useDrawerStatus() === 'open';
  const [wasOpened, setWasOpened] = useState(isOpen);
  if (isOpen && !wasOpened) setWasOpened(true);
  const container = useRef<View>(null);
  useLayer({
    isActive: isOpen,
    container,
    onEscape: () => props.navigation.dispatch(DrawerActions.closeDrawer()),
  });
  return (
    <View
      ref={container}
      tabIndex={-1}
      role="dialog"
      aria-modal={isOpen}
      aria-label={t('tab_settings_title')}
      style={[styles.menu, noOutline, !isOpen && outOfReach]}
    >
      {wasOpened && <Sidebar {...props} />}
    </View>
  );
};

const styles = StyleSheet.create({ menu: { flex: 1 } });
