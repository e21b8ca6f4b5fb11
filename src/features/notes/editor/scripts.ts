import { EDITOR_ORIGIN, type Login, pageParameters } from './frame';
import type { Message } from './protocol';

/** A web view runs a script in whatever page it shows by then. On iOS a script must end in a plain value. */
const inEditorPage = (code: string) =>
  `if (location.origin === ${JSON.stringify(EDITOR_ORIGIN)}) { ${code} } true;`;

export const _getInjectableJsMessage = ({ data }: { data: Message }) =>
  inEditorPage(`document.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(data)} }));`);

export const _getWebviewParams = (login: Login) =>
  inEditorPage(
    Object.entries(pageParameters(login))
      .map(([name, value]) => `localStorage.setItem(${JSON.stringify(name)}, ${JSON.stringify(value)});`)
      .join(' '),
  );
