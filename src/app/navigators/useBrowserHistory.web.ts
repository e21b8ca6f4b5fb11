import { useEffect, useSyncExternalStore } from 'react';
import { useSelector } from 'react-redux';
import { isCovered, onCoverChange } from '@/base/device/cover';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { DetailNavigationService, MainNavigationService } from '@/navigation/service';
import { navigatorWithRoutes } from '@/navigation/stateTree';
import { didFinishLaunch } from '@/runtime/appInfo/selectors';
import { token } from '@/runtime/auth/selectors';
import { StoreSingletons } from '@/runtime/store/handles';
import { isLayerOpen, leaveTopLayer, onLayerChange } from '@/ui/hooks/useLayer.web';
import { pathOfState, placeOfPath } from './addresses';
import { mirrorInBrowserHistory } from './browserHistory';

/** A choice for the whole page, which a reload has to find again. */
const panesInAddress = new URLSearchParams(window.location.search).get('panes');
const search = panesInAddress ? `?panes=${panesInAddress}` : '';

const isCase = (address: string) => placeOfPath(address)?.name === 'CaseScreen';

/**
 * Lets the browser's buttons move through the app. Until the launch has found the first screen, the address
 * stays as it was typed: it may hold the link that the app is to open.
 */
export const useBrowserHistory = () => {
  const hasLaunched = useSelector(didFinishLaunch);
  // Who is on a cover has the browser's buttons for that.
  const isBehindCover = useSyncExternalStore(onCoverChange, isCovered);
  useEffect(() => {
    if (!hasLaunched || isBehindCover) return;
    return mirrorInBrowserHistory([MainNavigationService, DetailNavigationService], {
      addressOf: (state) => pathOfState(state) + search,
      addressBehind: (state) => {
        const tabs = navigatorWithRoutes(state, [NAVIGATOR_ROUTE_NAMES.HOME_TAB]);
        return tabs && pathOfState(tabs);
      },
      leadsBack: (address) => placeOfPath(address) !== undefined,
      isLayerOpen,
      onLayerChange,
      leaveTopLayer,
      // A case that is opened in the list takes the place of the one beside it.
      isSeries: (pane, before, now) =>
        pane === DetailNavigationService && before !== now && [before, now].every(isCase),
      getOwner: () => token(StoreSingletons.store?.getState()),
    });
  }, [hasLaunched, isBehindCover]);
};
