import type { Node } from 'prosemirror-model';
import { login } from './app';
import { files, type Media } from './value';

/** The local addresses of files that are being uploaded, by the keys of their tiles. */
export const uploads = new Map<string, string>();

const KINDS: Record<string, string> = { 1: 'Image', 2: 'Video', 3: 'PDF' };

/** The service's own files are private. The token goes to nothing else: whoever writes a note chooses its addresses. */
const addressOf = ({ original }: Media) => {
  if (!URL.canParse(String(original))) return '';
  const url = new URL(String(original));
  if (url.origin === location.origin && url.pathname.startsWith('/media/')) {
    url.searchParams.set('auth_token', login.token);
    url.searchParams.set('USER_AGENT', login.userAgent);
  }
  return url.href;
};

export const drawTile = (figure: HTMLElement) => {
  const key = figure.dataset.key ?? '';
  const file = files.get(key);
  const kind = KINDS[String(file?.media_type)] ?? 'Image';
  const address = file ? addressOf(file) : uploads.get(key);
  const button = Object.assign(document.createElement('button'), { type: 'button', disabled: !file });
  button.ariaLabel = file ? `Open ${kind.toLowerCase()}` : 'Uploading';
  if (kind === 'Image' && address)
    button.append(Object.assign(new Image(), { src: address, alt: '', draggable: false }));
  else button.append(kind);
  // A redo may bring back the tile of an upload that has failed.
  figure.hidden = !file && !uploads.has(key);
  figure.replaceChildren(button);
};

export const tileView = (onOpen: (key: string) => void) => (node: Node) => {
  const dom = document.createElement('figure');
  dom.dataset.key = node.attrs.key;
  dom.addEventListener('click', () => onOpen(node.attrs.key));
  drawTile(dom);
  // Keys on its button are the button's own.
  return { dom, stopEvent: (event: Event) => event instanceof KeyboardEvent };
};
