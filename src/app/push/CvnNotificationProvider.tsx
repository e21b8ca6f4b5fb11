/*
 * Feeds the store with pushed messages and with chat items queued in storage, and keeps the number
 * on the icon in step with the inbox. Effects run in the order of the hooks, so the queue is
 * emptied before the listener for new pushes is set. An arrival is dispatched as receivePush
 * together with where the app was, and the workflow decides what follows from it.
 */
import { useEffect, useRef } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { APP_STATE_OPEN_OPTIONS } from '@/base/analytics';
import { setBadgeCount } from '@/base/device/badge';
import type { PushArrival } from '@/base/device/events';
import { onPush } from '@/base/device/push';
import { AppStateStatusEnum } from '@/base/platform';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { MAIN_INBOX_FEED_NAME, numUnread } from '@/domain/feeds/selectors';
import { didFinishLaunch } from '@/runtime/appInfo/selectors';
import { CVN_NOTIFICATION_PROVIDER_REF } from '@/runtime/push/handle';
import type { AppState } from '@/runtime/store/state';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useAppStateStatus } from '@/ui/theme/useAppStateStatus';
import { blocklist } from './blocklist';
import { handToReceivers } from './receivers';
import { receivePush } from './workflow';

const { QUIT, BACKGROUND, FOREGROUND } = APP_STATE_OPEN_OPTIONS;

const usePushes = (appState?: string) => {
  const dispatch = useDispatch();
  const lastAppState = useSyncedRef(appState);
  useEffect(() => {
    // These are functions so that 'pressed' reads the ref when the message arrives, not when the
    // listener is set. With an app state known by then it counts as BACKGROUND, with none yet as
    // QUIT. Going through a ref also spares a new subscription on each change of state.
    const openStateOf: Record<PushArrival['how'], () => typeof QUIT | typeof BACKGROUND | typeof FOREGROUND> =
      {
        initial: () => QUIT,
        opened: () => BACKGROUND,
        foreground: () => FOREGROUND,
        pressed: () => (lastAppState.current ? BACKGROUND : QUIT),
      };
    return onPush((arrival) => dispatch(receivePush(arrival, openStateOf[arrival.how]())));
  }, [dispatch, lastAppState]);
};

/** Messages that came while the app was closed wait in the encrypted store. */
const useQueuedChatItems = () => {
  const dispatch = useDispatch();
  useEffect(() => {
    const key = STORAGE_KEYS.OPTIMISTIC_CHAT_ITEMS_ANDROID;
    const texts = storage.getArray<string>(key) ?? [];
    for (const text of texts) handToReceivers({ chat_item: text }, dispatch);
    // Cleared after the loop, which runs to its end even if a text is bad, because handToReceivers
    // catches what a receiver throws.
    if (texts.length > 0) storage.setArray(key, []);
  }, [dispatch]);
};

const unreadInInbox = (state: AppState) => numUnread(state, { feedName: MAIN_INBOX_FEED_NAME });

/**
 * The app's icon shows what is unread. As the app is opened, by a launch or from the background, it still shows
 * what came meanwhile: that decides which tab opens.
 */
const useBadge = (appState?: string) => {
  const hasLaunched = useSelector(didFinishLaunch);
  const unread = useSelector(unreadInInbox);
  const lastAppState = useRef<string>(undefined);
  useEffect(() => {
    // Starts from undefined, so a first run with an active app counts as opening and leaves the
    // icon alone. A later change of the unread count, with the app still active, is no opening and
    // gets written.
    const isOpening = appState === AppStateStatusEnum.ACTIVE && lastAppState.current !== appState;
    lastAppState.current = appState;
    if (hasLaunched && !isOpening) void setBadgeCount(unread);
  }, [appState, hasLaunched, unread]);
};

/** Connects pushed messages with the app. Draws nothing. */
export const CvnNotificationProvider = () => {
  const appState = useAppStateStatus();
  useEffect(() => {
    CVN_NOTIFICATION_PROVIDER_REF.current = blocklist;
    return () => {
      CVN_NOTIFICATION_PROVIDER_REF.current = null;
    };
  }, []);
  useQueuedChatItems();
  usePushes(appState);
  useBadge(appState);
  return null;
};
