import { afterPainting } from '@/base/afterPainting';
import { isOpenedByLink } from '@/base/device/incomingLinks';
import { hasTwoPanes } from '@/base/device/panes';
import { removeSplash } from '@/base/device/splash';
import { openCase } from '@/navigation/openCase';
import type { RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { isTab, type Place, placeOfPath } from './addresses';
import { addressBelow, addressBeside } from './browserHistory';

// Read before the screens of the sign-in write their own addresses.
let place = placeOfPath(window.location.pathname) ?? placeOfPath(addressBelow() ?? '');
let placeBeside = placeOfPath(addressBeside() ?? '');

/** A link leads where it likes, and so does every launch after the first. */
let isForeseen = !isOpenedByLink;

export const getOpeningTab = (usual: RouteName) => {
  if (!isForeseen) return undefined;
  return [place, placeBeside].find((one) => one && isTab(one.name))?.name ?? usual;
};

export const revealOpeningPlace = () => {
  const shown = MainNavigationService.getCurrentRoute()?.name ?? '';
  if (isForeseen && isTab(shown) && shown === (place?.name ?? shown)) removeSplash();
};

export const getOpeningPlace = () => place?.name;

export const leadsAboveTabs = () => isForeseen && !hasTwoPanes() && place !== undefined && !isTab(place.name);

const goTo = async ({ name, params, below }: Place) => {
  if (name === MainNavigationService.getCurrentRoute()?.name) return;
  if (below) await MainNavigationService.navigate(below.name, below.params);
  await (name === 'CaseScreen' ? openCase(params ?? {}) : MainNavigationService.navigate(name, params));
  afterPainting(removeSplash);
};

export const goToOpeningPlace = async () => {
  const asked = [hasTwoPanes() ? placeBeside : undefined, place];
  // The tabs began at the one that was foreseen, and somebody may have pressed another by now.
  const hasTab = isForeseen;
  place = undefined;
  placeBeside = undefined;
  isForeseen = false;
  for (const one of asked) if (one && !(hasTab && isTab(one.name))) await goTo(one);
};
