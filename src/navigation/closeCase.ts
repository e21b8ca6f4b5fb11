import { StackActions } from '@react-navigation/native';
import { COMPOSERS } from './composers';
import { activeNavigationService, MainNavigationService, type NavigationService } from './service';

/** Gives whether a message that is being written waited below the case. */
const backToMessage = async (service: NavigationService) => {
  const { routes = [], key: target } = service.getRootState() ?? {};
  const place = routes.findLastIndex(({ name }) => COMPOSERS.some((composer) => composer === name));
  if (place < 0) return false;
  await service.dispatch({ ...StackActions.pop(routes.length - 1 - place), target });
  return true;
};

/** Closes the dialogs and screens over a case, and then, in its own pane, the case. */
export const closeCase = async () => {
  for (const service of [MainNavigationService, activeNavigationService]) {
    if (await backToMessage(service)) return;
    await service.popToTop();
  }
};
