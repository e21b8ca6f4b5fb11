import { CommonActions, StackActions } from '@react-navigation/native';
import { isComposer } from './composers';
import { NAVIGATOR_ROUTE_NAMES } from './routes';
import {
  activeNavigationService,
  DetailNavigationService,
  MainNavigationService,
  type NavigationService,
} from './service';
import { holdsTypedText } from './typedText';

/** Gives whether a message, or anything else that is being written, waited below the case. */
const backToMessage = async (service: NavigationService) => {
  const { routes = [], key: target } = service.getRootState() ?? {};
  const top = routes.length - 1;
  const place = routes.findLastIndex(
    (route, index) => isComposer(route) || (index > 0 && index < top && holdsTypedText(route)),
  );
  if (place < 0) return false;
  await service.dispatch({ ...StackActions.pop(top - place), target });
  return true;
};

/** Takes the screens of one case out of both panes, wherever they lie. The others stay as they are. */
export const closeScreensOf = async (itemIsrlStr: string) => {
  for (const service of [MainNavigationService, DetailNavigationService]) {
    const state = service.getRootState();
    const left = state?.routes.filter(
      ({ params }) => (params as { itemIsrlStr?: string } | undefined)?.itemIsrlStr !== itemIsrlStr,
    );
    if (!state || !left || left.length === state.routes.length) continue;
    const routes = left.length > 0 ? left : [{ name: NAVIGATOR_ROUTE_NAMES.SPLASH_SCREEN }];
    await service.dispatch({
      ...CommonActions.reset({ ...state, routes, index: routes.length - 1 } as typeof state),
      target: state.key,
    });
  }
};

/** Closes the dialogs and screens over a case, and then, in its own pane, the case. */
export const closeCase = async () => {
  for (const service of [MainNavigationService, activeNavigationService]) {
    if (await backToMessage(service)) return;
    await service.popToTop();
  }
};
