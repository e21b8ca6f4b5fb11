import {
  type Handlers,
  type MessageName,
  type Payload,
  receive,
} from '../../../src/features/notes/editor/protocol';

export { WEBVIEW_MESSAGE_NAMES as NAMES } from '../../../src/features/notes/editor/protocol';

/** Held in memory only. */
export const login = { token: '', userAgent: '' };

/** The origin of the page around this one, once that has spoken. */
let appOrigin: string | undefined;

const webViewBridge = () =>
  (window as { ReactNativeWebView?: { postMessage(text: string): void } }).ReactNativeWebView;

export const tell = (name: MessageName, payload?: Payload) => {
  const text = JSON.stringify({ name, payload });
  if (appOrigin) window.parent.postMessage(text, appOrigin);
  else webViewBridge()?.postMessage(text);
};

/** In a frame the app is the parent, which sends the parameters; in a web view it has stored them. */
export const listen = (handlers: Handlers) => {
  if (window.parent === window) {
    login.userAgent = localStorage.getItem('userAgent') ?? '';
    // The token comes again in a message, and need not lie on the disk.
    if (webViewBridge()) localStorage.removeItem('AUTH_TOKEN');
    document.addEventListener('message', (event) => receive((event as MessageEvent).data, handlers));
    return;
  }
  window.addEventListener('message', ({ source, origin, data }) => {
    if (source !== window.parent) return;
    appOrigin = origin;
    login.userAgent = data?.parameters?.userAgent ?? login.userAgent;
    receive(data, handlers);
  });
};
