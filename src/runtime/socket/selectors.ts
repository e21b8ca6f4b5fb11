/*
 * Reads the connection's slice, falling back to null or false while `SOCKET` is absent.
 */
import type { AppState } from '@/runtime/store/state';

export const socket = (state: AppState) => state.SOCKET?.socket ?? null;
export const connectionStatus = (state: AppState) => state.SOCKET?.connectionStatus ?? null;
export const isVerifying = (state: AppState) => state.SOCKET?.isVerifying ?? false;
