import type { Middleware, UnknownAction } from '@reduxjs/toolkit';
import { buffers, eventChannel } from 'redux-saga';
import { call, delay, fork, put, race, select, take } from 'typed-redux-saga';
import { lastKnownIsConnected, watchIsConnected } from '@/base/device/connectivity';
import { QUEUE_WHEN_OFFLINE } from '@/base/requestTypes';
import { rootUrl } from '@/base/settings';
import type { AppState } from './state';

export const CONNECTION_CHANGE = 'NETWORK:CONNECTION_CHANGE';
export const FETCH_OFFLINE_MODE = 'NETWORK:FETCH_OFFLINE_MODE';
const REMOVE_FROM_ACTION_QUEUE = 'NETWORK:REMOVE_FROM_ACTION_QUEUE';
const CHANGE_QUEUE_SEMAPHORE = 'NETWORK:CHANGE_QUEUE_SEMAPHORE';

type QueueSemaphore = 'RED' | 'GREEN';
type HeldAction = UnknownAction & { meta?: { retry?: boolean | null } };

export const connectionChange = (isConnected: boolean | null | undefined) =>
  ({ type: CONNECTION_CHANGE, payload: Boolean(isConnected) }) as const;

/** Hands over an action that found the device offline. It is held when its `meta.retry` is true. */
export const fetchOfflineMode = (action: UnknownAction) =>
  ({ type: FETCH_OFFLINE_MODE, payload: { action: action as HeldAction } }) as const;

/** "RED" pauses the release of held actions, "GREEN" resumes it. */
export const changeQueueSemaphore = (semaphore: QueueSemaphore) =>
  ({ type: CHANGE_QUEUE_SEMAPHORE, payload: semaphore }) as const;

const removeFromActionQueue = (action: HeldAction) =>
  ({ type: REMOVE_FROM_ACTION_QUEUE, payload: action }) as const;

interface NetworkState {
  isConnected: boolean;
  isQueuePaused: boolean;
  /** Oldest first. */
  actionQueue: HeldAction[];
}

declare module './state' {
  interface AppState {
    network?: NetworkState;
  }
}

// Until the device has said that it is connected, it counts as offline.
const initialNetworkState = (): NetworkState => ({
  isConnected: lastKnownIsConnected() ?? false,
  isQueuePaused: false,
  actionQueue: [],
});

type NetworkAction = ReturnType<
  | typeof connectionChange
  | typeof fetchOfflineMode
  | typeof changeQueueSemaphore
  | typeof removeFromActionQueue
>;

// Held actions are plain requests, so their text tells whether two of them ask for the same.
const isSameRequest = (one: HeldAction, other: HeldAction) => JSON.stringify(one) === JSON.stringify(other);

export const networkReducer = (state = initialNetworkState(), received: UnknownAction): NetworkState => {
  const action = received as NetworkAction;
  switch (action.type) {
    case CONNECTION_CHANGE:
      return action.payload === state.isConnected ? state : { ...state, isConnected: action.payload };
    case CHANGE_QUEUE_SEMAPHORE:
      return { ...state, isQueuePaused: action.payload === 'RED' };
    case FETCH_OFFLINE_MODE: {
      const held = action.payload.action;
      if (held.meta?.retry !== true) return state;
      const others = state.actionQueue.filter((one) => !isSameRequest(one, held));
      return { ...state, actionQueue: [...others, held] };
    }
    case REMOVE_FROM_ACTION_QUEUE:
      return { ...state, actionQueue: state.actionQueue.filter((one) => one !== action.payload) };
    default:
      return state;
  }
};

export const isOffline = ({ network }: AppState) => network?.isConnected === false;

const RELEASE_INTERVAL = 50;

const releasable = ({ network }: AppState) =>
  network?.isConnected && !network.isQueuePaused ? network.actionQueue[0] : undefined;

/**
 * While the device is offline, marked requests reach neither reducers nor workflows: they are held, and sent
 * again one by one once the device is back online and the release isn't paused.
 */
export const createConnectivityMiddleware = (): Middleware<object, AppState> => (store) => {
  let isReleasing = false;

  const release = () => {
    const action = releasable(store.getState());
    isReleasing = Boolean(action);
    if (!action) return;
    store.dispatch(removeFromActionQueue(action));
    store.dispatch(action);
    setTimeout(release, RELEASE_INTERVAL);
  };

  return (next) => (received) => {
    const action = received as UnknownAction;
    if (isOffline(store.getState()) && action.type?.includes?.(QUEUE_WHEN_OFFLINE))
      return next(fetchOfflineMode(action));
    const result = next(action);
    if (!isReleasing && (action.type === CONNECTION_CHANGE || action.type === CHANGE_QUEUE_SEMAPHORE))
      release();
    return result;
  };
};

const PROBE_TIMEOUT = 10_000;

/** Whether anything at all answers at the address. */
const answers = async (url: string) => {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), PROBE_TIMEOUT);
  try {
    // Any answer will do, also one of a page that doesn't let others read it.
    await fetch(url, { method: 'GET', mode: 'no-cors', cache: 'no-store', signal: abort.signal });
    return true;
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
};

/** Many clinics let no public page through. Where the service itself answers, nobody is offline. */
export const checkInternetConnection = async (url: string) =>
  (await answers(url)) || (await answers(rootUrl));

/** Asks whether the network is there. On a line that hangs, the device may tell of another one before the answer. */
export function* isReachable(url: string) {
  const { news, answer } = yield* race({
    news: take<ReturnType<typeof connectionChange>>(CONNECTION_CHANGE),
    answer: call(checkInternetConnection, url),
  });
  return news ? news.payload : Boolean(answer);
}

interface PingSettings {
  pingInterval: number;
  pingOnlyIfOffline: boolean;
  pingServerUrl: string;
}

function* ping({ pingInterval, pingOnlyIfOffline, pingServerUrl }: PingSettings) {
  for (;;) {
    yield* delay(pingInterval);
    const { isConnected } = (yield* select((state: AppState) => state.network)) ?? { isConnected: false };
    if (isConnected && pingOnlyIfOffline) continue;
    yield* put(connectionChange(yield* isReachable(pingServerUrl)));
  }
}

/** Keeps the connectivity record true: by what the device tells, and by probes while it seems offline. */
export function* watchConnectivity(settings: PingSettings) {
  yield* fork(ping, settings);
  const changes = eventChannel<boolean>((emit) => watchIsConnected(emit), buffers.sliding(1));
  for (;;) yield* put(connectionChange(yield* take(changes)));
}
