import { IS_DEV, rootUrl } from '@/base/settings';
import { type Page, type PageRequest, readPage } from './readPage';

const send: Parameters<typeof readPage>[0] = (address, options) => fetch(address, options);

const lastOfSite = new Map<string, Promise<unknown>>();

/** All go to the service, to which a browser has six connections: a site that hangs takes one, and holds up no other. */
const inTurn = (site: string, read: () => Promise<Page>) => {
  const page = Promise.resolve(lastOfSite.get(site)).then(read);
  lastOfSite.set(
    site,
    page.then(
      () => {},
      () => {},
    ),
  );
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
  if (origin === new URL(rootUrl).origin) return inTurn(hostname, () => readPage(send, request));
  if (IS_DEV) return inTurn(hostname, () => readPrepared(request));
  return { status: 404, url: request.address, contentType: '', text: '' };
};
