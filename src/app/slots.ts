import { askForPressWith, showAlertsWith } from '@/base/platform';
import { showPermissionsPromptWith } from '@/domain/media/workflow';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { alertOkay, offerPage } from '@/ui/overlay/failures';
import { registerInlineElements } from './inlineElements';

/** Gives the lower floors what they show, but only the higher ones have. */
export const fillSlots = () => {
  registerInlineElements();
  // A browser's own alert stops the whole page.
  if (process.env.EXPO_OS === 'web') showAlertsWith(alertOkay);
  askForPressWith(offerPage);
  showPermissionsPromptWith((prompt) =>
    MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.PERMISSIONS, prompt),
  );
};
