import type { IConversionOptions, Reader, Writer } from 'protobufjs/minimal.js';
import { fromUrlBase64, toUrlBase64 } from './base64';
import { cvn } from './generated/base';

/** What every message class of the schema offers. */
interface MessageType<Message extends object> {
  encode(message: Message, writer?: Writer): Writer;
  decode(bytes: Uint8Array | Reader, length?: number): Message;
  fromObject(record: Record<string, unknown>): Message;
  toObject(message: Message, options?: IConversionOptions): Record<string, unknown>;
}

/** The messages of the schema. Those beyond `base` join it with `loadCvnProto`. */
export const cvnProto = cvn;

/** The whole schema. It is large and seldom needed, so it doesn't come with the start of the app. */
export const loadCvnProto = async () => (await import('./generated/all')).cvn;

const typeOf = <Message extends object>(message: Message) =>
  message.constructor as unknown as MessageType<Message>;

// An underscore in front of a digit belongs to a field's own name: "icd_10Cm" and "icd_10_cm".
const toSnake = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);
const toCamel = (name: string) => name.replace(/_([a-z])/g, (_, letter: string) => letter.toUpperCase());

/** The fields that are maps: the keys in them are data. */
const MAP_FIELDS = new Set(['data', 'fields']);

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const renameFields = (value: unknown, rename: (name: string) => string): unknown => {
  if (Array.isArray(value)) return value.map((element) => renameFields(element, rename));
  if (!isRecord(value)) return value;
  const entries = Object.entries(value).map(([name, held]) =>
    MAP_FIELDS.has(name) && isRecord(held)
      ? [
          name,
          Object.fromEntries(Object.entries(held).map(([key, entry]) => [key, renameFields(entry, rename)])),
        ]
      : [rename(name), renameFields(held, rename)],
  );
  return Object.fromEntries(entries);
};

const toBytes = <Message extends object>(message: Message) => typeOf(message).encode(message).finish();

/** What JSON has no form for is written as text: bytes, long numbers and infinite ones. */
const LOSSLESS: IConversionOptions = { bytes: String, longs: String, json: true };

const toJSON = <Message extends object>(message: Message) =>
  JSON.stringify(renameFields(typeOf(message).toObject(message, LOSSLESS), toSnake));

/** A function of a message type and its data that may be given the type first and the data later. */
const typeFirst = <Data>(
  read: <Message extends object>(type: MessageType<Message>, data: Data) => Message,
) => {
  function reader<Message extends object>(type: MessageType<Message>): (data: Data) => Message;
  function reader<Message extends object>(type: MessageType<Message>, data: Data): Message;
  function reader<Message extends object>(type: MessageType<Message>, ...rest: [Data?]) {
    return rest.length ? read(type, rest[0] as Data) : (data: Data) => read(type, data);
  }
  return reader;
};

export const protoFunctools = {
  serialization: {
    toBytes,
    toString: (message: object) => toUrlBase64(toBytes(message)),
    toJSON,
    fromBytes: typeFirst<Uint8Array>((type, bytes) => type.decode(bytes)),
    fromString: typeFirst<string>((type, text) => type.decode(fromUrlBase64(text))),
    fromJSON: typeFirst<string>((type, text) =>
      type.fromObject(renameFields(JSON.parse(text), toCamel) as Record<string, unknown>),
    ),
  },
};
