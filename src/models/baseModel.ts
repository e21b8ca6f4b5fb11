import { DateTime } from '@/base/dateTime';
import { toCamelKeys, toSnakeKeys } from '@/base/keyCase';
import type { Incoming } from './incoming';
import { ISRL, isrlUtils } from './isrl';

// interface Tag { modelName?: string; name: string; createdAt: DateTime | null }
// const Tag = BaseModel<Tag>({ createdAt: DateTime.fromAny }, { name: '', createdAt: null }, 'Tag');
// Tag.fromApiData(result) reads what a service sent; Tag.toJS(tag) writes it; Tag.fromJS({ name }) makes one.
// A model with functions of its own: const Tag = { ...BaseModel<Tag>(…), getTitle };

// biome-ignore lint/suspicious/noExplicitAny: a converter knows what its field arrives as
export type Converters<Fields> = { readonly [Name in keyof Fields]?: (value: any) => Fields[Name] };

export interface ModelOptions<Fields> {
  /** Which fields hold a text or nothing. Others with a text have one as their default. */
  texts?: readonly (keyof Fields & string)[];
  /** Sees the data as it came, before defaults and converters. */
  preProcess?: (data: Incoming<Fields>) => Incoming;
  /** Also gets the data as it came, which tells given fields from those that hold defaults. */
  postProcess?: (record: Fields, given: Incoming) => Fields;
}

// biome-ignore lint/suspicious/noExplicitAny: fields may still be in the form of the services or of the stored state
type Data<Fields> = { readonly [Name in keyof Fields]?: any } & Incoming;
type Nothing = null | undefined | false | 0 | '';

const isPresent = (value: unknown) => value !== null && value !== undefined;

/** Screens draw texts and go through lists; anything else in their place would end them. */
const isMisfit = (value: unknown, standard: unknown) =>
  isPresent(value) && (Array.isArray(standard) ? !Array.isArray(value) : typeof value === 'object');

/** The fields that hold something, each in the form in which it is sent and stored. */
const writeFields = (record: object): Incoming =>
  Object.fromEntries(
    Object.entries(record)
      .filter(([, value]) => isPresent(value))
      .map(([name, value]) => [name, write(value)]),
  );

const write = (value: unknown): unknown => {
  if (!value || typeof value !== 'object') return value;
  if (value instanceof ISRL) return isrlUtils.toString(value);
  if (Array.isArray(value)) return value.map(write);
  const { modelName } = value as { modelName?: string };
  if (modelName === 'DateTime') return DateTime.fromAny(value)?.toString();
  return modelName ? writeFields(value) : value;
};

/** One entry that can't be read costs itself, never the list. */
export const readEach = <Sent, Read>(
  list: readonly Sent[] | null | undefined,
  read: (entry: NonNullable<Sent>) => Read,
): Read[] =>
  (list ?? []).flatMap((entry) => {
    if (!entry || typeof entry !== 'object') return [];
    try {
      return [read(entry)];
    } catch {
      return [];
    }
  });

/** Makes the object that builds, writes and recognises the records of one kind. */
export const BaseModel = <Fields extends object>(
  converters: Converters<Fields>,
  defaults: Omit<Fields, 'modelName'>,
  modelName: string,
  options: ModelOptions<Fields> = {},
) => {
  const standards: Incoming = defaults;
  // Names only: a start makes thousands of records, and taking pairs apart for each was a third of that work.
  const convertedFields = Object.keys(converters) as (keyof Fields & string)[];
  const drawnFields = Object.keys(standards).filter(
    (name) =>
      Array.isArray(standards[name]) ||
      typeof standards[name] === 'string' ||
      options.texts?.includes(name as keyof Fields & string),
  );

  /** Nothing gives the bare defaults, which are no instance; `{}` gives a fresh record. */
  const fromJS = (data?: Data<Fields> | Nothing, convertCase = false): Fields => {
    if (!data) return defaults as Fields;
    const given: Incoming = convertCase ? toCamelKeys(data) : data;
    const processed = options.preProcess ? options.preProcess(given as Incoming<Fields>) : given;
    const record: Incoming = { ...defaults, ...processed };
    for (const name of drawnFields) {
      if (isMisfit(record[name], standards[name])) record[name] = standards[name];
      else if (typeof record[name] === 'number') record[name] = String(record[name]);
    }
    for (const name of convertedFields) {
      // An empty text is no date, no list and no identifier.
      if (record[name] === '') record[name] = standards[name];
      if (!record[name]) continue;
      // The same for a field: the rest of the record may say all that matters.
      try {
        record[name] = converters[name]?.(record[name]);
      } catch {
        record[name] = standards[name];
      }
    }
    record.modelName = modelName;
    return options.postProcess ? options.postProcess(record as Fields, given) : (record as Fields);
  };

  const fromJSList = (list?: readonly (Data<Fields> | Nothing)[] | null, convertCase = false): Fields[] =>
    readEach(list, (data) => fromJS(data, convertCase));

  return {
    modelName,
    options,
    fromJS,
    fromJSList,
    /** From what a service sent: names in snake case, at every depth. */
    fromApiData: (data?: Data<Fields> | Nothing, convertCase = true) => {
      // Filled up with defaults, a text or a number would pass for a record and be stored.
      if (data && typeof data !== 'object') throw new TypeError(`A ${typeof data} is no ${modelName}`);
      return fromJS(data, convertCase);
    },
    fromApiDataList: (list?: readonly (Data<Fields> | Nothing)[] | null, convertCase = true) =>
      fromJSList(list, convertCase),
    /** For sending; without case conversion the form that `fromJS` reads back, for storing. */
    toJS: (record: Partial<Fields>, convertCase = true): Incoming => {
      const written = { ...writeFields(record), modelName };
      return convertCase ? toSnakeKeys(written) : written;
    },
    isInstance: (value: unknown): value is Fields =>
      Boolean(value) && (value as { modelName?: string }).modelName === modelName,
  };
};
