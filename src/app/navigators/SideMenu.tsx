import { type DrawerContentComponentProps, useDrawerStatus } from '@react-navigation/drawer';
import { DrawerActions } from '@react-navigation/native';
import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { useModal } from '@/ui/hooks/useModal';
import { noOutline, outOfReach } from '@/ui/motion/webStyles';
import { Sidebar } from './chrome';
import { ScreenBoundary } from './ScreenBoundary';

const Content = Sidebar as ComponentType<DrawerContentComponentProps>;

/** Drawn with its first opening, and out of everybody's reach while it is closed. */
export const SideMenu = (props: DrawerContentComponentProps) => {
  const isOpen = useDrawerStatus() === 'open';
  const [wasOpened, setWasOpened] = useState(isOpen);
  if (isOpen && !wasOpened) setWasOpened(true);
  const close = () => props.navigation.dispatch(DrawerActions.closeDrawer());
  const modal = useModal({ isActive: isOpen, onEscape: close });
  return (
    <View
      {...modal}
      aria-label={t('tab_settings_title')}
      style={[styles.menu, noOutline, !isOpen && outOfReach]}
    >
      {wasOpened && (
        <ScreenBoundary wayBack={{ canGoBack: () => true, goBack: close }}>
          <Content {...props} />
        </ScreenBoundary>
      )}
    </View>
  );
};

const styles = StyleSheet.create({ menu: { flex: 1 } });
