import { token } from '@/runtime/auth/selectors';
import { isOffline } from './connectivity';
import { StoreSingletons } from './handles';

/**
 * For what failed because the device is offline: calls back once that is over, unless the login has ended.
 * False where the device is online, and nothing will call back.
 */
export const onceOnline = (callback: () => void) => {
  const { store } = StoreSingletons;
  if (!store || !isOffline(store.getState())) return false;
  const login = token(store.getState());
  const stop = store.subscribe(() => {
    const state = store.getState();
    if (isOffline(state) && token(state) === login) return;
    stop();
    if (token(state) === login) callback();
  });
  return true;
};
