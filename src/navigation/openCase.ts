import { CommonActions, type NavigationState, type PartialState } from '@react-navigation/native';
import { hasTwoPanes } from '@/base/device/panes';
import type { ParamsOf } from './params';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES, type RouteName } from './routes';
import { activeNavigationService, MainNavigationService, type NavigationService } from './service';
import { closeDialogs, dialogsHoldText } from './sight';
import { navigatorWithRoutes } from './stateTree';
import { subjectOf } from './subject';
import { holdsTypedText } from './typedText';

const { CASE_SCREEN, CASE_SCREEN_MODAL, CASE_SCREEN_REPLACE, SPLASH_SCREEN } = NAVIGATOR_ROUTE_NAMES;
const HOME = DEFAULT_LOGGED_IN_ROUTE_NAME;

interface Place {
  name: RouteName;
  params?: object;
}

type Route = PartialState<NavigationState>['routes'][number];

/** What is open in a pane. During the way in there is nothing to keep: its fields have done their work. */
export const openScreens = (pane: NavigationService, names: RouteName[]) =>
  MainNavigationService.hasRouteWithName(HOME)
    ? ((navigatorWithRoutes(pane.getRootState(), names)?.routes ?? []) as Route[])
    : [];

/** The two routes of a case differ only in how it comes in. */
const kindOf = (route: string) => route.replace(/Replace$/, '');

const findSame = (screens: Route[], { name, params }: Place) =>
  screens.findLast((one) => kindOf(one.name) === kindOf(name) && subjectOf(one.params) === subjectOf(params));

/** In place of all that its pane shows, but for screens in which somebody has typed: these lie between the two. */
export const openAlone = (pane: NavigationService, bottom: RouteName, place: Place) => {
  const { name, params } = place;
  const held = openScreens(pane, [bottom, name]).filter(holdsTypedText);
  if (held.length === 0) return pane.resetToRouteNames([bottom, name], [null, params ?? null]);
  const first = held.find((one) => one.name === bottom) ?? { name: bottom };
  // It goes on with what was typed there.
  const same = findSame(held, place);
  const between = held.filter((one) => one !== first && one !== same);
  const routes = [first, ...between, { name, ...same, params }];
  return pane.reset({ routes, index: routes.length - 1 });
};

/** Back to a screen that is open already, unless something is typed over it: then it comes on top of that. */
export const openOnTop = (pane: NavigationService, place: Place) => {
  const screens = openScreens(pane, [place.name]);
  const same = findSame(screens, place);
  const name = (same?.name ?? place.name) as RouteName;
  // A case that has just been ordered is known by this as well.
  const { forceRenavigationUuidKey } = (same?.params ?? {}) as Record<string, unknown>;
  const params = { ...place.params, forceRenavigationUuidKey };
  const isCovered = same && screens.slice(screens.indexOf(same) + 1).some(holdsTypedText);
  // As a push would, but that leaves it below what lies over the whole pane.
  return isCovered ? pane.dispatch(CommonActions.navigate(name, params)) : pane.navigate(name, params);
};

/**
 * The way into every case: beside the tabs where there is a pane for it, and over whatever somebody is typing in a
 * dialog. With `isAlone`, what the pane has shown until now goes, unless somebody has typed there.
 */
export const openCase = async (params: ParamsOf<'CaseScreen'>, { isAlone = false } = {}) => {
  if (dialogsHoldText()) return openOnTop(MainNavigationService, { name: CASE_SCREEN_MODAL, params });
  await closeDialogs();
  if (!isAlone) return openOnTop(activeNavigationService, { name: CASE_SCREEN, params });
  const [bottom, name] = hasTwoPanes()
    ? ([SPLASH_SCREEN, CASE_SCREEN_REPLACE] as const)
    : ([HOME, CASE_SCREEN] as const);
  return openAlone(activeNavigationService, bottom, { name, params });
};
