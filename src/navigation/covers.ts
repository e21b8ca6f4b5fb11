import { USE_MULTI_PANE_NAV } from '@/base/settings';
import { MainNavigationService } from './service';

/** Whether a dialog, or a screen such as the one for a new message, lies over the tabs and all that they lead to. */
export const isCovered = () => (MainNavigationService.getRootState()?.index ?? 0) > 0;

/** What lies there lies over both panes, and would hide what opens in one of them. */
export const uncoverPanes = async () => {
  if (USE_MULTI_PANE_NAV && isCovered()) await MainNavigationService.popToTop();
};
