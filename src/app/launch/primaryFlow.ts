/*
 * Brings a signed-in user to the first screen, then sees to what can wait. The flow waits until
 * the route of the tabs exists, opens the launch data or the tabs, lets the boot splash go and
 * only then spawns the remaining work: feeds, impact summary, profile, prices, terms and device
 * registration. That work runs detached, so the flow gives its next step without waiting for it.
 * The tab chosen on the way in is handed to the navigation service, where the later work looks it
 * up to decide whether the inbox feed must be fetched.
 */
import { call, delay, put, race, select, spawn, take } from 'typed-redux-saga';
import { getBadgeCount } from '@/base/device/badge';
import { hasTwoPanes } from '@/base/device/panes';
import { captureException } from '@/base/reports';
import { impactSummaryActions } from '@/domain/economy/actions';
import { inboxActions } from '@/domain/inbox/actions';
import { myUserActions, myUserActionTypes } from '@/domain/myUser/actions';
import { getFeatureFlagsSaga } from '@/domain/myUser/featureFlags';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { orderActions } from '@/domain/orders/actions';
import { FeedUpdateMode } from '@/models/feed';
import { DEFAULT_LOGGED_IN_ROUTE_NAME, NAVIGATOR_ROUTE_NAMES, type RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { navigatorWithRoutes } from '@/navigation/stateTree';
import { authActions, USER_LOGOUT } from '@/runtime/auth/actions';
import { newRegistration } from '@/runtime/auth/selectors';
import { setFixedProgress } from '@/runtime/progress/actions';
import {
  STORE_CHECK_MAX_RETRY_COUNT,
  STORE_CHECK_RETRY_DELAY,
  waitTilStoresAreUpdatedForSelector,
} from '@/runtime/waits';
import { handleLaunchData } from '../links/launchData';
import { getOpeningTab, goToOpeningPlace, revealOpeningPlace } from '../navigators/openingPlace';
import { _hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch } from './common';
import { waitForLastLogout } from './logout';
import { registerDevice } from './pushRegistration';
import { _getNextAuthFlowStep, type AUTH_FLOW_STEPS } from './steps';

const { HOME_TAB, INBOX_TAB, NEW_USER_WELCOME_MODAL, TOS_MODAL } = NAVIGATOR_ROUTE_NAMES;

/** A screen comes one drawing after what it depends on: the tabs after the login, each tab after them. */
function* waitForWayTo(name: RouteName) {
  yield* call(MainNavigationService.waitForReady);
  const isOpen = () => navigatorWithRoutes(MainNavigationService.getRootState(), [name]) !== undefined;
  // Giving up is silent: after the last try the caller goes on as if the route were there. A route
  // that is open already costs no delay, since the check comes before the first one.
  for (let count = 0; count < STORE_CHECK_MAX_RETRY_COUNT && !isOpen(); count += 1) {
    yield* delay(STORE_CHECK_RETRY_DELAY);
  }
}

/**
 * A badge count that cannot be read counts as no unread messages, so the choice of the tab does
 * not fail on it.
 */
function* hasUnreadMessages() {
  try {
    return (yield* call(getBadgeCount)) > 0;
  } catch {
    return false;
  }
}

export function* _handleInitialNav() {
  // Tabs that stand already are kept and only what lies above them goes; a reset would build them
  // anew.
  if (MainNavigationService.hasRouteWithName(DEFAULT_LOGGED_IN_ROUTE_NAME)) {
    yield* call(MainNavigationService.popToTop);
  } else {
    yield* call(MainNavigationService.resetToRouteName, DEFAULT_LOGGED_IN_ROUTE_NAME);
  }
  const { SHOW_HOME_IF_NO_UNREADS, APP_CONSUMER } = yield* getFeatureFlagsSaga();
  // The badge is read only when both flags leave the choice open. Then a count of 0 gives the home
  // tab, and a count of 3 the inbox.
  const showHome = SHOW_HOME_IF_NO_UNREADS && !APP_CONSUMER && !(yield* hasUnreadMessages());
  const tab = showHome ? HOME_TAB : INBOX_TAB;
  yield* call(MainNavigationService.setInitialTab, tab);
  yield* call(waitForWayTo, tab);
  yield* call(MainNavigationService.beginAtTab, tab, getOpeningTab(tab));
}

/** What a signed-in user needs soon, but not for the first screen. */
export function* _handlePostInitialNav() {
  const { ORDER_PRICE_POLLING } = yield* getFeatureFlagsSaga();
  yield* put(inboxActions.setCurrentInboxFeedFilters());
  // As the first tab, the inbox fetches its own feed.
  if (MainNavigationService.getInitialTab() !== INBOX_TAB) {
    yield* put(inboxActions.getCurrentInboxFeed({ updateMode: FeedUpdateMode.RESET }));
  }
  yield* put(impactSummaryActions.getImpactSummaryData());
  if (yield* select(newRegistration)) {
    yield* delay(0);
    yield* call(MainNavigationService.navigate, NEW_USER_WELCOME_MODAL);
    // Cleared once the welcome is on its way, so that a later launch does not greet the same user
    // again.
    yield* put(authActions.setNewRegistration(false));
  }

  const { GET_USER } = myUserActionTypes;
  yield* put(myUserActions.getUser());
  // Each outcome will do: a fetch that fails or is skipped must not hold up the prices, the terms
  // and the device below.
  yield* take([GET_USER.SUCCESS, GET_USER.FAILURE, GET_USER.NO_OP]);
  yield* put(
    ORDER_PRICE_POLLING ? orderActions.startOrderPricingPoller() : orderActions.getOrderPricing(undefined),
  );
  yield* put(myUserActions.setUserTimezone());
  const hasAccepted = yield* call(waitTilStoresAreUpdatedForSelector, myUserSelectors.acceptedTos);
  if (!hasAccepted) yield* call(MainNavigationService.navigate, TOS_MODAL);
  yield* put(myUserActions.getContacts({ requestIfNoPermission: false }));
  // The last logout took it back, or is about to.
  yield* call(waitForLastLogout);
  // Without an argument this only checks the permission, so no system prompt appears here.
  yield* call(registerDevice);
}

/** It ends with the login: its dialogs have no place over the start screen, nor before the next user. */
function* workAfterLaunch() {
  try {
    // The loser of the race is cancelled, so a logout stops the work at whichever step it is
    // waiting in.
    yield* race({ work: call(_handlePostInitialNav), end: take(USER_LOGOUT.SUCCESS) });
  } catch (error) {
    // A spawned task passes its errors to no parent, so they have to be caught and reported here.
    captureException(error);
  }
}

/** Opens what the app was started for, or else the tabs. */
export function* _primaryFlow(step: AUTH_FLOW_STEPS) {
  revealOpeningPlace();
  yield* put(setFixedProgress(0));
  yield* delay(0);
  yield* call(waitForWayTo, DEFAULT_LOGGED_IN_ROUTE_NAME);
  // With two panes, the tabs stand beside whatever the app was started for.
  const hasTabsBeside = hasTwoPanes();
  if (hasTabsBeside) yield* call(_handleInitialNav);
  // With one pane, launch data that opens takes the place of the tabs. With two, the tabs are
  // there already and it opens after them.
  const isOpen = yield* call(handleLaunchData);
  if (!isOpen && !hasTabsBeside) yield* call(_handleInitialNav);
  if (!isOpen) yield* call(goToOpeningPlace);
  yield* call(_hideAndWaitForBootsplashIsHiddenAndSetDidFinishLaunch);
  yield* spawn(workAfterLaunch);
  // For PRIMARY, which is 2 and the last step, this gives EXIT, -2, and not 3.
  return _getNextAuthFlowStep(step);
}
