import { Refusal } from './refusal';

export type Json = null | boolean | number | string | Json[] | { [key: string]: Json };
export type JsonRecord = { [key: string]: Json };

interface Kinds {
  text: string;
  number: number;
  boolean: boolean;
  texts: string[];
  records: JsonRecord[];
  record: JsonRecord;
  any: Json;
}
type Kind = keyof Kinds;

/** Which fields a query or body holds; "?" marks those that may be left out. */
export type Shape = Record<string, Kind | `${Kind}?`>;
export type Fields<S extends Shape> = {
  [K in keyof S]: S[K] extends `${infer Base extends Kind}?` ? Kinds[Base] | undefined : Kinds[S[K] & Kind];
};

export const isRecord = (value: Json | undefined): value is JsonRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const asJson = (value: Json): Json => {
  if (typeof value !== 'string') return value;
  try {
    return JSON.parse(value);
  } catch {
    return value;
  }
};

/** Each kind reads a value as it comes in a query or a body, and gives undefined for one that does not fit. */
const READERS: { [K in Kind]: (value: Json) => Kinds[K] | undefined } = {
  text: (value) => (typeof value === 'string' ? value : typeof value === 'number' ? `${value}` : undefined),
  number: (value) => {
    const number = value === '' || typeof value === 'boolean' ? Number.NaN : Number(value);
    return Number.isFinite(number) ? number : undefined;
  },
  boolean: (value) => ({ true: true, false: false })[`${value}`],
  texts: (value) => {
    const list = asJson(value);
    return Array.isArray(list) &&
      list.every((entry) => typeof entry === 'string' || typeof entry === 'number')
      ? list.map(String)
      : undefined;
  },
  records: (value) => (Array.isArray(value) && value.every(isRecord) ? value : undefined),
  record: (value) => {
    const record = asJson(value);
    return isRecord(record) ? record : undefined;
  },
  any: (value) => value,
};

export function readFields<S extends Shape>(shape: S, given: JsonRecord, where: string): Fields<S> {
  const unknown = Object.keys(given).filter((name) => !Object.hasOwn(shape, name));
  if (unknown.length > 0)
    throw new Refusal(
      'Unknown field',
      `The ${where} has fields that this call does not know: ${unknown.join(', ')}.`,
    );
  const read = Object.entries(shape).map(([name, kind]) => {
    const value = given[name];
    const mayLack = kind.endsWith('?');
    if (value === undefined || (value === null && kind !== 'any')) {
      if (mayLack) return [name, undefined];
      throw new Refusal('Missing field', `The ${where} needs the field "${name}".`);
    }
    const result = READERS[kind.replace('?', '') as Kind](value);
    if (result === undefined)
      throw new Refusal(
        'Field not understood',
        `"${name}" in the ${where} must be of the kind "${kind.replace('?', '')}".`,
      );
    return [name, result];
  });
  return Object.fromEntries(read);
}

/** Reads `a=1&b[]=2&c[x]=3`; an empty list travels as `b[]=`. */
export function readQuery(search: string): JsonRecord {
  const query = new Map<string, Json>();
  for (const [name, value] of new URLSearchParams(search)) {
    const [, base = name, key] = /^([^[\]]+)\[([^[\]]*)\]$/.exec(name) ?? [];
    const before = query.get(base);
    if (key === undefined) query.set(base, value);
    else if (key === '')
      query.set(base, [...(Array.isArray(before) ? before : []), ...(value ? [value] : [])]);
    else query.set(base, { ...(isRecord(before) ? before : {}), [key]: value });
  }
  return Object.fromEntries(query);
}
