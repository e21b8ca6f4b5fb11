import {
  CommonActions,
  createNavigationContainerRef,
  DrawerActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
  StackActions,
  TabActions,
} from '@react-navigation/native';
import { hasTwoPanes } from '@/base/device/panes';
import { CvnNavOption, type CvnNavOptions } from './options';
import type { ParamsOf } from './params';
import type { RouteName } from './routes';
import { holdsNavigator, holdsRoute, isStacked, navigatorWithRoutes, stacksWithoutCover } from './stateTree';

export const DrawerStatus = { OPEN: 'open', CLOSED: 'closed' } as const;
export const NavStateType = { DRAWER: 'drawer', TAB: 'tab', STACK: 'stack' } as const;

type Params = object | null;

const noOptions: CvnNavOptions = Object.fromEntries(
  Object.values(CvnNavOption).map((key) => [key, undefined]),
);

/**
 * Moves between the screens of one navigation container, from anywhere. Every move waits until the container is
 * there, so that nobody has to ask first; a move that no navigator takes changes nothing.
 */
export const createNavigationService = () => {
  const navigationRef = createNavigationContainerRef<Record<string, object | undefined>>();
  let waiting: (() => void)[] = [];
  let initialTab: { container: unknown; name: RouteName } | undefined;

  const isReady = () => navigationRef.isReady();
  const wake = () => {
    if (!isReady()) return;
    const ready = waiting;
    waiting = [];
    for (const go of ready) go();
  };
  navigationRef.addListener('ready', wake);
  // A container that is mounted anew may be ready before it tells so.
  navigationRef.addListener('state', wake);

  const waitForReady = () =>
    isReady() ? Promise.resolve() : new Promise<void>((resolve) => waiting.push(resolve));

  const container = () => navigationRef.current;
  const getRootState = () => container()?.getRootState();
  const canGoBack = () => container()?.canGoBack();
  const hasRouteWithName = (name: RouteName) => holdsRoute(getRootState(), name);
  const hasNavStateType = (type: string) => holdsNavigator(getRootState(), type);

  const dispatch = async (action: NavigationAction) => {
    await waitForReady();
    container()?.dispatch(action);
  };

  const goBack = async () => {
    await waitForReady();
    if (canGoBack()) container()?.goBack();
  };

  const navigate = async <Name extends RouteName>(name: Name, params: ParamsOf<Name> | null = null) => {
    await waitForReady();
    // The move alone would drop what lies over a tab without a word to it: a case would never hear that it was left.
    for (const stack of stacksWithoutCover(getRootState(), name))
      container()?.dispatch({ ...CommonActions.reset(stack), target: stack.key });
    // A screen that is open already under the same identity is gone back to, not opened a second time.
    container()?.dispatch(CommonActions.navigate(name, (params as Params) ?? undefined, { pop: true }));
  };
  const push = <Name extends RouteName>(name: Name, params: ParamsOf<Name> | null = null) =>
    dispatch(StackActions.push(name, (params as Params) ?? undefined));
  const replace = <Name extends RouteName>(name: Name, params: ParamsOf<Name> | null = null) =>
    dispatch(StackActions.replace(name, (params as Params) ?? undefined));

  const dispatchWhere = (type: string, action: NavigationAction) => {
    if (hasNavStateType(type)) container()?.dispatch(action);
  };
  const openDrawerNow = () => dispatchWhere(NavStateType.DRAWER, DrawerActions.openDrawer());
  const closeDrawerNow = () => dispatchWhere(NavStateType.DRAWER, DrawerActions.closeDrawer());
  const popToTopNow = () => {
    if (isStacked(getRootState())) container()?.dispatch(StackActions.popToTop());
  };
  const whenReady = (move: () => void) => async () => {
    await waitForReady();
    move();
  };

  /**
   * The side menu and every open dialog close first: they would otherwise lie over the new screens. All in one go,
   * or what lies below them would be seen for a moment, and counted.
   */
  const reset = async (state: PartialState<NavigationState>) => {
    await waitForReady();
    const names = state.routes.map(({ name }) => name);
    const target = navigatorWithRoutes(getRootState(), names)?.key;
    closeDrawerNow();
    // Nothing lies over the outermost screens, which can then say themselves what becomes of them.
    if (target !== getRootState()?.key) popToTopNow();
    if (target) container()?.dispatch({ ...CommonActions.reset(state), target });
  };

  const resetToRouteNames = (names: RouteName[], paramsList?: Params[]) =>
    reset({
      routes: names.map((name, position) => ({ name, params: paramsList?.[position] ?? undefined })),
      index: Math.max(names.length - 1, 0),
    });

  /** Changes the tab, also below other screens, which stay where they are. */
  const jumpToTab = async (name: RouteName) => {
    await waitForReady();
    const target = navigatorWithRoutes(getRootState(), [name])?.key;
    if (target) container()?.dispatch({ ...TabActions.jumpTo(name), target });
  };

  /**
   * Opens a tab as if it had been the first: no way leads back from it to the one that was there before.
   * With `shown`, as if that one had been chosen next; the first is then not drawn until somebody goes back.
   * Whoever was quicker stays at the tab that they pressed, or at what they opened above the tabs.
   */
  const beginAtTab = async (name: RouteName, shown = name) => {
    await waitForReady();
    const findTabs = () => navigatorWithRoutes(getRootState(), [name]);
    if ((findTabs()?.history?.length ?? 0) > 1) return;
    await jumpToTab(shown);
    const tabs = findTabs();
    if (!tabs?.history) return;
    const first = tabs.routes.filter((route) => route.name === name && name !== shown);
    const history = [...first.map(({ key }) => ({ type: 'route', key })), ...tabs.history.slice(-1)];
    const fresh = { ...tabs, history };
    container()?.dispatch({ ...CommonActions.reset(fresh), target: tabs.key });
  };

  return {
    getNavigator: () => navigationRef,
    isReady,
    waitForReady,
    dispatch,
    canGoBack,
    goBack,
    navigate,
    beginAtTab,
    jumpToTab,
    push,
    replace,
    reset,
    resetToRouteName: (name: RouteName, params?: Params) =>
      resetToRouteNames([name], params === undefined ? undefined : [params]),
    resetToRouteNames,
    isModalPresentation: () => getCurrentOptions()[CvnNavOption.IS_MODAL],
    getRootState,
    getCurrentOptions,
    getCurrentRoute: () => container()?.getCurrentRoute(),
    hasRouteWithName,
    hasNavStateType,
    openDrawer: whenReady(openDrawerNow),
    closeDrawer: whenReady(closeDrawerNow),
    popToTop: whenReady(popToTopNow),
    /** Kept for as long as the container of that moment lives. */
    setInitialTab: async (name: RouteName) => {
      await waitForReady();
      initialTab = { container: container(), name };
    },
    getInitialTab: () => (initialTab && initialTab.container === container() ? initialTab.name : undefined),
  };

  function getCurrentOptions(): CvnNavOptions {
    return { ...noOptions, ...container()?.getCurrentOptions() };
  }
};

export type NavigationService = ReturnType<typeof createNavigationService>;

export const MainNavigationService = createNavigationService();

/** Moves within the right pane alone, also before that is there. */
export const DetailNavigationService = createNavigationService();

/** Dialogs, and screens such as the one for a new message, lie over both panes. */
export const isDialogOpen = () => (MainNavigationService.getRootState()?.index ?? 0) > 0;

/** Moves where cases and their pages open: in the right pane or the only one, or above what lies over both. */
export const activeNavigationService = new Proxy(MainNavigationService, {
  get: (_, member: keyof NavigationService) =>
    (hasTwoPanes() && !isDialogOpen() ? DetailNavigationService : MainNavigationService)[member],
});
