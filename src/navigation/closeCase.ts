import { StackActions } from '@react-navigation/native';
import { COMPOSERS } from './composers';
import { activeNavigationService, MainNavigationService, type NavigationService } from './service';
import { holdsTypedText } from './typedText';

/** Gives whether a message, or anything else that is being written, waited below the case. */
const backToMessage = async (service: NavigationService) => {
  const { routes = [], key: target } = service.getRootState() ?? {};
  const top = routes.length - 1;
  const place = routes.findLastIndex(
    (route, index) =>
      COMPOSERS.some((composer) => composer === route.name) ||
      (index > 0 && index < top && holdsTypedText(route)),
  );
  if (place < 0) return false;
  await service.dispatch({ ...StackActions.pop(top - place), target });
  return true;
};

/** Closes the dialogs and screens over a case, and then, in its own pane, the case. */
export const closeCase = async () => {
  for (const service of [MainNavigationService, activeNavigationService]) {
    if (await backToMessage(service)) return;
    await service.popToTop();
  }
};
