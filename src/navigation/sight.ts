import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { arePanesBeside, hasTwoPanes, onPanesChange } from '@/base/device/panes';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES } from './routes';
import { DetailNavigationService, isDialogOpen, MainNavigationService } from './service';
import { navigatorWithRoutes, routesBelow } from './stateTree';
import { holdsTypedText } from './typedText';

const PANES = [MainNavigationService, DetailNavigationService];

/** Whether somebody has typed in one of them. */
export const dialogsHoldText = () =>
  Boolean(MainNavigationService.getRootState()?.routes.slice(1).some(holdsTypedText));

/** They would hide what opens in a pane. Where there is only one, that closes them itself. */
export const closeDialogs = async () => {
  if (hasTwoPanes() && isDialogOpen()) await MainNavigationService.popToTop();
};

type Pane = ReturnType<typeof navigatorWithRoutes>;

/**
 * What lies on top in a pane: over the tabs on the left, and over nothing on the right. Told by its parameters: they are
 * new whenever it is opened, also where it was open already, and stay the same when what lies over it closes.
 */
const topOf = (pane: Pane): object | undefined => {
  const screen = pane?.index ? pane.routes[pane.index] : undefined;
  return screen?.params ?? screen;
};
const topOnLeft = () =>
  topOf(navigatorWithRoutes(MainNavigationService.getRootState(), [DEFAULT_LOGGED_IN_ROUTE_NAME]));
const topOnRight = () => topOf(DetailNavigationService.getRootState());

/** In which order the screens of both panes were opened. */
const order = new WeakMap<object, number>();
let latest = 0;
const putOnTop = (screen?: object) => {
  latest += 1;
  if (screen) order.set(screen, latest);
};
const placeOf = (screen?: object) => (screen ? (order.get(screen) ?? Number.POSITIVE_INFINITY) : 0);

const followOpenings = () => {
  for (const screen of [topOnLeft(), topOnRight()]) if (screen && !order.has(screen)) putOnTop(screen);
};
const sightListeners = new Set<() => void>();
// A pane comes anew with each login. It takes over only the listeners that were there before any pane.
const tellSightChange = () => {
  followOpenings();
  for (const listener of [...sightListeners]) listener();
};
for (const pane of PANES) pane.getNavigator().addListener('state', tellSightChange);
onPanesChange(() => putOnTop(topOnRight()));

/**
 * Where both panes don't fit side by side, their screens lie over one another as they were opened, and all of them over
 * the tabs. A window that becomes too narrow goes on with the right pane.
 */
export const isRightOver = () =>
  !arePanesBeside() && topOnRight() !== undefined && placeOf(topOnRight()) >= placeOf(topOnLeft());

/** The navigators whose screens are seen, the one for the back button last. */
export const panesInSight = () => {
  if (!hasTwoPanes() || isDialogOpen()) return [MainNavigationService];
  if (arePanesBeside()) return PANES;
  return [isRightOver() ? DetailNavigationService : MainNavigationService];
};

/** Tells whenever something else may have come into sight. Gives how to end that. */
export const onSightChange = (listener: () => void) => {
  sightListeners.add(listener);
  const end = onPanesChange(listener);
  return () => {
    sightListeners.delete(listener);
    end();
  };
};

type Screen = Pick<NavigationProp<ParamListBase>, 'getState' | 'isFocused'>;

/** Whether a screen is the one that is seen. A pane's navigator knows nothing of what lies over the pane. */
export const isInSight = (screen: Screen) => {
  const isRight = screen.getState() === DetailNavigationService.getRootState();
  return (
    screen.isFocused() && panesInSight().includes(isRight ? DetailNavigationService : MainNavigationService)
  );
};

/** Also of a pane that the window has just become too narrow for. */
const topKeys = () => PANES.map((pane) => pane.getCurrentRoute()?.key).join();

/**
 * Menus, bubbles and windows lie above all screens, but belong to the one on which they were opened. Calls once, as
 * soon as that one is no longer seen; without one, as soon as anything else is seen. Gives how to stop waiting.
 */
export const onceOutOfSight = (leave: () => void, screen?: Screen) => {
  const before = topKeys();
  const stop = onSightChange(() => {
    if (screen ? isInSight(screen) : topKeys() === before) return;
    stop();
    leave();
  });
  return stop;
};

const { CASE_SCREEN, CASE_SCREEN_REPLACE, CASE_SCREEN_MODAL } = NAVIGATOR_ROUTE_NAMES;
const CASE_SCREENS: readonly string[] = [CASE_SCREEN, CASE_SCREEN_REPLACE, CASE_SCREEN_MODAL];

/** Tells the screens of a case from others. */
export const showsCase =
  (itemIsrl: ISRL) =>
  ({ name, params }: { name: string; params?: object }) =>
    CASE_SCREENS.includes(name) &&
    isrlUtils.isEqual((params as { itemIsrlStr?: string })?.itemIsrlStr, itemIsrl);

/** Whether a screen of a case is open, seen or below others. */
export const isCaseOpen = (itemIsrl: ISRL) =>
  PANES.some((pane) => routesBelow(pane.getRootState()).some(showsCase(itemIsrl)));

/** Calls once, as soon as the screen of a case is seen. Gives how to stop waiting. */
export const onceCaseInSight = (itemIsrl: ISRL, tell: () => void) => {
  const isShown = showsCase(itemIsrl);
  const look = () => {
    if (!panesInSight().some((pane) => [pane.getCurrentRoute() ?? []].flat().some(isShown))) return;
    stop();
    tell();
  };
  const stop = onSightChange(look);
  look();
  return stop;
};
