import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { hasTwoPanes } from '@/base/device/panes';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { NAVIGATOR_ROUTE_NAMES } from './routes';
import { DetailNavigationService, MainNavigationService } from './service';
import { holdsTypedText } from './typedText';

const { CASE_SCREEN, CASE_SCREEN_REPLACE, CASE_SCREEN_MODAL } = NAVIGATOR_ROUTE_NAMES;

/** Dialogs, and screens such as the one for a new message, lie over both panes, and would hide what opens in one. */
const arePanesCovered = () => hasTwoPanes() && (MainNavigationService.getRootState()?.index ?? 0) > 0;

export const uncoverPanes = async () => {
  if (arePanesCovered()) await MainNavigationService.popToTop();
};

/** Whether somebody has typed in what lies over the tabs or panes, such as a dialog. */
export const coversHold = () =>
  Boolean(MainNavigationService.getRootState()?.routes.slice(1).some(holdsTypedText));

type Screen = Pick<NavigationProp<ParamListBase>, 'getState' | 'isFocused'>;

/** Whether a screen is the one that is seen. The right pane's navigator knows nothing of what lies over both panes. */
export const isInSight = (screen: Screen) =>
  screen.isFocused() && !(arePanesCovered() && screen.getState() === DetailNavigationService.getRootState());

const PANES = [MainNavigationService, DetailNavigationService];

const routesInSight = () =>
  (arePanesCovered() ? [MainNavigationService] : PANES).flatMap((pane) => pane.getCurrentRoute() ?? []);

/** A screen keeps its key when it moves to the other pane, as the window is turned or resized. */
const keysInSight = () => routesInSight().map(({ key }) => key);

const onMove = (look: () => void) => {
  const subscriptions = PANES.map((pane) => pane.getNavigator().addListener('state', look));
  return () => {
    for (const unsubscribe of subscriptions) unsubscribe();
  };
};

/**
 * Menus, bubbles and windows lie above all screens, but belong to the one on which they were opened. Calls once, as
 * soon as that one is no longer seen; without one, as soon as anything else is seen. Gives how to stop waiting.
 */
export const onceCovered = (leave: () => void, screen?: Screen) => {
  const before = keysInSight();
  const { routes, index } = screen?.getState() ?? {};
  const own = routes?.[index ?? 0]?.key;
  const isSeen = () => {
    const now = keysInSight();
    if (screen) return isInSight(screen) || (own !== undefined && now.includes(own));
    return String(now) === String(before);
  };
  const look = () => {
    if (isSeen()) return;
    stop();
    leave();
  };
  const stop = onMove(look);
  return stop;
};

const CASE_SCREENS: readonly string[] = [CASE_SCREEN, CASE_SCREEN_REPLACE, CASE_SCREEN_MODAL];

/** Calls once, as soon as the screen of a case is seen. Gives how to stop waiting. */
export const onceCaseInSight = (itemIsrl: ISRL, tell: () => void) => {
  const isShown = ({ name, params }: { name: string; params?: object }) =>
    CASE_SCREENS.includes(name) &&
    isrlUtils.isEqual((params as { itemIsrlStr?: string })?.itemIsrlStr, itemIsrl);
  const look = () => {
    if (!routesInSight().some(isShown)) return;
    stop();
    tell();
  };
  const stop = onMove(look);
  look();
  return stop;
};
