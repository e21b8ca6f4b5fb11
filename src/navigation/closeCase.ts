import { activeNavigationService, MainNavigationService } from './service';

/** Closes the dialogs and screens over a case, and then, in its own pane, the case. */
export const closeCase = async () => {
  await MainNavigationService.popToTop();
  await activeNavigationService.popToTop();
};
