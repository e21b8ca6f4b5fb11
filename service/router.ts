import type { IncomingHttpHeaders } from 'node:http';
import type { User } from './areas/users';
import type { Listeners } from './happenings';
import { malformed, Refusal, TOKEN_ENDED } from './refusal';
import type { WrittenCase } from './seed/writtenCase';
import type { Service } from './service';
import { type Fields, type JsonRecord, readFields, readQuery, type Shape } from './shape';
import type { State } from './state';

/** Where the calls of the case service begin. */
export const V2 = '/apps/cases/api/v2';
export const V3 = '/apps/cases/api/v3';

/** Which fields of a record are wanted. */
export const FIELDS = { include_fields: 'texts?', expand_fields: 'texts?' } as const;

/** Which part of a list is wanted. */
export const PAGE = { limit: 'count?', offset: 'count?' } as const;
export const pageOf = <T>(list: T[], { limit = 20, offset = 0 }: Fields<typeof PAGE>): T[] =>
  list.slice(offset, offset + limit);

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

type ParamNames<Path extends string> = Path extends `${string}{${infer Name}}${infer Rest}`
  ? Name | ParamNames<Rest>
  : never;

export interface Call<Path extends string = string, Query extends Shape = Shape, Body extends Shape = Shape> {
  service: Service;
  state: State;
  params: Record<ParamNames<Path>, string>;
  query: Fields<Query>;
  body: Fields<Body>;
  headers: IncomingHttpHeaders;
  /** Whoever sent a valid token, also on calls that need none. */
  caller: User | null;
  /** The signed-in user; on an open call without a token it refuses. */
  me: User;
}

// A success without a result counts as a failure in the app, so none can be left out by mistake.
export type Answer = object | string | number | boolean;

interface Options<Query extends Shape, Body extends Shape> {
  query?: Query;
  body?: Body;
  /** Also for callers who are not signed in. */
  open?: true;
}

export interface Route {
  method: Method;
  path: string;
  open: boolean;
  query: Shape;
  body: Shape;
  handler: (call: Call) => Answer | Promise<Answer>;
}

export interface Area {
  routes: Route[];
  /** Fills the area's part of a fresh state. */
  seed?: (state: State) => void;
  /** Makes the area's records of a case that was written out, once all areas are seeded. */
  plant?: (state: State, written: WrittenCase, caseUuid: string) => void;
  /** What clients may emit on their socket, by the name of the event. */
  events?: Record<string, SocketEvent>;
  /** What the area does when something has happened in another one. */
  on?: Listeners;
  /** Its own ways of steering the service, by method and path: "POST /control/impact". */
  commands?: Record<string, Command>;
}

/** What it gives is acknowledged and sent back under the event's own name; so is a refusal that it throws. */
export type SocketEvent = (call: {
  service: Service;
  state: State;
  me: User;
  data: JsonRecord;
}) => Answer | undefined;

export type Command = (service: Service, input: JsonRecord) => unknown;

const maker =
  (method: Method) =>
  <
    const Path extends string,
    const Query extends Shape = Record<never, never>,
    const Body extends Shape = Record<never, never>,
  >(
    path: Path,
    { query, body, open }: Options<Query, Body>,
    handler: (call: Call<Path, Query, Body>) => Answer | Promise<Answer>,
  ): Route => ({
    method,
    path,
    open: open ?? false,
    query: query ?? {},
    body: body ?? {},
    handler: handler as unknown as Route['handler'],
  });

export const get = maker('GET');
export const post = maker('POST');
export const put = maker('PUT');
export const del = maker('DELETE');

/** An answer whose keys stand beside "errors" instead of under "result". */
export class TopLevel {
  constructor(readonly fields: object) {}
}

/** The answer of a search that found nothing, where the app expects null. */
export class Nothing {
  toJSON() {
    return null;
  }
}

/** An answer that is no envelope: a page or a file. */
export class RawAnswer {
  constructor(
    readonly content: string | Buffer,
    readonly type: string,
    /** No copy of it may stay in a browser's cache. */
    readonly isPrivate = false,
  ) {}
}

/** Sends the caller on to a stored link. */
export class Redirect {
  constructor(readonly link: string) {}
}

// A path parameter's name says which form its value must have; other names take one whole segment.
const PARAM_FORMS: Record<string, string> = {
  id: '-?\\d+',
  uuid: '[0-9a-fA-F]{8}-?(?:[0-9a-fA-F]{4}-?){3}[0-9a-fA-F]{12}',
  isrl: '[\\w-]{4,}(?:=|%3D)*',
  hash: '\\w+',
  short: 's[0-9a-f]{7}',
};

const toPattern = (path: string, isStrict: boolean) =>
  new RegExp(
    `^${path
      .replace(/[.?*+()|^$\\]/g, '\\$&')
      .replace(/\{(\w+)\}/g, (_, name) => `(?<${name}>${(isStrict && PARAM_FORMS[name]) || '[^/]+'})`)}$`,
  );

export function createRouter(routes: Route[]) {
  const table = routes
    .map((route) => ({ route, strict: toPattern(route.path, true), loose: toPattern(route.path, false) }))
    // "/users/contacts/" comes before "/users/{id}".
    .sort((a, b) => a.route.path.split('{').length - b.route.path.split('{').length);

  const find = (method: string, path: string, form: 'strict' | 'loose') =>
    table.find((entry) => entry.route.method === method && entry[form].test(path));

  const explainMiss = (method: string, path: string): Refusal => {
    const otherEnd = path.endsWith('/') ? path.slice(0, -1) : `${path}/`;
    if (find(method, otherEnd, 'strict'))
      return malformed('Unknown address', `${method} ${path} is served as ${otherEnd}.`);
    if (find(method, path, 'loose')?.route.path.match(/\/\w/))
      return malformed(
        'Malformed identifier',
        `The address ${path} holds an identifier that cannot be read.`,
      );
    return malformed('Unknown address', `The local service has no ${method} ${path}.`);
  };

  return {
    /** The route and its parameters; nothing for an unknown address. */
    match(method: string, path: string) {
      const entry = find(method, path, 'strict');
      if (!entry) return null;
      const groups = entry.strict.exec(path)?.groups ?? {};
      const params = Object.fromEntries(
        Object.entries(groups).map(([name, value]) => [name, decodeURIComponent(value)]),
      );
      return { route: entry.route, params };
    },
    explainMiss,
  };
}

interface Incoming {
  service: Service;
  headers: IncomingHttpHeaders;
  search: string;
  body: JsonRecord;
}

export async function runRoute(
  route: Route,
  params: Record<string, string>,
  { service, headers, search, body }: Incoming,
): Promise<Answer> {
  const token = headers['auth-token'];
  const caller = service.userForToken(token);
  if (!route.open && !caller) {
    if (token) throw new Refusal('Your session has ended', 'Please log in again.', TOKEN_ENDED);
    throw new Refusal('Please log in', 'This is open to members only.');
  }
  return await route.handler({
    service,
    state: service.state,
    params,
    headers,
    caller,
    query: readFields(route.query, readQuery(search), 'address'),
    body: readFields(route.body, body, 'request'),
    get me() {
      if (!caller) throw new Refusal('Please log in', 'This is open to members only.');
      return caller;
    },
  });
}
