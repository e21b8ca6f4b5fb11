import type { UnknownAction } from '@reduxjs/toolkit';
import { laterWatchers } from '@/app/laterWatchers';
import { startStore } from '@/app/store';
import { clearAndReinitializeStorage, STORAGE_KEYS, storage } from '@/base/storage';
import { myUserActions } from '@/domain/myUser/actions';
import { connectSocket } from '@/runtime/socket/actions';
import { ConnectionState } from '@/runtime/socket/connectionState';
import { SOCKET_ROOMS_JOINED } from '@/runtime/socket/rooms';
import { connectionStatus } from '@/runtime/socket/selectors';
import { socketTiming } from '@/runtime/socket/timing';
import type { AppState } from '@/runtime/store/state';
import { askVia } from './askVia';

Object.assign(socketTiming, { receiverSetup: 10, lossPause: 20, roomPatience: 300 });

const start = async (connects = true) => {
  const running = startStore(Promise.resolve(laterWatchers));
  const { store, restored } = running;
  await restored;
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(myUserActions.getUser({ alwaysCallback }));
  });
  store.dispatch(connectSocket());
  if (!connects) return running;
  await vi.waitFor(() => expect(connectionStatus(store.getState())).toBe(ConnectionState.CONNECTED));
  return running;
};

/**
 * The phone or browser of one person, who signs in anew. Each device needs modules of its own, because the app has
 * one store, one socket and one encrypted store.
 */
export const startDevice = async (token: string) => {
  await clearAndReinitializeStorage();
  storage.setString(STORAGE_KEYS.AUTH_TOKEN, token);
  let running = await start();

  const close = async () => {
    await running.persistor.flush();
    running.stop();
    // Another start of the app knows of no rooms.
    SOCKET_ROOMS_JOINED.clear();
  };
  const dispatch = (action: UnknownAction) => running.store.dispatch(action);

  return {
    dispatch,
    /** What a selector gives on this device now. */
    read: <Arguments extends unknown[], Value>(
      selector: (state: AppState, ...of: Arguments) => Value,
      ...of: Arguments
    ) => selector(running.store.getState(), ...of),
    ask: askVia(dispatch),
    /** What happens in a room before that is told to nobody there. */
    hasJoined: (room: string) => vi.waitFor(() => expect([...SOCKET_ROOMS_JOINED]).toContain(room)),
    /** Closes the app and starts it again with what the device has kept. Without a valid login it never `connects`. */
    async reload(connects = true) {
      await close();
      running = await start(connects);
    },
    /** Ends the app without a word to it, as a phone does, and starts it again. */
    async crash() {
      running.stop();
      SOCKET_ROOMS_JOINED.clear();
      running = await start();
    },
    close,
  };
};

export type Device = Awaited<ReturnType<typeof startDevice>>;
