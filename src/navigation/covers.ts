import { USE_MULTI_PANE_NAV } from '@/base/settings';
import { MainNavigationService } from './service';

/** Dialogs, and screens such as the one for a new message, lie over both panes, and would hide what opens in one. */
export const uncoverPanes = async () => {
  const isCovered = (MainNavigationService.getRootState()?.index ?? 0) > 0;
  if (USE_MULTI_PANE_NAV && isCovered) await MainNavigationService.popToTop();
};
