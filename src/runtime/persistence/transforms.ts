import { DateTime } from '@/base/dateTime';
import { captureException } from '@/base/reports';
import type { SliceKey } from '@/runtime/store/sliceKeys';

/**
 * How one slice is kept: as named entries, each converted and remembered on its own. Entries that did not
 * change are never converted again, and one that can't be converted is the only one lost.
 */
// biome-ignore lint/suspicious/noExplicitAny: the table of all slices holds transforms of every kind
export interface Transform<Slice = any, Entry extends object = any> {
  appStateFieldIndex: SliceKey;
  /** A slice without entries of its own is one entry, named `WHOLE`. */
  entriesOf: (slice: Slice) => Record<string, Entry>;
  /** Listing the entries reads them all; `keys` are known without that. */
  sliceOf: (entries: Record<string, Entry>, keys?: readonly string[]) => Slice;
  toStored: (entry: Entry, key: string) => unknown;
  // biome-ignore lint/suspicious/noExplicitAny: stored forms are read by those who wrote them
  fromStored: (stored: any, key: string) => Entry;
  isWhole?: boolean;
  /** Small entries that change all the time lie apart, so that no large one is written along with them. */
  changesOften?: (key: string) => boolean;
  /** Large entries that hardly ever change lie apart too, so that they are not written along with the others. */
  changesSeldom?: (key: string) => boolean;
  /** Begins the messages of its reports. */
  reportName: string;
}

export const WHOLE = '';

export const reportConversion = (
  { reportName, appStateFieldIndex }: Transform,
  direction: 'inbound' | 'outbound',
  error: unknown,
  // Names and numbers only: the state itself is what patients and colleagues trusted the app with.
  extra: { entryKey: string; entryCount: number },
) => {
  const doing = direction === 'inbound' ? 'serialization' : 'deserialization';
  captureException(new Error(`${reportName} ${direction}State ${doing} error`), {
    error,
    appStateFieldIndex,
    ...extra,
  });
};

interface KeyedOptions<Entry extends object> {
  appStateFieldIndex: SliceKey;
  toJsFn: (entry: Entry, convertCase: false, caseOptions: null, key: string) => unknown;
  // biome-ignore lint/suspicious/noExplicitAny: stored forms are read by those who wrote them
  fromJsFn: (stored: any, convertCase: false, key: string) => Entry;
  /** The most entries that are kept; the state itself goes on holding all of them. */
  maxPersistNumKeys?: number;
  /** The time by which entries are ranked, the newest first. */
  maxPersistKeyComparatorField?: string;
}

const timeOf = (entry: object, field: string) =>
  DateTime.fromAny((entry as Record<string, unknown>)[field])?.valueOf() || 0;

/** For a slice that maps keys to records. */
export const createKeyToImmerObjStateTransform = <Entry extends object>({
  appStateFieldIndex,
  toJsFn,
  fromJsFn,
  maxPersistNumKeys = 0,
  maxPersistKeyComparatorField = 'retrievedAt',
}: KeyedOptions<Entry>): Transform<Record<string, Entry>, Entry> => ({
  appStateFieldIndex,
  reportName: 'ImmerMapTransform',
  entriesOf: (slice) => {
    const keys = Object.keys(slice);
    if (!maxPersistNumKeys || keys.length <= maxPersistNumKeys) return slice;
    return Object.fromEntries(
      Object.entries(slice)
        .map(([key, entry]) => ({ key, entry, time: timeOf(entry, maxPersistKeyComparatorField) }))
        .sort((a, b) => b.time - a.time)
        .slice(0, maxPersistNumKeys)
        .map(({ key, entry }) => [key, entry]),
    );
  },
  sliceOf: (entries) => entries,
  toStored: (entry, key) => toJsFn(entry, false, null, key),
  fromStored: (stored, key) => fromJsFn(stored, false, key),
});

/** For a slice that is kept whole, as plain data unless it is told otherwise. */
export const createWholeSliceTransform = <Slice extends object>(
  appStateFieldIndex: SliceKey,
  conversion: Partial<Pick<Transform<Slice, Slice>, 'toStored' | 'fromStored'>> = {},
): Transform<Slice, Slice> => ({
  appStateFieldIndex,
  reportName: appStateFieldIndex,
  isWhole: true,
  entriesOf: (slice) => ({ [WHOLE]: slice }),
  sliceOf: (entries) => entries[WHOLE] as Slice,
  toStored: (slice) => slice,
  fromStored: (stored) => stored,
  ...conversion,
});
