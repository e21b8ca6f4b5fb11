import { afterPainting } from '@/base/afterPainting';
import { isOpenedByLink } from '@/base/device/incomingLinks';
import { hasTwoPanes } from '@/base/device/panes';
import { removeSplash } from '@/base/device/splash';
import type { RouteName } from '@/navigation/routes';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';
import { isTab, placeOfPath } from './addresses';
import { addressBelow } from './browserHistory';

// Read before the screens of the sign-in write their own addresses.
let place = placeOfPath(window.location.pathname) ?? placeOfPath(addressBelow() ?? '');

/** A link leads where it likes, and so does every launch after the first. */
let isForeseen = !isOpenedByLink;

export const getOpeningTab = (usual: RouteName) => {
  if (!isForeseen) return undefined;
  return place && isTab(place.name) ? place.name : usual;
};

export const revealOpeningPlace = () => {
  const shown = MainNavigationService.getCurrentRoute()?.name ?? '';
  if (isForeseen && isTab(shown) && shown === (place?.name ?? shown)) removeSplash();
};

export const getOpeningPlace = () => place?.name;

export const leadsAboveTabs = () => isForeseen && !hasTwoPanes() && place !== undefined && !isTab(place.name);

export const goToOpeningPlace = async () => {
  const asked = place;
  place = undefined;
  isForeseen = false;
  if (!asked || asked.name === MainNavigationService.getCurrentRoute()?.name) return;
  if (asked.below) await MainNavigationService.navigate(asked.below.name, asked.below.params);
  const service = asked.name === 'CaseScreen' ? activeNavigationService : MainNavigationService;
  await service.navigate(asked.name, asked.params);
  afterPainting(removeSplash);
};
