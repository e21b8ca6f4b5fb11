import { openScreens } from './openCase';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES } from './routes';
import { MainNavigationService } from './service';

/**
 * Closes all that lies above the tabs, as the back button does, and shows Home. Moving to the tab alone would drop these
 * screens without a word to them, and a case would never hear that it was left.
 */
export const goHome = async () => {
  const [tabs] = openScreens(MainNavigationService, [DEFAULT_LOGGED_IN_ROUTE_NAME]);
  if (tabs) await MainNavigationService.reset({ routes: [tabs], index: 0 });
  await MainNavigationService.jumpToTab(NAVIGATOR_ROUTE_NAMES.HOME_TAB);
};
