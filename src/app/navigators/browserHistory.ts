import { CommonActions, type NavigationState } from '@react-navigation/native';
import type { NavigationService } from '@/navigation/service';
import { onSightChange, panesInSight } from '@/navigation/sight';
import { stepsBack, topmostNavigator } from '@/navigation/stateTree';

/** A case is opened, and somebody signed in, by several moves, which count as one. */
const SETTLING = 50;

interface Options {
  /** The address of what a pane shows. */
  addressOf(state: NavigationState): string;
  /** The address of the tabs that lie behind it. */
  addressBehind(state: NavigationState): string | undefined;
  /** Whether a reload can come back to it. */
  leadsBack(address: string): boolean;
  /** Whether what a pane shows took the place of something to which one may want to go back. */
  isSeries(pane: NavigationService, before: string, now: string): boolean;
  /** Changes with the user. What one has seen is not for the forward button of the next. */
  getOwner(): unknown;
  /** Whether a dialog, menu or card lies over the screens. */
  isLayerOpen(): boolean;
  onLayerChange(listener: () => void): () => void;
  /** Leaves a dialog, menu or card in its own way, which may be to ask first. Gives whether there was one. */
  leaveTopLayer(): boolean;
}

/** How many entries of the app lie below the present one. They outlive a reload. */
const depthHere = (): number => window.history.state?.depth ?? 0;

/** To where a reload comes back when the address leads nowhere, as that of a dialog: what lies below it. */
export const addressBelow = (): string | undefined => window.history.state?.below;

/** What stands in the other pane, for a reload as well; with one pane, the tab to which its way back leads. */
export const addressBeside = (): string | undefined => window.history.state?.beside;

interface Step {
  pane: NavigationService;
  /** Given when the pane's screen took the place of another: what it showed before. */
  before?: NavigationState;
}

/**
 * Keeps as many entries in the browser's history as there are steps back in the app, whatever opened or closed a
 * screen. So the browser's buttons take the very steps that the app's own would. Returns how to end that.
 */
export const mirrorInBrowserHistory = (
  panes: NavigationService[],
  {
    addressOf,
    addressBehind,
    leadsBack,
    isSeries,
    getOwner,
    isLayerOpen,
    onLayerChange,
    leaveTopLayer,
  }: Options,
) => {
  /** The latest last. */
  let trail: Step[] = [];
  /** What the panes showed at each depth, for the way forward. */
  let shown: (NavigationState | undefined)[][] = [];
  /** The address at each depth, or the one below it to which a reload can come back. */
  const places: (string | undefined)[] = [];
  const known = new Map<NavigationService, { top?: string; state?: NavigationState }>();
  let owner = getOwner();
  let isMoving = false;
  let timer: ReturnType<typeof setTimeout>;

  const remember = (pane: NavigationService) =>
    known.set(pane, { top: pane.getCurrentRoute()?.key, state: pane.getRootState() });

  const followPane = (pane: NavigationService) => {
    const state = pane.getRootState();
    const steps = stepsBack(state);
    const isOwn = (step: Step) => step.pane === pane && !step.before;
    const taken = trail.filter(isOwn).length;
    for (let count = taken; count < steps; count += 1) trail.push({ pane });
    for (let count = taken; count > steps; count -= 1) {
      const last = trail.findLastIndex(isOwn);
      trail = trail.filter((step, place) => place < last || step.pane !== pane);
    }

    // A screen that takes the place of another adds no step to its pane, but is the latest all the same.
    const { top, state: before } = known.get(pane) ?? {};
    if (state && steps > 0 && steps === taken && top !== pane.getCurrentRoute()?.key) {
      if (before && isSeries(pane, addressOf(before), addressOf(state))) trail.push({ pane, before });
      else {
        // What it led on from comes along, or the way back would pass by the empty pane.
        const last = trail.findLastIndex(isOwn);
        const latest = trail.filter((step, place) => place >= last && step.pane === pane);
        trail = [...trail.filter((step) => !latest.includes(step)), ...latest];
      }
    }
    remember(pane);
  };

  /** The way back leaves the latest of what is seen. */
  const latestStep = () => {
    const seen = panesInSight();
    return trail.findLast(({ pane }) => seen.includes(pane));
  };

  const addressIn = (
    pane?: NavigationService,
    find: (state: NavigationState) => string | undefined = addressOf,
  ) => {
    const state = pane?.getRootState();
    return state && find(state);
  };

  const write = (how: 'pushState' | 'replaceState', depth: number) => {
    const latest = latestStep()?.pane ?? panes[0];
    const address = addressIn(latest) ?? '/';
    const beside = addressIn(panes.find((pane) => pane !== latest)) ?? addressIn(latest, addressBehind);
    const below = places[depth - 1];
    places[depth] = leadsBack(address) ? address : below;
    const { pathname, search } = window.location;
    const isWritten = depthHere() === depth && pathname + search === address && addressBeside() === beside;
    // Browsers limit how often a page may write.
    if (how === 'replaceState' && isWritten) return;
    window.history[how]({ depth, below, beside }, '', address);
  };

  /** On the first screen, too, the back button closes what lies on top: without an entry it would leave the app. */
  const stepsHere = () => Math.max(trail.length, isLayerOpen() ? 1 : 0);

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

  /** Gives whether the app has let the step go. */
  const goBack = () => {
    const step = latestStep();
    if (!step) return false;
    const { pane, before } = step;
    const count = trail.length;
    if (before) {
      pane.getNavigator().resetRoot(before);
      trail = trail.filter((one) => one !== step);
      remember(pane);
    } else {
      const target = topmostNavigator(pane.getRootState());
      if (target) pane.getNavigator().dispatch({ ...CommonActions.goBack(), target });
      followPane(pane);
    }
    return trail.length < count;
  };

  const onPopState = () => {
    const wasMoving = isMoving;
    isMoving = false;
    const here = depthHere();
    if (!wasMoving && here === stepsHere() - 1 && leaveTopLayer()) {
      panes.forEach(followPane);
      if (here < stepsHere()) {
        isMoving = true;
        window.history.forward();
        return;
      }
    }
    if (!wasMoving && here > trail.length && owner === getOwner()) {
      shown[here]?.forEach((state, index) => {
        if (state) panes[index]?.getNavigator().resetRoot(state);
      });
    }
    while (!wasMoving && here < trail.length && goBack());
    // Some screens stay, and some ways forward are gone: the history then comes back to the app.
    settle();
  };

  const settleSoon = () => {
    clearTimeout(timer);
    timer = setTimeout(settle, SETTLING);
  };

  // After a reload, the pane that the address is about is the latest.
  const { pathname, search } = window.location;
  const isLatest = (pane: NavigationService) => Number(addressIn(pane) === pathname + search);
  [...panes].sort((one, other) => isLatest(one) - isLatest(other)).forEach(followPane);
  settle();
  const subscriptions = [onSightChange(settleSoon), onLayerChange(settleSoon)];
  window.addEventListener('popstate', onPopState);
  return () => {
    clearTimeout(timer);
    window.removeEventListener('popstate', onPopState);
    for (const unsubscribe of subscriptions) unsubscribe();
  };
};
