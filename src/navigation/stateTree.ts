import type { NavigationState, PartialState } from '@react-navigation/native';

type Tree = NavigationState | PartialState<NavigationState> | undefined;

/** All routes below a state, depth first. */
export const routesBelow = (state: Tree): { name: string; state?: Tree }[] =>
  (state?.routes ?? []).flatMap((route) => [route, ...routesBelow(route.state)]);

export const holdsRoute = (state: Tree, name: string) =>
  routesBelow(state).some((route) => route.name === name);

/** The navigator of `state` itself does not count, only those nested below it. */
export const holdsNavigator = (state: Tree, type: string) =>
  routesBelow(state).some((route) => route.state?.type === type);

/** The outermost navigator that has all these routes; resetting takes one navigator for all of them. */
export const navigatorWithRoutes = (state: Tree, names: string[]): Tree => {
  if (!state) return undefined;
  if (names.every((name) => state.routeNames?.includes(name))) return state;
  for (const route of state.routes) {
    const found = navigatorWithRoutes(route.state, names);
    if (found) return found;
  }
  return undefined;
};

const indexOf = ({ index, routes }: NonNullable<Tree>) => index ?? routes.length - 1;

type Stack = NonNullable<Tree> & { key?: string };

/** The stacks that hold screens over the navigator of a route, the innermost first, each as it is without these. */
export const stacksWithoutCover = (state: Tree, name: string): Stack[] => {
  if (!state || state.routeNames?.includes(name)) return [];
  const place = state.routes.findIndex((route) => navigatorWithRoutes(route.state, [name]));
  if (place < 0) return [];
  const inner = stacksWithoutCover(state.routes[place]?.state, name);
  if (state.type !== 'stack' || place === indexOf(state)) return inner;
  return [...inner, { ...state, routes: state.routes.slice(0, place + 1), index: place } as Stack];
};

/** Whether a stack holds screens below the one that is shown. */
export const isStacked = (state: Tree): boolean =>
  state !== undefined &&
  ((state.type === 'stack' && indexOf(state) > 0) || isStacked(state.routes[indexOf(state)]?.state));

/** Tabs and menus remember the way; in a stack it is what lies below. */
const ownSteps = (state: NonNullable<Tree>) => (state.history?.length ?? indexOf(state) + 1) - 1;

/** How often one can go back: out of dialogs, the open menu and screens, and to the first tab. */
export const stepsBack = (state: Tree): number => {
  if (!state) return 0;
  const index = indexOf(state);
  const passed = state.history ? state.routes.slice(index, index + 1) : state.routes.slice(0, index + 1);
  return passed.reduce((steps, route) => steps + stepsBack(route.state), ownSteps(state));
};

/** The key of the navigator that holds what lies on top. An open menu lies above the screens beside it. */
export const topmostNavigator = (state: Tree): string | undefined => {
  if (!state) return undefined;
  const isOpenMenu = state.type === 'drawer' && ownSteps(state) > 0;
  const inner = isOpenMenu ? undefined : topmostNavigator(state.routes[indexOf(state)]?.state);
  return inner ?? (ownSteps(state) > 0 ? state.key : undefined);
};
