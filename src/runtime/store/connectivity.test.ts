import {
  combineReducers,
  configureStore,
  type Middleware,
  Tuple,
  type UnknownAction,
} from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { createRequestTypes } from '@/base/requestTypes';
import { rootUrl } from '@/base/settings';
import {
  changeQueueSemaphore,
  checkInternetConnection,
  connectionChange,
  createConnectivityMiddleware,
  fetchOfflineMode,
  networkReducer,
  watchConnectivity,
} from './connectivity';

const CONNECT = createRequestTypes('SOCKET:CONNECT', { queueWhenOffline: true });
const request = (name: string, retry = true) => ({
  type: CONNECT.REQUEST,
  payload: { name },
  meta: { retry },
});

const start = () => {
  const arrived: string[] = [];
  const listen: Middleware = () => (next) => (action) => {
    const { type, payload } = action as UnknownAction & { payload?: { name: string } };
    if (type === CONNECT.REQUEST) arrived.push(payload?.name ?? '');
    return next(action);
  };
  const sagas = createSagaMiddleware();
  const store = configureStore({
    reducer: combineReducers({ network: networkReducer }),
    middleware: () => new Tuple(createConnectivityMiddleware(), sagas, listen),
  });
  return { ...store, sagas, arrived };
};

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('while offline, marked requests wait; they are sent in order once the device is back', () => {
  const { dispatch, arrived } = start();
  dispatch(request('online'));
  dispatch(connectionChange(false));
  for (const name of ['a', 'b', 'a', 'c']) dispatch(request(name));
  dispatch(request('never again', false));
  dispatch(fetchOfflineMode(request('d')));
  expect(arrived).toEqual(['online']);

  dispatch(connectionChange(true));
  expect(arrived).toEqual(['online', 'b']);
  vi.advanceTimersByTime(49);
  expect(arrived).toHaveLength(2);
  vi.advanceTimersByTime(200);
  expect(arrived).toEqual(['online', 'b', 'a', 'c', 'd']);
});

test('the release stops where the connection is lost again or the queue is paused', () => {
  const { dispatch, arrived } = start();
  dispatch(connectionChange(false));
  for (const name of ['a', 'b', 'c']) dispatch(request(name));
  dispatch(connectionChange(true));
  dispatch(connectionChange(false));
  vi.advanceTimersByTime(500);
  expect(arrived).toEqual(['a']);

  dispatch(changeQueueSemaphore('RED'));
  dispatch(connectionChange(true));
  vi.advanceTimersByTime(500);
  expect(arrived).toEqual(['a']);
  dispatch(changeQueueSemaphore('GREEN'));
  vi.advanceTimersByTime(500);
  expect(arrived).toEqual(['a', 'b', 'c']);
});

test('the page tells of the connection, and only while it seems lost the service is probed', async () => {
  const fetch = vi.fn(async () => new Response());
  vi.stubGlobal('fetch', fetch);
  const { sagas, getState } = start();
  sagas.run(watchConnectivity, { pingInterval: 1000, pingOnlyIfOffline: true, pingServerUrl: '/ping' });
  await vi.advanceTimersByTimeAsync(5000);
  expect(fetch).not.toHaveBeenCalled();

  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  window.dispatchEvent(new Event('offline'));
  expect(getState().network.isConnected).toBe(false);
  await vi.advanceTimersByTimeAsync(1000);
  expect(fetch).toHaveBeenCalledOnce();
  expect(getState().network.isConnected).toBe(true);
});

test('what the device tells while a probe hangs is newer than what the probe finds', async () => {
  const hang = (_url: string, { signal }: RequestInit) =>
    new Promise((_resolve, reject) => signal?.addEventListener('abort', reject));
  vi.stubGlobal('fetch', vi.fn(hang));
  const { dispatch, sagas, getState } = start();
  sagas.run(watchConnectivity, { pingInterval: 1000, pingOnlyIfOffline: true, pingServerUrl: '/ping' });
  dispatch(connectionChange(false));
  await vi.advanceTimersByTimeAsync(1000);
  expect(fetch).toHaveBeenCalledOnce();
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
  window.dispatchEvent(new Event('online'));
  await vi.advanceTimersByTimeAsync(20_000);
  expect(getState().network.isConnected).toBe(true);
});

test.each([
  ['where only the service answers, nobody is offline', [rootUrl], true],
  ['where nothing answers, everybody is', [], false],
])('%s', async (_where, open, expected) => {
  vi.stubGlobal('fetch', async (url: string) =>
    (open as string[]).includes(url) ? new Response() : Promise.reject(new TypeError('Failed to fetch')),
  );
  expect(await checkInternetConnection('https://public.example/')).toBe(expected);
});
