import { legacy_createStore, type UnknownAction } from '@reduxjs/toolkit';
import type { Socket } from 'socket.io-client';
import { StoreSingletons } from '@/runtime/store/handles';
import { disconnectSocket, verifyConnectionFailure, verifyConnectionSuccess } from './actions';
import { SocketConnectionChecker } from './checker';

const createSocket = () => {
  const listeners = new Map<string, () => void>();
  const transport = { name: 'polling' };
  const emit = vi.fn();
  const socket = {
    connected: true,
    emit,
    io: { engine: { transport } },
    hasListeners: (event: string) => listeners.has(event),
    on: (event: string, listener: () => void) => listeners.set(event, listener),
    off: (event: string) => listeners.delete(event),
  } as unknown as Socket;
  return { socket, transport, emit, hear: (event: string) => listeners.get(event)?.() };
};

let dispatched: UnknownAction[];
let checker: SocketConnectionChecker;

beforeEach(() => {
  vi.useFakeTimers();
  dispatched = [];
  const store = legacy_createStore((_state, action: UnknownAction) => {
    if (!action.type.startsWith('@@')) dispatched.push(action);
    return {};
  });
  StoreSingletons.store = store as unknown as typeof StoreSingletons.store;
  checker = new SocketConnectionChecker();
});
afterEach(() => {
  checker.stop();
  vi.useRealTimers();
});

test('a connection is pinged more often once it has been upgraded, and given up when a pong is late', () => {
  const { socket, transport, emit, hear } = createSocket();
  checker.start(socket);
  vi.advanceTimersByTime(59_999);
  expect(emit).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(emit).toHaveBeenCalledExactlyOnceWith('status/ping');

  transport.name = 'websocket';
  hear('status/pong');
  vi.advanceTimersByTime(20_000);
  expect(emit).toHaveBeenCalledTimes(2);
  vi.advanceTimersByTime(4999);
  expect(dispatched).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(dispatched).toEqual([disconnectSocket({ autoReconnect: true })]);
});

test('a connection that is lost before it is watched is made anew without waiting for the first ping', () => {
  checker.start(Object.assign(createSocket().socket, { connected: false }));
  vi.advanceTimersByTime(2000);
  expect(dispatched).toEqual([disconnectSocket({ autoReconnect: true })]);
});

test('a verification pings at once and tells how it went', () => {
  const { socket, hear } = createSocket();
  checker.start(socket);
  checker.verifyConnection();
  checker.verifyConnection();
  hear('status/pong');
  expect(dispatched).toEqual([verifyConnectionSuccess()]);

  checker.verifyConnection();
  vi.advanceTimersByTime(15_000);
  expect(dispatched.slice(1)).toEqual([disconnectSocket({ autoReconnect: true }), verifyConnectionFailure()]);
});

test('a verification that outlives its connection is answered by the next one', () => {
  checker.start(createSocket().socket);
  checker.verifyConnection();
  checker.stop();
  const { socket, emit, hear } = createSocket();
  checker.start(socket);
  expect(emit).toHaveBeenCalledExactlyOnceWith('status/ping');
  hear('status/pong');
  expect(dispatched).toEqual([verifyConnectionSuccess()]);
});

test('a loss that the client notices is not left to the next round', () => {
  const { socket, hear } = createSocket();
  checker.start(socket);
  socket.connected = false;
  hear('disconnect');
  vi.advanceTimersByTime(2000);
  expect(dispatched).toEqual([disconnectSocket({ autoReconnect: true })]);
});

test('once stopped it neither pings nor gives up', () => {
  const { socket, emit } = createSocket();
  checker.start(socket);
  checker.sendPing();
  checker.stop();
  vi.advanceTimersByTime(600_000);
  expect(emit).toHaveBeenCalledOnce();
  expect(dispatched).toEqual([]);
});
