import type { Socket } from 'socket.io-client';
import { storeDispatch } from '@/runtime/store/handles';
import { disconnectSocket, verifyConnectionFailure, verifyConnectionSuccess } from './actions';
import { EVENT_NAMES } from './client';
import { socketTiming } from './timing';

enum Transport {
  POLLING = 0,
  WEBSOCKET = 1,
}

type Timer = ReturnType<typeof setTimeout>;

/** Pings the service, and has the connection made anew when the answer is late. */
export class SocketConnectionChecker {
  private timeoutHandle: Timer | undefined;
  private intervalHandle: Timer | undefined;
  private pingTime = performance.now();
  private socketHandle: Socket | undefined;
  private currentTransport: Transport | undefined;
  private verifyingConnection = false;

  start = (socket: Socket) => {
    this.socketHandle = socket;
    this.clearTimeout();
    if (!socket.hasListeners(EVENT_NAMES.PONG)) socket.on(EVENT_NAMES.PONG, this.onPongReceived);
    // Nobody has to wait for the next round when the client itself has noticed the loss.
    socket.on(EVENT_NAMES.DISCONNECT, this.sendPing);
    this.pingOver(this.isWebsocket(socket) ? Transport.WEBSOCKET : Transport.POLLING);
    // A verification may be left from the connection before, and emits wait for its answer. And a connection
    // that was cut right after it was made has told of that before anybody listened.
    if (this.verifyingConnection || !socket.connected) this.sendPing();
  };

  isWebsocket = (socket: Socket) => {
    try {
      return socket.io.engine.transport.name === 'websocket';
    } catch {
      return false;
    }
  };

  stop = () => {
    clearInterval(this.intervalHandle);
    this.clearTimeout();
    this.socketHandle?.off(EVENT_NAMES.PONG);
    this.socketHandle?.off(EVENT_NAMES.DISCONNECT, this.sendPing);
  };

  verifyConnection = () => {
    if (!this.socketHandle) {
      storeDispatch(disconnectSocket({ autoReconnect: true }));
      return;
    }
    this.verifyingConnection = true;
    this.sendPing();
  };

  onPongReceived = () => {
    if (performance.now() - this.pingTime < this.timing.limit) this.clearTimeout();
    const transport =
      this.socketHandle && this.isWebsocket(this.socketHandle) ? Transport.WEBSOCKET : Transport.POLLING;
    if (transport !== this.currentTransport) this.pingOver(transport);
    this.endVerification(verifyConnectionSuccess);
  };

  sendPing = () => {
    this.clearTimeout();
    // A client that knows of the loss gets no answer; it only gives the network a moment to come back.
    const limit = this.socketHandle?.connected ? this.timing.limit : socketTiming.lossPause;
    this.timeoutHandle = setTimeout(this.onTimeout, limit);
    this.pingTime = performance.now();
    this.socketHandle?.emit(EVENT_NAMES.PING);
  };

  onTimeout = () => {
    this.socketHandle?.off(EVENT_NAMES.PONG, this.onPongReceived);
    storeDispatch(disconnectSocket({ autoReconnect: true }));
    this.endVerification(verifyConnectionFailure);
  };

  clearTimeout = () => clearTimeout(this.timeoutHandle);

  private get timing() {
    return socketTiming.ping[this.currentTransport === Transport.WEBSOCKET ? 'WEBSOCKET' : 'POLLING'];
  }

  private pingOver(transport: Transport) {
    this.currentTransport = transport;
    clearInterval(this.intervalHandle);
    this.intervalHandle = setInterval(this.sendPing, this.timing.interval);
  }

  private endVerification(outcome: typeof verifyConnectionSuccess | typeof verifyConnectionFailure) {
    if (!this.verifyingConnection) return;
    this.verifyingConnection = false;
    storeDispatch(outcome());
  }
}

let instance: SocketConnectionChecker | undefined;

export const getSocketCheckerInstance = () => {
  instance ??= new SocketConnectionChecker();
  return instance;
};
