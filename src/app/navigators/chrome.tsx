import { lazyScreen } from './lazyScreen';

/**
 * The bars around the screens, in one place: the navigators know them only from here.
 */
export { getPropsFromNavOptions } from '@/features/chrome/headerProps';
export { NavHeader } from '@/features/chrome/NavHeader';
export { NavTabBar } from '@/features/chrome/NavTabBar';
export { TABS_WITH_BUTTON } from '@/features/chrome/tabs';

export const Sidebar = lazyScreen(async () => (await import('@/features/menu/Sidebar')).Sidebar);
