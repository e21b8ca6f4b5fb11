import type { NavigationState, PartialState } from '@react-navigation/native';

type Tree = NavigationState | PartialState<NavigationState> | undefined;

/** All routes below a state, depth first. */
const routesBelow = (state: Tree): { name: string; state?: Tree }[] =>
  (state?.routes ?? []).flatMap((route) => [route, ...routesBelow(route.state)]);

export const holdsRoute = (state: Tree, name: string) =>
  routesBelow(state).some((route) => route.name === name);

/** The navigator of `state` itself does not count, only those nested below it. */
export const holdsNavigator = (state: Tree, type: string) =>
  routesBelow(state).some((route) => route.state?.type === type);

/** The key of the outermost navigator that has all these routes; resetting takes one navigator for all of them. */
export const navigatorWithRoutes = (state: Tree, names: string[]): string | undefined => {
  if (!state) return undefined;
  if (names.every((name) => state.routeNames?.includes(name))) return state.key;
  for (const route of state.routes) {
    const key = navigatorWithRoutes(route.state, names);
    if (key) return key;
  }
  return undefined;
};
