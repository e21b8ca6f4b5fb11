import type { NavigationState } from '@react-navigation/native';
import { useEffect } from 'react';
import { USE_MULTI_PANE_NAV } from '@/base/settings';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';

/** Not every browser names the entries of its history; without names its buttons move the left pane alone. */
interface NamedHistory {
  currentEntry: { key: string } | null;
}

/** A case is opened by several moves, which count as one. */
const SETTLING = 50;

const paneState = () => activeNavigationService.getRootState();
const depthOf = (state?: NavigationState) => state?.index ?? 0;

const followDetailPane = (named: NamedHistory) => {
  /** What the right pane showed at each entry. */
  const shown = new Map<string | undefined, NavigationState | undefined>();
  const here = () => named.currentEntry?.key;
  let timer: ReturnType<typeof setTimeout>;

  const record = () => {
    const [before, now] = [shown.get(here()), paneState()];
    // An entry that the left pane has just made only takes over what stands beside it.
    const isNew = !shown.has(here());
    if (!isNew && depthOf(now) > depthOf(before)) window.history.pushState(window.history.state, '');
    if (!isNew && depthOf(now) < depthOf(before)) window.history.back();
    else shown.set(here(), now);
  };
  const recordSoon = () => {
    clearTimeout(timer);
    timer = setTimeout(record, SETTLING);
  };

  const onPopState = () => {
    const wanted = shown.get(here());
    const [from, to] = [depthOf(paneState()), depthOf(wanted)];
    if (to < from) activeNavigationService.dispatch({ type: 'POP', payload: { count: from - to } });
    else if (to > from && wanted) activeNavigationService.getNavigator().resetRoot(wanted);
  };

  record();
  const subscriptions = [activeNavigationService, MainNavigationService].map((service) =>
    service.getNavigator().addListener('state', recordSoon),
  );
  window.addEventListener('popstate', onPopState);
  return () => {
    clearTimeout(timer);
    window.removeEventListener('popstate', onPopState);
    for (const unsubscribe of subscriptions) unsubscribe();
  };
};

/** Where there are two panes, the browser's buttons also open and close what the right one shows. */
export const useDetailHistory = (enabled: boolean) => {
  useEffect(() => {
    const named = (window as { navigation?: NamedHistory }).navigation;
    return enabled && USE_MULTI_PANE_NAV && named ? followDetailPane(named) : undefined;
  }, [enabled]);
};
