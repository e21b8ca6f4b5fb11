import { type Envelope, readErrors, type ServiceError } from './apiErrors';
import { askTime } from './clock';
import { untilSureToStay } from './device/leaving';
import { addPublicHeaders, getRequestHeaders, type Headers } from './headers';
import { toCamelKeys, toSnakeKeys } from './keyCase';
import { API_VERSION, type ApiVersion } from './settings';
import { getAbsoluteUrlWithPath, isServiceUrl, serializeUrlParams, type UrlParams } from './urls';
import { type Answered, beginWish } from './wishes';

export type { ServiceError };

/** Null when the answer was none that can be read. */
export type Reply<Result> = Envelope<Result> | null;

/** The answer with its result made into the records of the app. */
export const readReply = <Sent, Result>(reply: Reply<Sent>, build: (sent: Sent) => Result) => ({
  result: reply?.result ? build(reply.result) : undefined,
  errors: reply?.errors,
});

interface RequestOptions {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  headers?: Headers;
  body?: string;
  signal?: AbortSignal;
  /** What the user asked for, where asking again after a lost answer must not get it twice. */
  wish?: string;
  /** An answer without errors is a success even when it holds nothing. */
  mayBeEmpty?: boolean;
}

const MAX_REDIRECTS = 5;

/** A redirect takes the headers along, and with them the token: only those within the origin are followed. */
const fetchWithinOrigin = async (url: string, options: RequestOptions, redirects = 0): Promise<Response> => {
  const { origin } = new URL(url);
  // A browser never tells where a redirect leads, but it can hold a page to its own origin.
  // Past its cache, too: there, a second try would wait behind a first one that hangs.
  if (origin === globalThis.location?.origin)
    return fetch(url, { ...options, mode: 'same-origin', cache: 'no-store' });
  const response = await fetch(url, { ...options, redirect: 'manual' });
  const location = response?.status >= 300 && response.status < 400 && response.headers.get('location');
  if (!location) return response;
  const next = new URL(location, url);
  if (next.origin !== origin || redirects >= MAX_REDIRECTS) throw new Error('A redirect was not followed');
  const keepsMethod = response.status >= 307;
  return fetchWithinOrigin(
    next.href,
    keepsMethod ? options : { method: 'GET', headers: options.headers },
    redirects + 1,
  );
};

/** In ms. By then its caller has given up on a change, and has counted that as a time-out. */
const CHANGE_LIMIT = 33_000;

/** In characters per ms. What takes longer to send, such as a photo, gets that time as well. */
const SLOW_LINE = 8;

let caller: AbortSignal | undefined;

/**
 * What `call` sets out to read is given up with the signal. Browsers and phones keep few connections to a host: on a
 * bad line, answers that nobody waits for any more would hold up all others. What it sets out to change goes on after
 * its sender has left, though not without end.
 */
export const readFor = <Reply>(signal: AbortSignal, call: () => Reply): Reply => {
  caller = signal;
  try {
    return call();
  } finally {
    caller = undefined;
  }
};

/** To another origin a page may send only the headers it allows. */
const takesKey = (url: string) =>
  isServiceUrl(url) && (!globalThis.location || new URL(url).origin === globalThis.location.origin);

/**
 * What others have written as an identifier may stand in an address, and would lead the call away from it, login and
 * all: "../?create_if_none=true".
 */
const LEADS_AWAY = /[?#\\\s]|\/(?:\.|%2e){1,2}(?:\/|$)/i;

const isRecord = (result: unknown) => typeof result === 'object' && result !== null;

/**
 * What an answer proves of a wish; nothing when it comes from something between the app and the service, or from a
 * service that met a fault of its own halfway.
 */
const readOutcome = (
  { status }: Response,
  answer: Reply<unknown>,
  mayBeEmpty?: boolean,
): Answered | undefined => {
  if (status >= 500) return undefined;
  if (answer?.errors?.length) return 'refused';
  const result = answer?.result;
  return (mayBeEmpty ? result !== undefined : isRecord(result)) ? 'carriedOut' : undefined;
};

/** One attempt: patience and repetition are the caller's business. */
export const _request = async <Result>(
  url: string,
  params: UrlParams | null | undefined,
  { method, headers, body, wish, mayBeEmpty }: RequestOptions,
  convertCase = false,
  mobileVerification = false,
): Promise<Reply<Result>> => {
  // Before anything is awaited.
  const limit = method === 'GET' ? undefined : new AbortController();
  const signal = limit?.signal ?? caller;
  const query = convertCase ? toSnakeKeys<UrlParams>(params ?? {}) : (params ?? {});
  const isPrivate = isServiceUrl(url);
  if (isPrivate && LEADS_AWAY.test(url))
    throw new Error('The address holds something else than an identifier');
  const standardHeaders = isPrivate
    ? await getRequestHeaders({}, mobileVerification)
    : await addPublicHeaders();
  const ask = isPrivate ? fetchWithinOrigin : fetch;
  const { key, end } = beginWish(wish);
  const isKeyed = (method === 'POST' || wish) && takesKey(url);
  const timer = limit && setTimeout(() => limit.abort(), CHANGE_LIMIT + (body?.length ?? 0) / SLOW_LINE);
  const hearTime = askTime();
  try {
    const response = await ask(url + serializeUrlParams(query, { stringifyObjValues: method === 'GET' }), {
      method,
      headers: { ...standardHeaders, ...(isKeyed && { 'Idempotency-Key': key }), ...headers },
      body,
      signal,
    });
    if (!response) throw new Error('responseRaw empty');
    if (isPrivate) hearTime(response.headers.get('Date'));
    const answer = await response.json().catch(() => null);
    // Errors come in the same envelope as results. Those of a service that met a fault of its own halfway refuse nothing.
    if (response.status >= 500 && answer?.errors)
      answer.errors = readErrors(answer.errors).map((error) => ({ ...error, isUnsure: true }));
    const outcome = readOutcome(response, answer, mayBeEmpty);
    if (outcome) end(outcome);
    if (!convertCase) return answer;
    // Within the result null counts as missing; as the result it is an answer.
    const converted = toCamelKeys<Reply<Result>>(answer);
    return answer?.result === null ? { ...converted, result: null } : converted;
  } catch (error) {
    await untilSureToStay();
    throw error;
  } finally {
    clearTimeout(timer);
  }
};

const send = <Result>(
  method: 'POST' | 'PUT',
  url: string,
  body: unknown,
  convertCase?: boolean,
  mobileVerification?: boolean,
  once?: Pick<RequestOptions, 'wish' | 'mayBeEmpty'>,
) =>
  _request<Result>(
    url,
    {},
    { method, headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body), ...once },
    convertCase,
    mobileVerification,
  );

export const get = <Result = unknown>(url: string, params?: UrlParams | null, convertCase = false) =>
  _request<Result>(url, params, { method: 'GET' }, convertCase);

export const post = <Result = unknown>(
  url: string,
  body: unknown,
  convertCase = false,
  mobileVerification = false,
) => send<Result>('POST', url, body, convertCase, mobileVerification);

/** Names what a user asks for: `wish` says what tells it from other things that the same address gives. */
export const nameWish = (url: string, wish: unknown) => `${url} ${JSON.stringify(wish)}`;

interface OnceOptions extends Pick<RequestOptions, 'wish' | 'mayBeEmpty'> {
  convertCase?: boolean;
}

/** For what is paid for or made anew. Without a `wish`, all that is sent tells one from another. */
export const postOnce = <Result = unknown>(
  url: string,
  body: unknown,
  { convertCase = false, wish = nameWish(url, body), mayBeEmpty }: OnceOptions = {},
) => send<Result>('POST', url, body, convertCase, false, { wish, mayBeEmpty });

export const put = <Result = unknown>(
  url: string,
  body: unknown,
  convertCase = false,
  mobileVerification = false,
) => send<Result>('PUT', url, body, convertCase, mobileVerification);

export const deleteRequest = <Result = unknown>(
  url: string,
  params?: UrlParams | null,
  convertCase = false,
) => _request<Result>(url, params, { method: 'DELETE' }, convertCase);

export const getRelative = <Result = unknown>(
  path: string,
  params?: UrlParams | null,
  version: ApiVersion = API_VERSION.V2,
) => get<Result>(getAbsoluteUrlWithPath(path, version), params);

export const postRelative = <Result = unknown>(
  path: string,
  body: unknown,
  version: ApiVersion = API_VERSION.V2,
  convertCase = false,
) => post<Result>(getAbsoluteUrlWithPath(path, version), body, convertCase);

export const putRelative = <Result = unknown>(path: string, body: unknown) =>
  put<Result>(getAbsoluteUrlWithPath(path), body);
