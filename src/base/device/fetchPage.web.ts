import { IS_DEV, rootUrl } from '@/base/settings';
import { type Page, type PageRequest, readPage } from './readPage';

const send: Parameters<typeof readPage>[0] = (address, options) => fetch(address, options);

/** A browser has six connections to a host, and the chat needs its share however many pages hang. */
const lanes: Promise<unknown>[] = [Promise.resolve(), Promise.resolve()];

const inTurn = (read: () => Promise<Page>) => {
  const page = (lanes.shift() as Promise<unknown>).then(read);
  lanes.push(page.catch(() => {}));
  return page;
};

const readPrepared = async ({ address, timeout }: PageRequest): Promise<Page> => {
  const answer = await fetch(`${rootUrl}/prepared-page?address=${encodeURIComponent(address)}`, {
    signal: AbortSignal.timeout(timeout),
  });
  const { status, url, content_type: contentType, text } = (await answer.json()).result;
  return { status, url, contentType, text };
};

/** A browser can't read foreign pages. The local service has a few prepared ones; the real services have none. */
export const fetchPage = async (request: PageRequest): Promise<Page> => {
  const { origin, hostname } = new URL(request.address);
  if (origin === new URL(rootUrl).origin) return inTurn(() => readPage(send, request));
  // Lab values such as "3.5" read like hosts, and chats are full of them.
  if (IS_DEV && /\.[a-z]{2,}$/.test(hostname)) return inTurn(() => readPrepared(request));
  return { status: 404, url: request.address, contentType: '', text: '' };
};
