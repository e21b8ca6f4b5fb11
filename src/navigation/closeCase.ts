import { CommonActions } from '@react-navigation/native';
import { NAVIGATOR_ROUTE_NAMES } from './routes';
import { DetailNavigationService, MainNavigationService } from './service';
import { navigatorWithRoutes } from './stateTree';

const { CASE_SCREEN, CASE_SCREEN_MODAL, SPLASH_SCREEN, TEACHING_POINTS_SCREEN, VIEW_ANSWERS_SCREEN } =
  NAVIGATOR_ROUTE_NAMES;

/** Where cases lie: over everything else, in the only pane, and in the right one. */
const STACKS = [
  [MainNavigationService, CASE_SCREEN_MODAL],
  [MainNavigationService, CASE_SCREEN],
  [DetailNavigationService, CASE_SCREEN],
] as const;

/** These show more of the case below them, which they don't name. */
const PARTS: readonly string[] = [TEACHING_POINTS_SCREEN, VIEW_ANSWERS_SCREEN];

/** Closes all screens and dialogs of a case, wherever they lie. The others stay as they are. */
export const closeCase = async (itemIsrlStr: string) => {
  for (const [service, name] of STACKS) {
    const state = navigatorWithRoutes(service.getRootState(), [name]);
    let isOfCase = false;
    const left = state?.routes.filter(({ name, params }) => {
      if (!PARTS.includes(name))
        isOfCase = (params as { itemIsrlStr?: string } | undefined)?.itemIsrlStr === itemIsrlStr;
      return !isOfCase;
    });
    if (!state || !left || left.length === state.routes.length) continue;
    const routes = left.length > 0 ? left : [{ name: SPLASH_SCREEN }];
    await service.dispatch({
      ...CommonActions.reset({ ...state, routes, index: routes.length - 1 } as typeof state),
      target: state.key,
    });
  }
};
