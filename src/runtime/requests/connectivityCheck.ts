import type { UnknownAction } from '@reduxjs/toolkit';
import { call, put } from 'typed-redux-saga';
import { isNetworkAvailable } from '@/runtime/network';
import { connectionChange, fetchOfflineMode } from '@/runtime/store/connectivity';

/** Gives the device's connectivity. Offline, the store learns of it and the action waits in the offline queue. */
export function* checkInternetConnectionHelper(action?: UnknownAction | null) {
  const isConnected = yield* call(isNetworkAvailable);
  if (!isConnected) {
    yield* put(connectionChange(isConnected));
    if (action) yield* put(fetchOfflineMode(action));
  }
  return isConnected;
}
