const MOST_NAMES = 4096;

// Keys that begin with an underscore are private marks: both ways leave them alone.
// The sign of a negative id is no hyphen between words.
const toCamel = (key: string) =>
  /^(_|-\d+$|[^-_]*$)/.test(key)
    ? key
    : key.replace(/[-_]+(.)?/g, (_, next: string = '') => next.toUpperCase());

/** One key alone. */
export const toSnake = (key: string) =>
  key.startsWith('_') ? key : key.replace(/(?!^)[A-Z]/g, (letter) => `_${letter}`).toLowerCase();

const isPlainRecord = (value: object) => {
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/** The same few names come in record after record. */
const remembering = (convert: (key: string) => string) => {
  const known = new Map<string, string>();
  return (key: string) => {
    let name = known.get(key);
    if (name === undefined) {
      name = convert(key);
      if (known.size >= MOST_NAMES) known.clear();
      known.set(key, name);
    }
    return name;
  };
};

type Convert = (key: string) => string;

const convertKeys = (value: unknown, convert: Convert, keepsNull: boolean): unknown => {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map((entry) => convertKeys(entry, convert, keepsNull));
  if (!isPlainRecord(value)) return value;
  const converted: Record<string, unknown> = {};
  for (const [key, entry] of Object.entries(value)) {
    if (entry !== null || keepsNull) converted[convert(key)] = convertKeys(entry, convert, keepsNull);
  }
  return converted;
};

const knownCamel = remembering(toCamel);
const knownSnake = remembering(toSnake);

/**
 * Reads what a service sent: renames the keys at every depth, those of free maps included, and leaves out what is null,
 * so that it counts as missing everywhere. Instances of classes stay as they are.
 */
export const toCamelKeys = <Result = unknown>(value: unknown) =>
  convertKeys(value, knownCamel, false) as Result;

/** As below, for a record that goes whole: what stands within its identifiers and times is renamed, too. */
export const toSnakeRecord = <Result = unknown>(record: unknown) =>
  toSnakeKeys<Result>(JSON.parse(JSON.stringify(record)));

/** The way back to the services' spelling. */
export const toSnakeKeys = <Result = unknown>(value: unknown) =>
  convertKeys(value, knownSnake, true) as Result;
