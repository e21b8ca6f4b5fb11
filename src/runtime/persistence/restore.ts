/*
 * Turns the stored copy back into slices. The index is read first, then the pieces it lists; an
 * older copy passes through the migration before its slices are built, a current one goes straight
 * on. Until then entries stay JSON text, and a record is parsed when its reader is called. Each
 * slice comes with its records' texts, its piece numbers and a check of what was readable, from
 * which a shelf tells what to write anew.
 */
import { captureException } from '@/base/reports';
import { IS_DEV } from '@/base/settings';
import { storage } from '@/base/storage';
import type { SliceKey } from '@/runtime/store/sliceKeys';
import { lateRecords } from './lateRecords';
import { readPiece, type StoredEntry } from './shelf';
import { createWholeSliceTransform, reportConversion, type Transform, WHOLE } from './transforms';
import type { PersistConfig } from './types';

/** The first entry of the copy: its version, and which pieces there are of each slice. */
export interface CopyIndex {
  version?: number;
  pieces: Record<string, number[]>;
}

/**
 * Writing, reading and removing must agree on this form: `app`, `chats` and 7 give `app/chats/7`,
 * while the index lies under `app` alone.
 */
export const pieceName = (key: string, slice: string, piece: number) => `${key}/${slice}/${piece}`;

/**
 * Broken JSON throws here, and the caller then starts without any copy.
 */
const readIndex = async (key: string): Promise<CopyIndex | null> => {
  const text = await storage.getStringAsync(key);
  return text ? JSON.parse(text) : null;
};

/**
 * A piece that is missing or can't be read costs its own entries only.
 */
const readSlice = async (key: string, slice: string, pieces: number[]): Promise<StoredEntry[]> => {
  const read = async (piece: number) => {
    try {
      const text = await storage.getStringAsync(pieceName(key, slice, piece));
      return text ? readPiece(text) : [];
    } catch (error) {
      captureException(error, { slice, piece });
      return [];
    }
  };
  return (await Promise.all(pieces.map(read))).flat();
};

const restoreSlice = (transform: Transform, entries: readonly StoredEntry[]) => {
  /** The stored text of each record, for as long as it stays unchanged. */
  const texts = new WeakMap<object, string>();
  // Handed out as a function below, since `read` may still fail after the slice is built.
  let isIntact = true;
  const stored = new Map(entries.map(({ key, text }) => [key, text]));
  const read = (key: string): object | undefined => {
    try {
      const text = stored.get(key) ?? '';
      const entry: unknown = transform.fromStored(JSON.parse(text), key);
      // `texts` goes by identity, so a null or a number is treated like an entry that can't be
      // parsed.
      if (typeof entry !== 'object' || !entry) throw new TypeError('The stored entry is no record');
      texts.set(entry, text);
      return entry;
    } catch (error) {
      isIntact = false;
      reportConversion(transform, 'outbound', error, { entryKey: key, entryCount: entries.length });
      return undefined;
    }
  };
  const keys = [...stored.keys()];
  return { slice: transform.sliceOf(lateRecords(keys, read), keys), texts, isIntact: () => isIntact };
};

/**
 * A list of one pair or none, so that `flatMap` drops what can't be parsed before the migration
 * sees it.
 */
const parsed = ({ key, text }: StoredEntry): [string, unknown][] => {
  try {
    return [[key, JSON.parse(text)]];
  } catch {
    return [];
  }
};

// Migrations know slices, not entries: an older copy is put together for them and taken apart again.
const migrateEntries = (
  stored: readonly (readonly [string, StoredEntry[]])[],
  version: number | undefined,
  migrate: PersistConfig['migrate'],
  transformOf: (name: string) => Transform,
) => {
  const before = stored.map(([name, entries]) => {
    const slice = Object.fromEntries(entries.flatMap(parsed));
    return [name, WHOLE in slice ? slice[WHOLE] : slice];
  });
  return Object.entries(migrate(Object.fromEntries(before), version)).map(([name, slice]) => {
    // An empty record has nothing to tell, and would hide what its slice begins with.
    if (!slice || Object.keys(slice).length === 0) return [name, []] as const;
    // The present transform decides the form, so a migration may turn a whole slice into entries
    // or the reverse.
    const entries = Object.entries(transformOf(name).isWhole ? { [WHOLE]: slice } : slice);
    return [name, entries.map(([key, entry]) => ({ key, text: JSON.stringify(entry) }))] as const;
  });
};

export interface RestoredSlice extends ReturnType<typeof restoreSlice> {
  pieces: readonly number[];
}

/** Reads the stored copy. Nothing when there is none. */
export const readStoredState = async ({
  key,
  version,
  transforms,
  migrate,
  log,
}: PersistConfig): Promise<Map<string, RestoredSlice> | null> => {
  const index = await readIndex(key);
  if (!index) return null;
  const transformOf = (name: string) =>
    transforms.find(({ appStateFieldIndex }) => appStateFieldIndex === name) ??
    createWholeSliceTransform(name as SliceKey);
  // Without a version the copy counts as -1: for version 4, none or 3 is migrated, while 4 and 5
  // are read as they are.
  const isOld = (index.version ?? -1) < version;
  if (isOld && IS_DEV) log?.('migrated', { from: index.version, to: version });
  if (index.version && index.version > version) log?.('newer than the app', { version: index.version });
  const stored = await Promise.all(
    Object.entries(index.pieces).map(
      async ([name, pieces]) => [name, await readSlice(key, name, pieces)] as const,
    ),
  );
  log?.('read', Object.fromEntries(stored.map(([name, entries]) => [name, entries.length])));
  const slices = isOld ? migrateEntries(stored, index.version, migrate, transformOf) : stored;
  return new Map(
    slices.map(([name, entries]) => {
      const { isIntact, ...restored } = restoreSlice(transformOf(name), entries);
      // These are the pieces as they lie on the device, even after a migration, so that outdated
      // ones get rewritten or removed. A slice the migration has added has none.
      const pieces = index.pieces[name] ?? [];
      // After a migration the device still holds the old form, so the slice never counts as
      // intact, however well it was read.
      return [name, { ...restored, pieces, isIntact: () => !isOld && isIntact() }];
    }),
  );
};
