import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { arePanesBeside, hasTwoPanes, onPanesChange } from '@/base/device/panes';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES } from './routes';
import { DetailNavigationService, MainNavigationService } from './service';
import { navigatorWithRoutes } from './stateTree';
import { holdsTypedText } from './typedText';

const PANES = [MainNavigationService, DetailNavigationService];

/** Dialogs, and screens such as the one for a new message, lie over both panes. */
const isDialogOpen = () => (MainNavigationService.getRootState()?.index ?? 0) > 0;

/** Whether somebody has typed in one of them. */
export const dialogsHoldText = () =>
  Boolean(MainNavigationService.getRootState()?.routes.slice(1).some(holdsTypedText));

/** They would hide what opens in a pane. Where there is only one, that closes them itself. */
export const closeDialogs = async () => {
  if (hasTwoPanes() && isDialogOpen()) await MainNavigationService.popToTop();
};

const isRightOpen = () => (DetailNavigationService.getRootState()?.index ?? 0) > 0;

/** What the left pane shows: the tabs, or what has opened over them. */
const leftScreen = () => {
  const { routes, index } =
    navigatorWithRoutes(MainNavigationService.getRootState(), [DEFAULT_LOGGED_IN_ROUTE_NAME]) ?? {};
  return routes?.[index ?? 0]?.key;
};

let below: string | undefined;
const layRightOver = () => {
  below = leftScreen();
};
DetailNavigationService.getNavigator().addListener('state', layRightOver);
onPanesChange(layRightOver);

/**
 * Where both panes don't fit side by side, the right one lies over the left one for as long as it holds anything. What
 * opens in the left one all the same, such as a pack, comes to lie over it until somebody goes back.
 */
export const isRightOver = () => !arePanesBeside() && isRightOpen() && leftScreen() === below;

/** The navigators whose screens are seen, the one for the back button last. */
export const panesInSight = () => {
  if (!hasTwoPanes() || isDialogOpen()) return [MainNavigationService];
  if (arePanesBeside()) return PANES;
  return [isRightOver() ? DetailNavigationService : MainNavigationService];
};

/** Tells whenever something else may have come into sight. Gives how to end that. */
export const onSightChange = (listener: () => void) => {
  const ends = [
    ...PANES.map((pane) => pane.getNavigator().addListener('state', listener)),
    onPanesChange(listener),
  ];
  return () => {
    for (const end of ends) end();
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

/** Calls once, as soon as the screen of a case is seen. Gives how to stop waiting. */
export const onceCaseInSight = (itemIsrl: ISRL, tell: () => void) => {
  const isShown = ({ name, params }: { name: string; params?: object }) =>
    CASE_SCREENS.includes(name) &&
    isrlUtils.isEqual((params as { itemIsrlStr?: string })?.itemIsrlStr, itemIsrl);
  const look = () => {
    if (!panesInSight().some((pane) => [pane.getCurrentRoute() ?? []].flat().some(isShown))) return;
    stop();
    tell();
  };
  const stop = onSightChange(look);
  look();
  return stop;
};
