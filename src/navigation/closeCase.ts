import { CommonActions, StackActions } from '@react-navigation/native';
import { isComposer } from './composers';
import { NAVIGATOR_ROUTE_NAMES, type RouteName } from './routes';
import {
  activeNavigationService,
  DetailNavigationService,
  MainNavigationService,
  type NavigationService,
} from './service';
import { navigatorWithRoutes } from './stateTree';
import { holdsTypedText } from './typedText';

/** Gives whether a message, or anything else that is being written, waited there: then all above it closes, else all. */
const closeStack = async (service: NavigationService, name: RouteName) => {
  const { routes = [], key: target } = navigatorWithRoutes(service.getRootState(), [name]) ?? {};
  const top = routes.length - 1;
  const place = routes.findLastIndex(
    (route, index) => isComposer(route) || (index > 0 && index < top && holdsTypedText(route)),
  );
  const count = top - Math.max(place, 0);
  if (count > 0) await service.dispatch({ ...StackActions.pop(count), target });
  return place >= 0;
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
  const { CASE_SCREEN_MODAL, CASE_SCREEN } = NAVIGATOR_ROUTE_NAMES;
  if (await closeStack(MainNavigationService, CASE_SCREEN_MODAL)) return;
  await closeStack(activeNavigationService, CASE_SCREEN);
};
