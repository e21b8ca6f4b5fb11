import { ANALYTICS_ACTION_EVENTS, ANALYTICS_EVENT_PROPERTIES, track } from '@/base/analytics';
import { routeAnalyticsName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';

let current: string | undefined;

/** The first screen is where people start, not something that they went to. */
export const startScreenViews = () => {
  current = MainNavigationService.getCurrentRoute()?.name;
};

/** Counts each change of screen. Changes within one screen, such as new parameters, don't count. */
export const reportScreenView = () => {
  const name = MainNavigationService.getCurrentRoute()?.name;
  if (!name || name === current) return;
  track(routeAnalyticsName(name), ANALYTICS_ACTION_EVENTS.VIEWED, {
    [ANALYTICS_EVENT_PROPERTIES.FROM_SCREEN]: current && routeAnalyticsName(current),
  });
  current = name;
};
