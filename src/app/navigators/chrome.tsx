/**
 * The bars around the screens, in one place: the navigators know them only from here.
 */
export { getPropsFromNavOptions, NavHeader, NavTabBar, Sidebar } from './plainChrome';
