import type { UnknownAction } from '@reduxjs/toolkit';
import type { Socket } from 'socket.io-client';
import { CONNECT_SOCKET, type connectSocketSuccess, DISCONNECT_SOCKET, VERIFY_CONNECTION } from './actions';
import { ConnectionState } from './connectionState';

interface SocketState {
  /** Null until the first attempt. */
  connectionStatus: ConnectionState | null;
  socket: Socket | null;
  isVerifying: boolean;
}

declare module '@/runtime/store/state' {
  interface AppState {
    SOCKET?: SocketState;
  }
}

const INITIAL_SOCKET_STATE: SocketState = {
  connectionStatus: null,
  socket: null,
  isVerifying: false,
};

/** A plain function: a drafting reducer would freeze or wrap the live client that this slice holds. */
export const socketReducer = (state = INITIAL_SOCKET_STATE, action: UnknownAction): SocketState => {
  switch (action.type) {
    case VERIFY_CONNECTION.REQUEST:
      return { ...state, isVerifying: true };
    case VERIFY_CONNECTION.SUCCESS:
    case VERIFY_CONNECTION.FAILURE:
      return { ...state, isVerifying: false };
    case CONNECT_SOCKET.REQUEST:
      // One that was held while offline may be late; nothing would ever end its "connecting".
      if (state.connectionStatus === ConnectionState.CONNECTED) return state;
      return { ...state, connectionStatus: ConnectionState.CONNECTING };
    case CONNECT_SOCKET.SUCCESS: {
      const { socket } = (action as ReturnType<typeof connectSocketSuccess>).payload;
      return { ...state, connectionStatus: ConnectionState.CONNECTED, socket };
    }
    case CONNECT_SOCKET.FAILURE:
      return { ...state, connectionStatus: ConnectionState.DISCONNECTED };
    case DISCONNECT_SOCKET.SUCCESS:
      return { ...state, connectionStatus: ConnectionState.DISCONNECTED, socket: null };
    default:
      return state;
  }
};
