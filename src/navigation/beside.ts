import { NAVIGATOR_ROUTE_NAMES } from './routes';
import { DetailNavigationService } from './service';

const { CASE_SCREEN, CASE_SCREEN_REPLACE, SPLASH_SCREEN } = NAVIGATOR_ROUTE_NAMES;

/**
 * Tells each time that a screen of the right pane is left. What stands beside it is in view all the time, and would
 * never learn that somebody comes back. Gives how to end that.
 */
export const onLeavingBeside = (listener: () => void) => {
  let shown = DetailNavigationService.getCurrentRoute();
  return DetailNavigationService.getNavigator().addListener('state', () => {
    const previous = shown;
    shown = DetailNavigationService.getCurrentRoute();
    const { routes = [] } = DetailNavigationService.getRootState() ?? {};
    const isLeft = previous && !routes.some(({ key }) => key === previous.key);
    if (isLeft && previous.name !== SPLASH_SCREEN) listener();
  });
};

/** The identifier of the case that is open in the right pane. */
export const getCaseBeside = () => {
  const { routes = [] } = DetailNavigationService.getRootState() ?? {};
  const open = routes.findLast(({ name }) => name === CASE_SCREEN || name === CASE_SCREEN_REPLACE);
  return (open?.params as { itemIsrlStr?: string } | undefined)?.itemIsrlStr;
};

export const onCaseBesideChange = (listener: () => void) =>
  DetailNavigationService.getNavigator().addListener('state', listener);
