import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { USE_MULTI_PANE_NAV } from '@/base/settings';
import { activeNavigationService, MainNavigationService } from './service';

/** Dialogs, and screens such as the one for a new message, lie over both panes, and would hide what opens in one. */
const arePanesCovered = () => USE_MULTI_PANE_NAV && (MainNavigationService.getRootState()?.index ?? 0) > 0;

export const uncoverPanes = async () => {
  if (arePanesCovered()) await MainNavigationService.popToTop();
};

/** Whether a screen is the one that is seen. The right pane's navigator knows nothing of what lies over both panes. */
export const isInSight = (screen: Pick<NavigationProp<ParamListBase>, 'getState' | 'isFocused'>) =>
  screen.isFocused() && !(arePanesCovered() && screen.getState() === activeNavigationService.getRootState());
