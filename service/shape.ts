import { malformed } from './refusal';

export type Json = null | boolean | number | string | Json[] | { [key: string]: Json };
export type JsonRecord = { [key: string]: Json };

interface Kinds {
  text: string;
  number: number;
  /** A whole number from 0 on. */
  count: number;
  boolean: boolean;
  /** Given on in UTC, so that two times can be compared as texts. */
  time: string;
  texts: string[];
  numbers: number[];
  records: JsonRecord[];
  record: JsonRecord;
  any: Json;
}
type Kind = keyof Kinds;

/** Which fields a query, a body or a record in it holds; "?" marks those that may be left out. */
export type Shape = { [name: string]: Kind | `${Kind}?` | Shape };
export type Fields<S extends Shape> = {
  [K in keyof S]: S[K] extends Shape
    ? Fields<S[K]>
    : S[K] extends `${infer Base extends Kind}?`
      ? Kinds[Base] | undefined
      : Kinds[S[K] & Kind];
};

export const isRecord = (value: Json | undefined): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const recordOf = (value: Json | undefined): JsonRecord => (isRecord(value) ? value : {});

const DEEPEST = 40;

/** Whether it can be kept and shown again: nested without end, or with a "toString" of its own, it would break its readers. */
const isPlain = (value: Json, depth = 0): boolean =>
  typeof value !== 'object' ||
  value === null ||
  (depth < DEEPEST &&
    Object.entries(value).every(([name, inner]) => !(name in Object.prototype) && isPlain(inner, depth + 1)));

const READERS: { [K in Kind]: (value: Json) => Kinds[K] | undefined } = {
  text: (value) => (typeof value === 'string' ? value : undefined),
  number: (value) => (Number.isFinite(value) ? Number(value) : undefined),
  count: (value) => (Number.isSafeInteger(value) && Number(value) >= 0 ? Number(value) : undefined),
  boolean: (value) => (typeof value === 'boolean' ? value : undefined),
  time: (value) =>
    typeof value === 'string' && /^\d{4}-\d\d-\d\d/.test(value) && !Number.isNaN(Date.parse(value))
      ? new Date(value).toISOString()
      : undefined,
  texts: (value) =>
    Array.isArray(value) && value.every((entry) => typeof entry === 'string') ? value : undefined,
  numbers: (value) =>
    Array.isArray(value) && value.every((entry) => typeof entry === 'number') ? value : undefined,
  records: (value) => (Array.isArray(value) && value.every(isRecord) ? value : undefined),
  record: (value) => (isRecord(value) ? value : undefined),
  any: (value) => value,
};

const WRITTEN_AS_JSON = ['number', 'count', 'boolean', 'record'];

/** An address holds only texts and lists of texts. */
const fromAddress = (kind: string, value: Json): Json => {
  if (typeof value !== 'string' || !WRITTEN_AS_JSON.includes(kind)) return value;
  try {
    return JSON.parse(value);
  } catch {
    return value;
  }
};

function readField(name: string, kind: Shape[string], value: Json | undefined, where: string) {
  if (value === undefined || (value === null && kind !== 'any')) {
    if (typeof kind === 'string' && kind.endsWith('?')) return undefined;
    throw malformed('Missing field', `The ${where} needs the field "${name}".`);
  }
  if (typeof kind === 'object' && isRecord(value)) return readFields(kind, value, `field "${name}"`);
  const wanted = (typeof kind === 'string' ? kind.replace('?', '') : 'record') as Kind;
  const result = READERS[wanted](where === 'address' ? fromAddress(wanted, value) : value);
  if (result === undefined || !isPlain(result))
    throw malformed('Field not understood', `"${name}" in the ${where} must be of the kind "${wanted}".`);
  return result;
}

export function readFields<S extends Shape>(shape: S, given: JsonRecord, where: string): Fields<S> {
  const unknown = Object.keys(given).filter((name) => !Object.hasOwn(shape, name));
  if (unknown.length > 0)
    throw malformed(
      'Unknown field',
      `The ${where} has fields that this call does not know: ${unknown.join(', ')}.`,
    );
  const read = Object.entries(shape).map(([name, kind]) => [name, readField(name, kind, given[name], where)]);
  return Object.fromEntries(read);
}

/** Of a record that may hold more. Without the fields that were left out, so that they keep their values. */
export function pick<const S extends Shape>(shape: S, dict: JsonRecord): Fields<S> {
  const given = Object.fromEntries(Object.entries(dict).filter(([name]) => Object.hasOwn(shape, name)));
  const read = Object.entries(readFields(shape, given, 'record'));
  return Object.fromEntries(read.filter(([, value]) => value !== undefined)) as Fields<S>;
}

export function oneOf<const T extends string>(allowed: T[], value: Json | undefined, what: string): T {
  const known = allowed.find((one) => one === value);
  if (known !== undefined) return known;
  throw malformed('Field not understood', `${JSON.stringify(value)} is no ${what}.`);
}

/** A field that the last record has already begins the next one. */
function withField(list: Json | undefined, field: string, value: string): JsonRecord[] {
  const records = Array.isArray(list) ? list.filter(isRecord) : [];
  const last = records.at(-1);
  if (!last || Object.hasOwn(last, field)) return [...records, { [field]: value }];
  return [...records.slice(0, -1), { ...last, [field]: value }];
}

/** Reads `a=1&b[]=2&c[x]=3&d[][x]=4`; an empty list travels as `b[]=`. */
export function readQuery(search: string): JsonRecord {
  const query = new Map<string, Json>();
  for (const [name, value] of new URLSearchParams(search)) {
    const [, base = name, inList, key] = /^([^[\]]+)(\[\])?\[([^[\]]*)\]$/.exec(name) ?? [];
    const before = query.get(base);
    if (key === undefined) query.set(base, value);
    else if (inList) query.set(base, withField(before, key, value));
    else if (key === '')
      query.set(base, [...(Array.isArray(before) ? before : []), ...(value ? [value] : [])]);
    else query.set(base, { ...(isRecord(before) ? before : {}), [key]: value });
  }
  return Object.fromEntries(query);
}
