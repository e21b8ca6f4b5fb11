import {
  type Handlers,
  type MessageName,
  type Payload,
  receive,
} from '../../../src/features/notes/editor/protocol';

export { WEBVIEW_MESSAGE_NAMES as NAMES } from '../../../src/features/notes/editor/protocol';

/** Held in memory only. */
export const login = { token: '' };

const bridge = () =>
  (window as { ReactNativeWebView?: { postMessage(text: string): void } }).ReactNativeWebView;

export const tell = (name: MessageName, payload?: Payload) =>
  bridge()?.postMessage(JSON.stringify({ name, payload }));

/** The app has stored the page's parameters before it loads, in a web view as well as in a frame. */
export const listen = (handlers: Handlers) => {
  // The token comes again in a message, and need not lie on the disk.
  if (bridge()) localStorage.removeItem('AUTH_TOKEN');
  document.addEventListener('message', (event) => receive((event as MessageEvent).data, handlers));
};
