import { SOCKET_RECEIVER_SETUP_WAIT_TIME } from '@/base/settings';

/** In milliseconds. One record that is read at every use, so that tests can live faster. */
export const socketTiming = {
  /** Limit of one attempt to connect; it doubles with each that takes longer, up to the longest. */
  connectLimit: { first: 5000, longest: 20000 },
  /** From a connect until the listeners are attached, and rooms are joined again. */
  receiverSetup: SOCKET_RECEIVER_SETUP_WAIT_TIME,
  /** From a loss that the client notices until it connects again. */
  lossPause: 2000,
  /** From a failed attempt to the next; it doubles each time, up to the longest. */
  retryPause: { first: 1000, longest: 30000 },
  /** After this time without a connection, a room that somebody looks at asks for one again. */
  roomPatience: 20000,
  /** From one look for what is new to the next, in an open chat without a connection. */
  fetchPause: 5000,
  ping: {
    WEBSOCKET: { interval: 20000, limit: 5000 },
    POLLING: { interval: 60000, limit: 15000 },
  },
};
