import { createAction } from '@reduxjs/toolkit';
import { call, put, race, select, spawn, take } from 'typed-redux-saga';
import { APP_OPEN_METHOD, APP_STATE_OPEN_OPTIONS, setAppOpenMethod } from '@/base/analytics';
import { APP_OPEN_VIA_URL } from '@/base/analyticsEvents';
import { keepLink } from '@/base/device/incomingLinks';
import { ITEM_ENTER_METHOD } from '@/base/enums';
import { USE_MULTI_PANE_NAV } from '@/base/settings';
import { getAllUrlParams } from '@/base/urls';
import { ChatItemContentType_Client } from '@/models/chatItem';
import { getExtFromMimeType } from '@/models/media';
import { uncoverPanes } from '@/navigation/covers';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { activeNavigationService } from '@/navigation/service';
import { AppEnterMethod, appInfoActionTypes, appInfoLaunchActions } from '@/runtime/appInfo/actions';
import { trackOpening } from '@/runtime/appInfo/trackOpening';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { loggedIn } from '@/runtime/auth/selectors';
import { kvoActions } from '@/runtime/links/actions';
import { findCaseHash, followShortLink, hideJoinToken } from '@/runtime/links/links';
import { every, type Watcher } from '@/runtime/watchers';
import { canOpenNow, waitUntilInside } from './reachable';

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
  if (!(yield* call(canOpenNow))) {
    yield* put(appInfoLaunchActions.setLaunchData(url));
    return;
  }
  const link = yield* call(followShortLink, url);
  const hash = link && findCaseHash(link);
  if (!hash) return;
  const params = getAllUrlParams(link);
  yield* put(kvoActions.getAndProcessInstructionMessage(hash, ITEM_ENTER_METHOD.URL_LINK, undefined, params));
}

function* keepWaitingLink({ payload }: ReturnType<typeof appInfoLaunchActions.setLaunchData>) {
  const { launchData } = payload;
  yield* call(keepLink, typeof launchData === 'string' ? launchData : null);
}

/** Begins a new message with what was shared, as soon as somebody is there to write it. */
function* composeShared({ payload: [item] }: ReturnType<typeof receiveShare>) {
  if (!item) return;
  const { left } = yield* race({ inside: call(waitUntilInside), left: take(USER_LOGOUT.SUCCESS) });
  // What one user has shared is not for the next.
  if (left) return;
  const { filePath, mimeType, text, weblink } = item;
  yield* call(uncoverPanes);
  const { NEW_ITEM_SCREEN, NEW_ITEM_SCREEN_MODAL } = NAVIGATOR_ROUTE_NAMES;
  const route = USE_MULTI_PANE_NAV ? NEW_ITEM_SCREEN : NEW_ITEM_SCREEN_MODAL;
  yield* call(() =>
    activeNavigationService.navigate(route, {
      mode: 'DEFAULT',
      chatInputDefaultChatItemContentType: ChatItemContentType_Client.MESSAGE,
      defaultInputText: text || weblink || undefined,
      sharedFile: filePath ? { urlOrigin: filePath, extension: getExtFromMimeType(mimeType) } : undefined,
    }),
  );
}

export const incomingSagas: Watcher[] = [
  every(receiveLink.type, openReceivedLink),
  every(appInfoActionTypes.SET_LAUNCH_DATA, keepWaitingLink),
  every(receiveShare.type, composeShared),
];
