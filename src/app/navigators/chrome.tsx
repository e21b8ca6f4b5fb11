import type { DrawerContentComponentProps } from '@react-navigation/drawer';
import type { ComponentType } from 'react';
import { lazyScreen } from './lazyScreen';

/**
 * The bars around the screens, in one place: the navigators know them only from here.
 */
export { getPropsFromNavOptions } from '@/features/chrome/headerProps';
export { NavHeader } from '@/features/chrome/NavHeader';
export { NavTabBar } from '@/features/chrome/NavTabBar';

export const Sidebar = lazyScreen(
  async () => (await import('@/features/menu/Sidebar')).Sidebar,
) as ComponentType<DrawerContentComponentProps>;
