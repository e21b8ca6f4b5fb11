import { useEffect } from 'react';
import { DEFAULT_LOGGED_OUT_ROUTE_NAME } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { screenName } from './screenName';

const APP = 'Corvana';

const showTitle = () => {
  const route = MainNavigationService.getCurrentRoute()?.name;
  if (!route) return;
  const title = MainNavigationService.getCurrentOptions().title || screenName(route);
  const isAlone = route === DEFAULT_LOGGED_OUT_ROUTE_NAME;
  document.title = isAlone ? APP : `${title} · ${APP}`;
};

/** The browser's tab and its history name the screen, as they name the pages of other sites. */
export const useDocumentTitle = () => {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    // New options are announced before the screen that they belong to is the current one.
    const showSoon = () => {
      clearTimeout(timer);
      timer = setTimeout(showTitle);
    };
    const navigator = MainNavigationService.getNavigator();
    const subscriptions = [
      navigator.addListener('state', showSoon),
      navigator.addListener('options', showSoon),
    ];
    return () => {
      clearTimeout(timer);
      for (const unsubscribe of subscriptions) unsubscribe();
    };
  }, []);
};
