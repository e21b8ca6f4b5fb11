import { createAction } from '@reduxjs/toolkit';
import { call, delay, put, race, select, spawn, take } from 'typed-redux-saga';
import { APP_OPEN_METHOD, APP_STATE_OPEN_OPTIONS, setAppOpenMethod } from '@/base/analytics';
import { APP_OPEN_VIA_URL } from '@/base/analyticsEvents';
import { keepLink } from '@/base/device/incomingLinks';
import { hasTwoPanes } from '@/base/device/panes';
import { chatSelectors } from '@/domain/chats/selectors';
import { NEW_MESSAGE_PREFIX } from '@/domain/chats/state';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { getExtFromMimeType } from '@/models/media';
import type { RouteParams } from '@/navigation/params';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';
import { closeDialogs, dialogsHoldText } from '@/navigation/sight';
import { AppEnterMethod, appInfoActionTypes, appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { appEnterMethod } from '@/runtime/appInfo/selectors';
import { trackOpening } from '@/runtime/appInfo/trackOpening';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { hideJoinToken } from '@/runtime/links/links';
import type { AppState } from '@/runtime/store/state';
import { every, leading, type Watcher } from '@/runtime/watchers';
import { openLaunchData } from './launchData';
import { openIncomingLink } from './process';
import { canOpenNow, isInside, waitForAnswers, waitUntilInside } from './reachable';

const { MESSAGE } = ChatItemContentType_Client;

/** What another app shares: a file, a text or a link. */
export interface SharedItem {
  filePath?: string | null;
  /** Of the file, whose path may show no extension. */
  mimeType?: string | null;
  text?: string | null;
  weblink?: string | null;
}

export const receiveLink = createAction('LINKS:RECEIVE_LINK', (url: string, hasStartedApp: boolean) => ({
  payload: { url, hasStartedApp },
}));
export const receiveShare = createAction<readonly SharedItem[]>('LINKS:RECEIVE_SHARE');

/** The system wakes the app with it when something is shared; the item itself comes on its own way. */
const SHARE_LINK = /^(cvn-share:\/\/dataurl|corvana:\/\/expo-sharing)/i;

function* openReceivedLink({ payload: { url, hasStartedApp } }: ReturnType<typeof receiveLink>) {
  if (!url || SHARE_LINK.test(url)) return;
  hideJoinToken(url);
  setAppOpenMethod(APP_OPEN_METHOD.URL_LINK);
  yield* spawn(trackOpening, APP_OPEN_VIA_URL, {
    app_state: hasStartedApp ? APP_STATE_OPEN_OPTIONS.QUIT : APP_STATE_OPEN_OPTIONS.BACKGROUND,
    logged_in: yield* select(loggedIn),
    url,
  });
  if (hasStartedApp) yield* put(appInfoLaunchActions.setAppEnterMethod(AppEnterMethod.LINK));
  if (yield* select(canOpenNow)) yield* call(openIncomingLink, url);
  else yield* put(appInfoLaunchActions.setLaunchData(url));
}

function* keepWaitingLink({ payload }: ReturnType<typeof appInfoLaunchActions.setLaunchData>) {
  const { launchData } = payload;
  yield* call(keepLink, typeof launchData === 'string' ? launchData : null);
}

function* openComposer(params: RouteParams['NewItemScreen'] = {}) {
  const { NEW_ITEM_SCREEN, NEW_ITEM_SCREEN_MODAL } = NAVIGATOR_ROUTE_NAMES;
  const isBeside = hasTwoPanes() && !dialogsHoldText();
  if (isBeside) yield* call(closeDialogs);
  const [pane, route] = isBeside
    ? [activeNavigationService, NEW_ITEM_SCREEN]
    : [MainNavigationService, NEW_ITEM_SCREEN_MODAL];
  yield* call(() =>
    pane.navigate(route, {
      mode: 'DEFAULT',
      chatInputDefaultChatItemContentType: MESSAGE,
      ...params,
    }),
  );
}

/** Begins a new message with what was shared, as soon as somebody is there to write it. */
function* composeShared({ payload: [item] }: ReturnType<typeof receiveShare>) {
  if (!item) return;
  const { left } = yield* race({ inside: call(waitUntilInside), left: take(USER_LOGOUT.SUCCESS) });
  // What one user has shared is not for the next.
  if (left || !(yield* call(waitForAnswers))) return;
  const { filePath, mimeType, text, weblink } = item;
  yield* call(openComposer, {
    defaultInputText: text || weblink || undefined,
    sharedFile: filePath ? { urlOrigin: filePath, extension: getExtFromMimeType(mimeType) } : undefined,
  });
}

const holdsSharedMessage = (state: AppState) =>
  Object.entries(chatSelectors.getChatState(state)).some(
    ([key, { draftChatItemContentType }]) =>
      key.startsWith(NEW_MESSAGE_PREFIX) &&
      draftChatItemContentType === MESSAGE &&
      chatSelectors.holdsDraft(state, { chatUuid: key }),
  );

/**
 * With one pane, only what another app shares begins a message to somebody. Nothing else would lead back to one that
 * was being written when the system ended the app.
 */
function* goOnWithShared() {
  // What the app was started for has its own composer, which opens first.
  yield* delay(0);
  if (hasTwoPanes() || MainNavigationService.hasRouteWithName(NAVIGATOR_ROUTE_NAMES.NEW_ITEM_SCREEN_MODAL))
    return;
  const wish = yield* select(appEnterMethod);
  const hasOtherWish = wish === AppEnterMethod.LINK || wish === AppEnterMethod.PUSH;
  if (!hasOtherWish && (yield* select(isInside)) && (yield* select(holdsSharedMessage)))
    yield* call(openComposer);
}

export const incomingSagas: Watcher[] = [
  every(receiveLink.type, openReceivedLink),
  every(appInfoActionTypes.SET_LAUNCH_DATA, keepWaitingLink),
  every(appInfoActionTypes.SET_DID_FINISH_LAUNCH, openLaunchData),
  every(receiveShare.type, composeShared),
  leading(appInfoActionTypes.SET_DID_FINISH_LAUNCH, goOnWithShared),
];
