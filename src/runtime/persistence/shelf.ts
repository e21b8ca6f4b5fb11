import type { RestoredSlice } from './restore';
import { reportConversion, type Transform } from './transforms';

/** A slice with many entries lies on the device in this many pieces: a change rewrites one of them. */
const PIECES = 32;

const pieceOf = (key: string) => {
  let sum = 0;
  for (let place = 0; place < key.length; place += 1) sum = (sum * 31 + key.charCodeAt(place)) | 0;
  return Math.abs(sum) % PIECES;
};

export interface StoredEntry {
  key: string;
  text: string;
}

// JSON text never holds a line break, so that pieces can be taken apart without reading their entries.
export const writePiece = (entries: readonly StoredEntry[]) =>
  entries.map(({ key, text }) => `${JSON.stringify(key)}\t${text}`).join('\n');

export const readPiece = (text: string): StoredEntry[] =>
  text.split('\n').map((line) => {
    const end = line.indexOf('\t');
    return { key: JSON.parse(line.slice(0, end)), text: line.slice(end + 1) };
  });

export interface PieceChange {
  piece: number;
  /** Null for a piece that has no entries any more. */
  text: string | null;
  entries?: Entries;
}

type Entries = [key: string, entry: object][];

/**
 * Of a piece that may lie on the device in any state, because it is being written or that has failed. It equals no
 * other, and so is written anew, or removed.
 */
const UNKNOWN: Entries = [['', {}]];

const areSame = (some: Entries = [], others: Entries = []) =>
  some.length === others.length &&
  some.every(([key, entry], place) => key === others[place]?.[0] && entry === others[place]?.[1]);

/** What the device holds of one slice, and what has to be written for it to hold the present one. */
export const createShelf = (transform: Transform) => {
  let kept: Map<number, Entries> | undefined = new Map();
  /** By identity: records are never changed once they are made. Null for those that can't be converted. */
  let texts = new WeakMap<object, string | null>();
  let keptSlice: unknown;
  /** Whose changes have all been given. The device holds it once they are written. */
  let givenSlice: unknown;
  /** By its number, the last change of a piece that is on its way to the device. */
  const given = new Map<number, PieceChange>();
  let storedPieces: readonly number[] = [];
  /** False for an older form, and once an entry has turned out to be unreadable: the slice is then written anew. */
  let isIntact = () => true;

  const convert = (key: string, entry: object, entryCount: number) => {
    let text: string | null = null;
    try {
      text = JSON.stringify(transform.toStored(entry, key)) ?? null;
    } catch (error) {
      reportConversion(transform, 'inbound', error, { entryKey: key, entryCount });
    }
    texts.set(entry, text);
  };

  const placeOf = (key: string) => {
    if (transform.changesOften?.(key)) return PIECES;
    return transform.changesSeldom?.(key) ? PIECES + 1 + pieceOf(key) : pieceOf(key);
  };

  const arrange = (slice: unknown) => {
    const pieces = new Map<number, Entries>();
    for (const [key, entry] of Object.entries(transform.entriesOf(slice) as Record<string, object>)) {
      const piece = placeOf(key);
      const entries = pieces.get(piece);
      if (entries) entries.push([key, entry]);
      else pieces.set(piece, [[key, entry]]);
    }
    return pieces;
  };

  /** Sorted out only when something is to be written: the first screen need not wait for it. */
  const keptPieces = () => {
    if (!kept) {
      const entries = arrange(keptSlice);
      kept = new Map(storedPieces.map((piece) => [piece, UNKNOWN]));
      if (isIntact()) for (const [piece, held] of entries) kept.set(piece, held);
    }
    return kept;
  };

  return {
    transform,
    pieces: () => [...(kept?.keys() ?? storedPieces)],

    /** Gives each piece to write, and nothing after each conversion, where the caller may take a breath. */
    *changes(slice: unknown): Generator<PieceChange | undefined> {
      if ((slice === keptSlice && isIntact()) || !slice) return;
      const held = keptPieces();
      const present = arrange(slice);
      for (const piece of new Set([...held.keys(), ...present.keys()])) {
        const entries = present.get(piece);
        if (areSame(entries, held.get(piece))) continue;
        const stored: StoredEntry[] = [];
        for (const [key, entry] of entries ?? []) {
          if (!texts.has(entry)) {
            convert(key, entry, entries?.length ?? 0);
            yield undefined;
          }
          const text = texts.get(entry);
          if (text) stored.push({ key, text });
        }
        held.set(piece, UNKNOWN);
        const change = { piece, entries, text: stored.length > 0 ? writePiece(stored) : null };
        given.set(piece, change);
        yield change;
      }
      givenSlice = slice;
      if (![...held.values()].includes(UNKNOWN)) keptSlice = slice;
      isIntact = () => true;
    },

    /** Learns that a change has reached the device. Until then, it is given again. */
    keep(change: PieceChange) {
      const { piece, entries } = change;
      // A newer one may have come before it.
      if (given.get(piece) !== change) return;
      given.delete(piece);
      const held = keptPieces();
      if (entries) held.set(piece, entries);
      else held.delete(piece);
      if (![...held.values()].includes(UNKNOWN)) keptSlice = givenSlice;
    },

    /** Learns what the device holds after a restore, so that nothing of it is converted or written again. */
    accept(restored: RestoredSlice) {
      ({ texts, isIntact, slice: keptSlice, pieces: storedPieces } = restored);
      kept = undefined;
    },

    /** The next call of `changes` gives all pieces again. */
    forget() {
      kept = new Map();
      given.clear();
      keptSlice = undefined;
      givenSlice = undefined;
    },
  };
};

export type Shelf = ReturnType<typeof createShelf>;
