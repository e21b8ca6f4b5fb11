import { STORAGE_KEYS, storage } from '@/base/storage';
import { parseLink } from './links';
import type { PreviewData } from './previewData';

const MAX_RECORDS = 100;

type StoredKey = typeof STORAGE_KEYS.IMAGE_PREVIEW_CACHE | typeof STORAGE_KEYS.IMAGE_PREVIEW_KEY_TO_WIDTH;

/** A map in the encrypted store. Every row with a link asks, so its text is parsed only when it has changed. */
const storedMap = <Value>(key: StoredKey) => {
  let known = { text: null as string | null, map: new Map<string, Value>() };
  const read = (): ReadonlyMap<string, Value> => {
    const text = storage.getString(key);
    if (text !== known.text) known = { text, map: new Map(Object.entries(storage.getMap<Value>(key) ?? {})) };
    return known.map;
  };
  const write = (entries: Iterable<readonly [string, Value]>) =>
    storage.setMap(key, Object.fromEntries(entries));
  return { read, write, set: (name: string, value: Value) => write(new Map(read()).set(name, value)) };
};

const previews = storedMap<PreviewData>(STORAGE_KEYS.IMAGE_PREVIEW_CACHE);
const widths = storedMap<number>(STORAGE_KEYS.IMAGE_PREVIEW_KEY_TO_WIDTH);

/** The stored record of a link, however old. */
export const getPreviewDataCache = ({
  unparsedLink,
  parsedLink,
}: {
  unparsedLink?: string;
  parsedLink?: string;
}) => {
  const link = unparsedLink ? parseLink(unparsedLink) : parsedLink;
  return link ? previews.read().get(link) : undefined;
};

export const storePreview = previews.set;

/** Beyond the bound, the record that was written first gives way. */
export const trimPreviews = () => {
  if (previews.read().size > MAX_RECORDS) previews.write([...previews.read()].slice(1));
};

/** Lets a card size its picture before it has been measured. */
export const recallWidth = (key?: string) => (key ? widths.read().get(key) : undefined);

export const rememberWidth = (key: string | undefined, width: number) => {
  if (key && width && width !== recallWidth(key)) widths.set(key, width);
};
