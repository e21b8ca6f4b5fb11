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

// Most of the state is keyed by these texts, so they are asked for all the time.
const texts = new WeakMap<object, string>();

const toText = (isrl: AnyIsrl): string => {
  if (!isrl) return '';
  if (typeof isrl !== 'object') return String(isrl);
  let text = texts.get(isrl);
  if (text === undefined) {
    text = toUrlBase64(ISRL.encode(isrl).finish());
    texts.set(isrl, text);
  }
  return text;
};

const create = (fields?: IsrlFields): ISRL => new ISRL(fields);

// The same few people and cases are named in record after record.
const decoded = new Map<string, ISRL>();
const MOST_DECODED = 4096;

const decode = (text: string) => {
  let isrl = decoded.get(text);
  if (!isrl) {
    isrl = ISRL.decode(fromUrlBase64(text));
    if (decoded.size >= MOST_DECODED) decoded.clear();
    decoded.set(text, isrl);
  }
  return isrl;
};

function fromString(isrl: string | ISRL | IsrlFields): ISRL;
function fromString(isrl: AnyIsrl): ISRL | null;
function fromString(isrl: AnyIsrl): ISRL | null {
  if (!isrl) return null;
  return typeof isrl === 'string' ? decode(isrl) : create(isrl);
}

/** The form in which the services mark an identifier as such, before and after its keys were converted. */
const structuredText = (value: object) => {
  const { isrl_text, isrlText } = value as { isrl_text?: AnyIsrl; isrlText?: AnyIsrl };
  return isrl_text ?? isrlText;
};

/** Nothing for what names nothing: in messages, links and addresses anything may stand in an identifier's place. */
const fromAny = (value: unknown): ISRL | null => {
  if (!value) return null;
  if (value instanceof ISRL) return value;
  try {
    if (typeof value === 'string') return fromString(value);
    if (typeof value !== 'object') return null;
    const text = structuredText(value);
    return text === undefined ? ISRL.fromObject(value) : fromString(text);
  } catch {
    return null;
  }
};

/** The same, for properties that may be left out. */
const read = (value: unknown): ISRL | undefined => fromAny(value) ?? undefined;

const toBytes = (isrl: AnyIsrl) => {
  const fields = typeof isrl === 'string' ? fromString(isrl) : isrl;
  return fields ? ISRL.encode(fields).finish() : null;
};

const isEqual = (a: AnyIsrl, b: AnyIsrl) => a === b || toText(a) === toText(b);

const contains = (isrls: readonly AnyIsrl[] | null | undefined, isrl: AnyIsrl) => {
  const text = toText(isrl);
  return isrls?.some((member) => toText(member) === text) ?? false;
};

/** The only way to compare identifiers, to print them, and to make keys of them. */
export const isrlUtils = {
  ISRL,
  create,
  toString: toText,
  fromString,
  fromAny,
  read,
  toBytes,
  isEqual,
  contains,
};
