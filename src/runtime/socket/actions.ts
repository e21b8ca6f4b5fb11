import type { Socket } from 'socket.io-client';
import { createRequestTypes } from '@/base/requestTypes';

export const CONNECT_SOCKET = createRequestTypes('SOCKET:CONNECT', { queueWhenOffline: true });
export const DISCONNECT_SOCKET = createRequestTypes('SOCKET:DISCONNECT', { queueWhenOffline: true });
export const JOIN_AGENT_ROOM = createRequestTypes('SOCKET:JOIN_AGENT', { queueWhenOffline: true });
export const LEAVE_AGENT_ROOM = createRequestTypes('SOCKET:LEAVE_AGENT', { queueWhenOffline: true });
export const SOCKET_EMIT = createRequestTypes('SOCKET:EMIT');
export const VERIFY_CONNECTION = createRequestTypes('SOCKET:VERIFY_CONNECTION');

export interface DisconnectOptions {
  /** Connect again at once, and let the rooms rejoin. */
  autoReconnect?: boolean;
  /** Rooms wait for the app's return to the foreground and rejoin then. */
  reconnectOnForeground?: boolean;
}

const flags = ({ autoReconnect = false, reconnectOnForeground = false }: DisconnectOptions = {}) => ({
  autoReconnect,
  reconnectOnForeground,
});

/** The offline queue holds only what says that it may be tried again. */
const meta = { retry: true };

export const connectSocket = () => ({ type: CONNECT_SOCKET.REQUEST, meta });
export const connectSocketSuccess = (socket: Socket) => ({
  type: CONNECT_SOCKET.SUCCESS,
  payload: { socket },
});
export const connectSocketFailure = () => ({ type: CONNECT_SOCKET.FAILURE });
export const disconnectSocket = (options?: DisconnectOptions) => ({
  type: DISCONNECT_SOCKET.REQUEST,
  payload: flags(options),
  meta,
});
export const disconnectSocketSuccess = (options?: DisconnectOptions) => ({
  type: DISCONNECT_SOCKET.SUCCESS,
  payload: flags(options),
});
export const joinAgentRoom = () => ({ type: JOIN_AGENT_ROOM.REQUEST, meta });
export const leaveAgentRoom = () => ({ type: LEAVE_AGENT_ROOM.REQUEST, meta });
export const socketEmitRequest = (uuid: string) => ({ type: `${SOCKET_EMIT.REQUEST}_${uuid}` });
export const socketEmitResponse = (uuid: string) => ({ type: `${SOCKET_EMIT.RESPONSE}_${uuid}` });
export const socketEmitFailure = (uuid: string) => ({ type: `${SOCKET_EMIT.FAILURE}_${uuid}` });
export const verifyConnectionRequest = () => ({ type: VERIFY_CONNECTION.REQUEST });
export const verifyConnectionSuccess = () => ({ type: VERIFY_CONNECTION.SUCCESS });
export const verifyConnectionFailure = () => ({ type: VERIFY_CONNECTION.FAILURE });
