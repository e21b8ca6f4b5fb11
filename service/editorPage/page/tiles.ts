import type { Node } from 'prosemirror-model';
import { login } from './app';
import { files } from './value';

/** The local addresses of files that are being uploaded, by the keys of their tiles. */
export const uploads = new Map<string, string>();

const KINDS: Record<string, string> = { 1: 'Image', 2: 'Video', 3: 'PDF' };

/** Of the service's own files, by their addresses. They go with the page. */
const copies = new Map<string, Promise<string>>();

const fetchCopy = async (address: string) => {
  const answer = await fetch(address, { headers: { 'Auth-Token': login.token }, redirect: 'error' });
  return URL.createObjectURL(await answer.blob());
};

/**
 * The service's own files are private. Whoever copied an address that holds the token would give it away, so a copy of
 * the file is shown. The token goes to nothing else: whoever writes a note chooses its addresses.
 */
const show = async (image: HTMLImageElement, address: string) => {
  const { origin, pathname } = new URL(address);
  if (origin !== location.origin || !pathname.startsWith('/media/')) {
    image.src = address;
    return;
  }
  const copy = copies.get(address) ?? fetchCopy(address);
  copies.set(address, copy);
  try {
    image.src = await copy;
  } catch {
    // It is asked for again when its tile is drawn again.
    copies.delete(address);
  }
};

export const drawTile = (figure: HTMLElement) => {
  const key = figure.dataset.key ?? '';
  const file = files.get(key);
  const kind = KINDS[String(file?.media_type)] ?? 'Image';
  const address = file ? String(file.original) : uploads.get(key);
  const button = Object.assign(document.createElement('button'), { type: 'button', disabled: !file });
  button.ariaLabel = file ? `Open ${kind.toLowerCase()}` : 'Uploading';
  if (kind === 'Image' && address && URL.canParse(address)) {
    const image = Object.assign(new Image(), { alt: '', draggable: false });
    show(image, address);
    button.append(image);
  } else button.append(kind);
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
