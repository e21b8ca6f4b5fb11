import { fromUrlBase64, toUrlBase64 } from '@/schema/base64';
import { cvn } from '@/schema/generated/base';

/** Names one object of the services. Never changed after it is made: its text is remembered by the object. */
export type ISRL = cvn.base.ISRL;
export const ISRL = cvn.base.ISRL;

export interface IsrlFields {
  version?: number | null;
  serviceId?: number | null;
  classId?: number | null;
  objectId?: number | null;
  objectUuid?: string | null;
  objectStrId?: string | null;
}

type Nothing = null | undefined | '' | 0 | false;

/** Identifiers as they come: made here, restored from the stored state, or as text. */
export type AnyIsrl = ISRL | IsrlFields | string | Nothing;

type FieldName = keyof IsrlFields;

// In the order of the wire; the key of a field says its number and whether a number or a text follows.
const FIELDS: [name: FieldName, key: number][] = [
  ['version', 0x08],
  ['serviceId', 0x10],
  ['classId', 0x18],
  ['objectId', 0x20],
  ['objectUuid', 0x2a],
  ['objectStrId', 0x32],
];

const pushVarint = (bytes: number[], value: number) => {
  let rest = value >>> 0;
  while (rest > 127) {
    bytes.push((rest & 127) | 128);
    rest >>>= 7;
  }
  bytes.push(rest);
};

const pushInt32 = (bytes: number[], value: number) => {
  if (value >= 0) return pushVarint(bytes, value);
  // Negative numbers go out as if they had 64 bits.
  for (let shift = 0; shift < 28; shift += 7) bytes.push(((value >> shift) & 127) | 128);
  bytes.push(((value >> 28) & 127) | 128, 255, 255, 255, 255, 1);
};

const utf8Encoder = new TextEncoder();

const pushText = (bytes: number[], text: string) => {
  const utf8 = utf8Encoder.encode(text);
  pushVarint(bytes, utf8.length);
  bytes.push(...utf8);
};

/**
 * Does for identifiers what the general encoder does for all messages, several times faster: their texts are
 * the keys of most of the state. A field that was given is written also when it is 0, since the texts of the
 * services hold it too.
 */
const encode = (isrl: IsrlFields) => {
  const bytes: number[] = [];
  for (const [name, key] of FIELDS) {
    const value = Object.hasOwn(isrl, name) ? isrl[name] : null;
    if (value === null || value === undefined) continue;
    bytes.push(key);
    if ((key & 7) === 0) pushInt32(bytes, Number(value) | 0);
    else pushText(bytes, String(value));
  }
  return bytes;
};

const texts = new WeakMap<object, string>();

const toText = (isrl: AnyIsrl): string => {
  if (!isrl) return '';
  if (typeof isrl !== 'object') return String(isrl);
  let text = texts.get(isrl);
  if (text === undefined) {
    text = toUrlBase64(encode(isrl));
    texts.set(isrl, text);
  }
  return text;
};

const create = (fields?: IsrlFields): ISRL => new ISRL(fields);

function fromString(isrl: string | ISRL | IsrlFields): ISRL;
function fromString(isrl: AnyIsrl): ISRL | null;
function fromString(isrl: AnyIsrl): ISRL | null {
  if (!isrl) return null;
  return typeof isrl === 'string' ? ISRL.decode(fromUrlBase64(isrl)) : create(isrl);
}

const fromAny = (value: unknown): ISRL | null => {
  if (!value) return null;
  if (typeof value === 'string') return fromString(value);
  if (typeof value !== 'object') return null;
  const isStructured = Object.hasOwn(value, '__structural_type__') && Object.hasOwn(value, 'isrl_text');
  return isStructured ? fromString((value as { isrl_text: AnyIsrl }).isrl_text) : ISRL.fromObject(value);
};

const toBytes = (isrl: AnyIsrl) => {
  const fields = typeof isrl === 'string' ? fromString(isrl) : isrl;
  return fields ? Uint8Array.from(encode(fields)) : null;
};

const isEqual = (a: AnyIsrl, b: AnyIsrl) => a === b || toText(a) === toText(b);

const contains = (isrls: readonly AnyIsrl[] | null | undefined, isrl: AnyIsrl) => {
  const text = toText(isrl);
  return isrls?.some((member) => toText(member) === text) ?? false;
};

/** The only way to compare identifiers, to print them, and to make keys of them. */
export const isrlUtils = { ISRL, create, toString: toText, fromString, fromAny, toBytes, isEqual, contains };
