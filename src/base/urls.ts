import { configuration } from './environments';
import { API_VERSION, type ApiVersion, apiUrl, IS_DEV } from './settings';

export type UrlParams = Readonly<Record<string, unknown>>;

/** What the query of an address holds: texts as they stand there, `true` for a name without "=". */
export type ParsedUrlParams = Record<string, string | true | (string | true)[]>;

export const getAbsoluteUrlWithPath = (path: string, version: ApiVersion = API_VERSION.V2) =>
  `${apiUrl}/${version}${path}`;

const encodePair = (name: string, value: unknown) =>
  `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`;

/** The query text of one parameter; records are spread into bracketed names unless asked for as JSON. */
export const serialize = (name: string, value: unknown, stringifyObjValues = false): string => {
  if (Array.isArray(value)) {
    const entries = value.length > 0 ? value : [''];
    return entries.map((entry) => serialize(`${name}[]`, entry)).join('&');
  }
  if (typeof value !== 'object') return encodePair(name, value);
  if (stringifyObjValues) return encodePair(name, JSON.stringify(value));
  return Object.entries(value ?? {})
    .map(([field, entry]) => serialize(`${name}[${field}]`, entry))
    .join('&');
};

/** The query text of all parameters. Without any it is a lone "?", which the services expect. */
export const serializeUrlParams = (
  params: UrlParams = {},
  { prependQueryString = true, stringifyObjValues = false } = {},
): string => {
  const query = Object.entries(params)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => serialize(name, value, stringifyObjValues))
    .join('&');
  return prependQueryString ? `?${query}` : query;
};

const LIST_NAME = /\[(\d*)\]$/;

/** Reads the query of an address that may come from anywhere; values stay encoded. */
export const getAllUrlParams = (url: string): ParsedUrlParams => {
  // Without a prototype, so that no name in a link reaches beyond this record.
  const params: ParsedUrlParams = Object.create(null);
  const query = url.split('?')[1]?.split('#')[0];
  if (!query) return params;

  for (const piece of query.split('&')) {
    const [rawName = '', value = true as const] = piece.split('=');
    const listName = LIST_NAME.exec(rawName);
    const name = rawName.replace(LIST_NAME, '').toLowerCase();
    const held = params[name];

    if (!listName && (held === undefined || held === '')) {
      params[name] = value;
      continue;
    }
    const list = Array.isArray(held) ? held : [held ?? []].flat();
    const index = listName?.[1] ? Number(listName[1]) : list.length;
    // A list has no gaps: an index from outside could make it as long as memory allows.
    list[Math.min(index, list.length)] = value;
    params[name] = list;
  }
  return params;
};

/** Nothing for a text that is no whole address. */
export const parseUrl = (url: string) => (URL.canParse(url) ? new URL(url) : null);

const serviceOrigins = new Set(
  Object.entries(configuration)
    .filter(([name]) => name.endsWith('ROOT_URL'))
    .map(([, root]) => parseUrl(root)?.origin),
);

/** Only such addresses may see the login token: one of the services' own, and no one listening between. */
export const isServiceUrl = (url: string): boolean => {
  const parsed = parseUrl(url);
  if (!parsed || !serviceOrigins.has(parsed.origin)) return false;
  // A page without https counts as secure only where it comes from this very machine.
  const isOwnMachine = parsed.origin === globalThis.location?.origin && globalThis.isSecureContext === true;
  return parsed.protocol === 'https:' || isOwnMachine || IS_DEV;
};
