import type { NavigationState, PartialState } from '@react-navigation/native';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { DEFAULT_LOGGED_OUT_ROUTE_NAME, type RouteName } from '@/navigation/routes';
import { TABS_WITH_BUTTON } from './chrome';
import { screenName } from './screenName';

type State = NavigationState | PartialState<NavigationState>;

export interface Place {
  name: RouteName;
  params?: Record<string, string | number>;
  /** From where it was opened. */
  below?: Place;
}

/** Places to which a reload comes back. Nothing but the identifier that opens them goes into the address. */
const things: Partial<Record<string, { path: string; param: string; opensAs: RouteName }>> = {
  CaseScreen: { path: 'case', param: 'itemIsrlStr', opensAs: 'CaseScreen' },
  CaseScreenModal: { path: 'case', param: 'itemIsrlStr', opensAs: 'CaseScreen' },
  CaseScreenReplace: { path: 'case', param: 'itemIsrlStr', opensAs: 'CaseScreen' },
  PackScreen: { path: 'pack', param: 'packIsrlStr', opensAs: 'PackScreen' },
  ProfileScreenModal: { path: 'person', param: 'userId', opensAs: 'ProfileScreenModal' },
};

export const isTab = (name: string) => TABS_WITH_BUTTON.some((tab) => tab === name);

const slug = (name: string) => screenName(name).toLowerCase().replaceAll(' ', '-');

const focusedRoute = (state: State): State['routes'][number] | undefined => {
  const route = state.routes[state.index ?? state.routes.length - 1];
  return route?.state ? focusedRoute(route.state) : route;
};

export const pathOfState = (state: State): string => {
  const route = focusedRoute(state);
  if (!route || route.name === DEFAULT_LOGGED_OUT_ROUTE_NAME) return '/';
  const thing = things[route.name];
  const params: Record<string, unknown> = { ...route.params };
  if (!thing || !params[thing.param]) return `/${slug(route.name)}`;
  const inPack = thing.path === 'case' && params.packIsrlStr ? ['pack', params.packIsrlStr] : [];
  return [thing.path, params[thing.param], ...inPack]
    .map((part) => `/${encodeURIComponent(String(part))}`)
    .join('');
};

/** Anybody can type an address, also one that is no proper text. */
const readId = (part: string) => {
  const id = new URLSearchParams(`id=${part}`).get('id') ?? '';
  return /^\d+$/.test(id) ? Number(id) : id;
};

export const placeOfPath = (path: string): Place | undefined => {
  const [first, id, within, packIsrlStr] = path
    .replace(/[?#].*/, '')
    .split('/')
    .filter(Boolean);
  if (first === 'case' && id && within === 'pack' && packIsrlStr) {
    const pack = { packIsrlStr: readId(packIsrlStr) };
    return {
      name: 'CaseScreen',
      params: { itemIsrlStr: readId(id), itemEnterMethod: ITEM_ENTER_METHOD.PACK, ...pack },
      below: { name: 'PackScreen', params: pack },
    };
  }
  const thing = Object.values(things).find((one) => one?.path === first);
  if (thing && id) return { name: thing.opensAs, params: { [thing.param]: readId(id) } };
  const tab = TABS_WITH_BUTTON.find((name) => slug(name) === first);
  return tab && { name: tab };
};
