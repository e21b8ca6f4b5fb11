import type { LinkingOptions, ParamListBase } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { DEFAULT_LOGGED_IN_ROUTE_NAME } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { didFinishLaunch } from '@/runtime/appInfo/selectors';
import { loggedIn } from '@/runtime/auth/selectors';
import { StoreSingletons } from '@/runtime/store/handles';
import { pathOfState, placeOfPath, stateOfPath } from './addresses';

const isLoggedIn = () => loggedIn(StoreSingletons.store?.getState());

/** A choice for the whole page, which a reload has to find again. */
const panes = new URLSearchParams(window.location.search).get('panes');
const search = panes ? `?panes=${panes}` : '';

const openedAt = window.location.pathname;

/** The launch leads to the tabs or to what a link asks for; a reload then goes on where the user was. */
const returnToPlace = async () => {
  const place = placeOfPath(openedAt);
  const isAtHome = MainNavigationService.getCurrentRoute()?.name.endsWith('Tab');
  if (
    place &&
    isAtHome &&
    isLoggedIn() &&
    MainNavigationService.hasRouteWithName(DEFAULT_LOGGED_IN_ROUTE_NAME)
  ) {
    await MainNavigationService.navigate(place.name, place.params);
  }
};

/**
 * Lets the browser's buttons move through the app. Until the launch has found the first screen, the address
 * stays as it was typed: it may hold the link that the app is to open.
 */
export const useBrowserHistory = (): LinkingOptions<ParamListBase> => {
  const hasLaunched = useSelector(didFinishLaunch);
  const [enabled, setEnabled] = useState(false);
  useEffect(() => {
    if (hasLaunched) returnToPlace().finally(() => setEnabled(true));
  }, [hasLaunched]);
  return useMemo(
    () => ({
      prefixes: [],
      enabled,
      getPathFromState: (state) => pathOfState(state) + search,
      getStateFromPath: (path) => stateOfPath(path, isLoggedIn()),
    }),
    [enabled],
  );
};
