import type { DocumentTitleOptions } from '@react-navigation/native';
import { DEFAULT_LOGGED_OUT_ROUTE_NAME } from '@/navigation/routes';
import { screenName } from './screenName';

const APP = 'Corvana';

/** The browser's tab and its history name the screen, as they name the pages of other sites. */
export const documentTitle: DocumentTitleOptions = {
  formatter: (options, route) => {
    if (!route || route.name === DEFAULT_LOGGED_OUT_ROUTE_NAME) return APP;
    return `${options?.title || screenName(route.name)} · ${APP}`;
  },
};
