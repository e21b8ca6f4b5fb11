import type { LinkingOptions, ParamListBase } from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { DEFAULT_LOGGED_IN_ROUTE_NAME } from '@/navigation/routes';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';
import { didFinishLaunch } from '@/runtime/appInfo/selectors';
import { loggedIn } from '@/runtime/auth/selectors';
import { StoreSingletons } from '@/runtime/store/handles';
import { isTab, pathOfState, placeOfPath, stateOfPath } from './addresses';
import { useDetailHistory } from './useDetailHistory';

const isLoggedIn = () => loggedIn(StoreSingletons.store?.getState());

/** A choice for the whole page, which a reload has to find again. */
const panes = new URLSearchParams(window.location.search).get('panes');
const search = panes ? `?panes=${panes}` : '';

const openedAt = window.location.pathname;

/** The launch leads to the tabs or to what a link asks for; a reload then goes on where the user was. */
const returnToPlace = async () => {
  const place = placeOfPath(openedAt);
  const current = MainNavigationService.getCurrentRoute()?.name;
  if (!place || !current || !isTab(current) || !isLoggedIn()) return;
  if (!MainNavigationService.hasRouteWithName(DEFAULT_LOGGED_IN_ROUTE_NAME)) return;
  const service = place.name === 'CaseScreen' ? activeNavigationService : MainNavigationService;
  await service.navigate(place.name, place.params);
};

/** The longest that the navigators take to bring the browser's history in line with their own. */
const SETTLING = 1000;

/** After a login or a logout, the forward button must not lead to the screens of before. */
const useForgottenFuture = (enabled: boolean) => {
  const isIn = useSelector(loggedIn);
  const wasIn = useRef(isIn);
  useEffect(() => {
    if (wasIn.current === isIn) return;
    wasIn.current = isIn;
    if (!enabled) return;
    // A new entry takes the place of all that lay ahead.
    const timer = setTimeout(() => window.history.pushState(window.history.state, ''), SETTLING);
    return () => clearTimeout(timer);
  }, [isIn, enabled]);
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
  useForgottenFuture(enabled);
  useDetailHistory(enabled);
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
