import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { DEFAULT_LOGGED_IN_ROUTE_NAME } from '@/navigation/routes';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';
import { didFinishLaunch } from '@/runtime/appInfo/selectors';
import { token } from '@/runtime/auth/selectors';
import { StoreSingletons } from '@/runtime/store/handles';
import { leaveScreenLikeLayer } from '@/ui/hooks/useLayer.web';
import { isTab, pathOfState, placeOfPath } from './addresses';
import { mirrorInBrowserHistory } from './browserHistory';

/** A choice for the whole page, which a reload has to find again. */
const panesInAddress = new URLSearchParams(window.location.search).get('panes');
const search = panesInAddress ? `?panes=${panesInAddress}` : '';

const openedAt = window.location.pathname;

/** The launch leads to the tabs or to what a link asks for; a reload then goes on where the user was. */
const returnToPlace = async () => {
  const place = placeOfPath(openedAt);
  const current = MainNavigationService.getCurrentRoute()?.name;
  if (!place || !current || !isTab(current)) return;
  if (!MainNavigationService.hasRouteWithName(DEFAULT_LOGGED_IN_ROUTE_NAME)) return;
  const service = place.name === 'CaseScreen' ? activeNavigationService : MainNavigationService;
  await service.navigate(place.name, place.params);
};

/**
 * Lets the browser's buttons move through the app. Until the launch has found the first screen, the address
 * stays as it was typed: it may hold the link that the app is to open.
 */
export const useBrowserHistory = () => {
  const hasLaunched = useSelector(didFinishLaunch);
  useEffect(() => {
    if (!hasLaunched) return;
    let stop: (() => void) | undefined;
    let isOver = false;
    returnToPlace().finally(() => {
      if (isOver) return;
      stop = mirrorInBrowserHistory([...new Set([MainNavigationService, activeNavigationService])], {
        addressOf: (state) => pathOfState(state) + search,
        getOwner: () => token(StoreSingletons.store?.getState()),
        closeCover: leaveScreenLikeLayer,
      });
    });
    return () => {
      isOver = true;
      stop?.();
    };
  }, [hasLaunched]);
};
