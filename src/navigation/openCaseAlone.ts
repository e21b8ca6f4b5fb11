import { hasTwoPanes } from '@/base/device/panes';
import type { ParamsOf } from './params';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES } from './routes';
import { activeNavigationService } from './service';

const { SPLASH_SCREEN, CASE_SCREEN, CASE_SCREEN_REPLACE } = NAVIGATOR_ROUTE_NAMES;

/** Opens a case in place of all that is open in its pane. */
export const openCaseAlone = (params: ParamsOf<'CaseScreen'>) =>
  activeNavigationService.resetToRouteNames(
    hasTwoPanes() ? [SPLASH_SCREEN, CASE_SCREEN_REPLACE] : [DEFAULT_LOGGED_IN_ROUTE_NAME, CASE_SCREEN],
    [null, params],
  );
