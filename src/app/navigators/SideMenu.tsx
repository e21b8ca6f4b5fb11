import { type DrawerContentComponentProps, useDrawerStatus } from '@react-navigation/drawer';
import { DrawerActions } from '@react-navigation/native';
import { type ComponentType, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/base/strings';
import { useLayer } from '@/ui/hooks/useLayer';
import { noOutline, outOfReach } from '@/ui/motion/webStyles';
import { Sidebar } from './chrome';
import { ScreenBoundary } from './ScreenBoundary';

const Content = Sidebar as ComponentType<DrawerContentComponentProps>;

/** Drawn with its first opening, and out of everybody's reach while it is closed. */
export const SideMenu = (props: DrawerContentComponentProps) => {
  const isOpen = useDrawerStatus() === 'open';
  const [wasOpened, setWasOpened] = useState(isOpen);
  if (isOpen && !wasOpened) setWasOpened(true);
  const container = useRef<View>(null);
  const close = () => props.navigation.dispatch(DrawerActions.closeDrawer());
  useLayer({ isActive: isOpen, container, onEscape: close });
  return (
    <View
      ref={container}
      tabIndex={-1}
      role="dialog"
      aria-modal={isOpen}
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
