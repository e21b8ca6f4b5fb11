import type { Headers } from '@/base/headers';

export interface PageRequest {
  address: string;
  headers?: Headers;
  /** The headers hold the login: they go to this very address, and follow no redirect. */
  isPrivate?: boolean;
  /** In ms, for the answer; its body gets as long again. */
  timeout: number;
}

export interface Page {
  status: number;
  /** After all redirects. */
  url: string;
  contentType: string;
  /** Cut off where it is very long; empty for a picture. */
  text: string;
}

type Send = (
  address: string,
  options: { headers?: Headers; redirect: 'follow' | 'manual'; credentials: 'omit'; signal: AbortSignal },
) => Promise<Pick<Response, 'status' | 'url' | 'headers' | 'body' | 'type'>>;

const MAX_TEXT_LENGTH = 2_000_000;

const readText = async (body: Response['body']) => {
  const reader = body?.getReader();
  const decoder = new TextDecoder();
  let text = '';
  while (reader && text.length < MAX_TEXT_LENGTH) {
    const { done, value } = await reader.read();
    if (done) break;
    text += decoder.decode(value, { stream: true });
  }
  return text;
};

/** Reads a page that anybody may have named: one that hangs or never ends is given up. */
export const readPage = async (
  send: Send,
  { address, headers, isPrivate, timeout }: PageRequest,
): Promise<Page> => {
  const controller = new AbortController();
  const common = { signal: controller.signal, credentials: 'omit' } as const;

  const askPrivately = async () => {
    const answer = await send(address, { ...common, headers, redirect: 'manual' });
    const isRedirect = answer.type === 'opaqueredirect' || (answer.status >= 300 && answer.status < 400);
    return isRedirect ? send(address, { ...common, redirect: 'follow' }) : answer;
  };

  let timer = setTimeout(() => controller.abort(), timeout);
  try {
    const answer = await (isPrivate
      ? askPrivately()
      : send(address, { ...common, headers, redirect: 'follow' }));
    clearTimeout(timer);
    timer = setTimeout(() => controller.abort(), timeout);
    const contentType = answer.headers.get('content-type') ?? '';
    const isWanted = answer.status < 400 && !/^(image|video|audio)\//.test(contentType);
    return {
      status: answer.status,
      url: answer.url || address,
      contentType,
      text: isWanted ? await readText(answer.body) : '',
    };
  } finally {
    clearTimeout(timer);
    // Drops whatever was left unread.
    controller.abort();
  }
};
