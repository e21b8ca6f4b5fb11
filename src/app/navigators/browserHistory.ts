import { CommonActions, type NavigationState } from '@react-navigation/native';
import type { NavigationService } from '@/navigation/service';
import { stepsBack, topmostNavigator } from '@/navigation/stateTree';

/** A case is opened, and somebody signed in, by several moves, which count as one. */
const SETTLING = 50;

interface Options {
  /** The address of what a pane shows. */
  addressOf(state: NavigationState): string;
  /** Whether a reload can come back to it. */
  leadsBack(address: string): boolean;
  /** Changes with the user. What one has seen is not for the forward button of the next. */
  getOwner(): unknown;
  /** Whether a dialog, menu or card lies over the screens. */
  isCovered(): boolean;
  onCoverChange(listener: () => void): () => void;
  /** Leaves a dialog, menu or card in its own way, which may be to ask first. Gives whether there was one. */
  leaveCover(): boolean;
}

/** How many entries of the app lie below the present one. They outlive a reload. */
const depthHere = (): number => window.history.state?.depth ?? 0;

/** To where a reload comes back when the address leads nowhere, as that of a dialog: what lies below it. */
export const addressBelow = (): string | undefined => window.history.state?.below;

/**
 * Keeps as many entries in the browser's history as there are steps back in the app, whatever opened or closed a
 * screen. So the browser's buttons take the very steps that the app's own would. Returns how to end that.
 */
export const mirrorInBrowserHistory = (
  panes: NavigationService[],
  { addressOf, leadsBack, getOwner, isCovered, onCoverChange, leaveCover }: Options,
) => {
  /** In which pane each step was taken, the latest last. */
  let trail: NavigationService[] = [];
  /** What the panes showed at each depth, for the way forward. */
  let shown: (NavigationState | undefined)[][] = [];
  /** The address at each depth, or the one below it to which a reload can come back. */
  const places: (string | undefined)[] = [];
  const topScreens = new Map<NavigationService, string | undefined>();
  let owner = getOwner();
  let isMoving = false;
  let timer: ReturnType<typeof setTimeout>;

  const followPane = (pane: NavigationService) => {
    const steps = stepsBack(pane.getRootState());
    const known = trail.filter((one) => one === pane).length;
    for (let count = known; count < steps; count += 1) trail.push(pane);
    for (let count = known; count > steps; count -= 1) trail = trail.toSpliced(trail.lastIndexOf(pane), 1);

    // A screen that takes the place of another adds no step, but is the latest all the same.
    const top = pane.getCurrentRoute()?.key;
    if (steps > 0 && steps === known && top !== topScreens.get(pane)) {
      trail = [...trail.toSpliced(trail.lastIndexOf(pane), 1), pane];
    }
    topScreens.set(pane, top);
  };

  const write = (how: 'pushState' | 'replaceState', depth: number) => {
    const state = (trail.at(-1) ?? panes[0])?.getRootState();
    const address = state ? addressOf(state) : '/';
    const below = places[depth - 1];
    places[depth] = leadsBack(address) ? address : below;
    const { pathname, search } = window.location;
    // Browsers limit how often a page may write.
    if (how === 'replaceState' && depthHere() === depth && pathname + search === address) return;
    window.history[how]({ depth, below }, '', address);
  };

  /** On the first screen, too, the back button closes what lies on top: without an entry it would leave the app. */
  const stepsHere = () => Math.max(trail.length, isCovered() ? 1 : 0);

  const settle = () => {
    if (isMoving) return;
    panes.forEach(followPane);
    if (owner !== getOwner()) shown = [];
    owner = getOwner();

    const [here, wanted] = [depthHere(), stepsHere()];
    if (wanted < here) {
      isMoving = true;
      window.history.go(wanted - here);
      return;
    }
    if (wanted > here) shown = shown.slice(0, here + 1);
    for (let depth = here + 1; depth <= wanted; depth += 1) write('pushState', depth);
    write('replaceState', wanted);
    shown[wanted] = panes.map((pane) => pane.getRootState());
  };

  const goBack = (pane: NavigationService) => {
    const target = topmostNavigator(pane.getRootState());
    if (target) pane.getNavigator().dispatch({ ...CommonActions.goBack(), target });
  };

  const onPopState = () => {
    const wasMoving = isMoving;
    isMoving = false;
    const here = depthHere();
    if (!wasMoving && here === stepsHere() - 1 && leaveCover()) {
      panes.forEach(followPane);
      if (here < stepsHere()) {
        isMoving = true;
        window.history.forward();
        return;
      }
    }
    if (!wasMoving && here < trail.length) trail.slice(here).reverse().forEach(goBack);
    if (!wasMoving && here > trail.length && owner === getOwner()) {
      shown[here]?.forEach((state, index) => {
        if (state) panes[index]?.getNavigator().resetRoot(state);
      });
    }
    // Some screens stay, and some ways forward are gone: the history then comes back to the app.
    settle();
  };

  const settleSoon = () => {
    clearTimeout(timer);
    timer = setTimeout(settle, SETTLING);
  };

  settle();
  const subscriptions = panes.map((pane) => pane.getNavigator().addListener('state', settleSoon));
  subscriptions.push(onCoverChange(settleSoon));
  window.addEventListener('popstate', onPopState);
  return () => {
    clearTimeout(timer);
    window.removeEventListener('popstate', onPopState);
    for (const unsubscribe of subscriptions) unsubscribe();
  };
};
