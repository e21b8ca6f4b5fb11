import type { Store } from '@reduxjs/toolkit';
import { onAppStateChange } from '@/base/device/appState';
import { captureException } from '@/base/reports';
import { storage } from '@/base/storage';
import { sleep } from '@/runtime/sleep';
import type { AppState } from '@/runtime/store/state';
import { restoreSlices } from './actions';
import { type CopyIndex, pieceName, readStoredState } from './restore';
import { createShelf, type PieceChange, type Shelf } from './shelf';
import type { PersistConfig, Persistor } from './types';

/** Changes are gathered for this long before they are written. In milliseconds, as is the next. */
const GATHER_TIME = 300;
/** After this much work the page gets its turn, so that no frame is late. */
const WORK_TIME = 6;
/** What takes longer counts as failed: a browser can lose its database while the page is in the background. */
const WRITE_LIMIT = 10_000;
/** After a failed write, until it is tried again though nothing has changed since. */
const RETRY_PAUSE = 30_000;

type Change = [Shelf, PieceChange];

const timeOut = async () => {
  await sleep(WRITE_LIMIT);
  throw new Error('A write did not end');
};

export const createPersistor = (store: Store<AppState>, config: PersistConfig): Persistor => {
  const { key, version, transforms, log } = config;
  const shelves = transforms.map(createShelf);
  let isPaused = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  /** Counts the rounds of writing: a newer one takes over from one that still works. */
  let round = 0;

  /** Gives all that has to be written, and nothing where the work may rest. */
  function* gather(): Generator<Change | undefined> {
    const state = store.getState() as Record<string, unknown>;
    for (const shelf of shelves)
      for (const change of shelf.changes(state[shelf.transform.appStateFieldIndex]))
        yield change && [shelf, change];
  }

  /** All of it together: a sent message without its emptied draft would be sent twice. */
  const write = async (changes: readonly Change[]) => {
    if (changes.length === 0) return;
    const pieces = shelves.map((shelf) => [shelf.transform.appStateFieldIndex, shelf.pieces()]);
    const index: CopyIndex = { version, pieces: Object.fromEntries(pieces) };
    const texts: Record<string, string | null> = { [key]: JSON.stringify(index) };
    for (const [{ transform }, { piece, text }] of changes)
      texts[pieceName(key, transform.appStateFieldIndex, piece)] = text;
    const sizes = Object.fromEntries(Object.entries(texts).map(([name, text]) => [name, text?.length ?? 0]));
    try {
      await Promise.race([storage.setTogetherAsync(texts), timeOut()]);
      for (const [shelf, change] of changes) shelf.keep(change);
      log?.('written', sizes);
    } catch (error) {
      captureException(error, { sizes });
      clearTimeout(retryTimer);
      retryTimer = setTimeout(schedule, RETRY_PAUSE);
    }
  };

  let writing: Promise<void> | undefined;

  const writeInPieces = async () => {
    timer = undefined;
    round += 1;
    const mine = round;
    // What is still on its way would only be written once more.
    await writing;
    if (mine !== round) return;
    let restedAt = performance.now();
    const changes: Change[] = [];
    for (const change of gather()) {
      if (change) changes.push(change);
      if (performance.now() - restedAt < WORK_TIME) continue;
      await sleep(0);
      if (mine !== round) return;
      restedAt = performance.now();
    }
    writing = write(changes);
  };

  const schedule = () => {
    if (!isPaused) timer ??= setTimeout(writeInPieces, GATHER_TIME);
  };

  const purge = async () => {
    const names = shelves.flatMap((shelf) =>
      shelf.pieces().map((piece) => pieceName(key, shelf.transform.appStateFieldIndex, piece)),
    );
    for (const shelf of shelves) shelf.forget();
    await Promise.all([key, ...names].map((name) => storage.removeItem(name)));
  };

  const pause = () => {
    isPaused = true;
    clearTimeout(timer);
    timer = undefined;
    round += 1;
  };

  const resume = () => {
    isPaused = false;
    schedule();
  };

  let renewal: Promise<void> | undefined;
  let renewals = 0;

  const renew = (wipe: () => Promise<unknown>) => {
    // First of all, or a write under way would bring the old texts back.
    pause();
    renewals += 1;
    const mine = renewals;
    const before = renewal;
    renewal = (async () => {
      await wipe()
        .then(purge)
        .catch((error) => captureException(error));
      // What that one has yet to remove would take along what is written from here on.
      await before;
      if (mine !== renewals) return;
      renewal = undefined;
      resume();
    })();
    return renewal;
  };

  const flush = async () => {
    if (renewal) await renewal;
    if (isPaused) return;
    pause();
    isPaused = false;
    // All in one go, and with what is being written just now: the page may be frozen or closed as soon as this returns.
    await write([...gather()].filter((change) => change !== undefined));
  };

  const takeUp = (restored: NonNullable<Awaited<ReturnType<typeof readStoredState>>>) => {
    const slices = [...restored].flatMap(([name, { slice }]) => (slice ? [[name, slice]] : []));
    store.dispatch(restoreSlices(Object.fromEntries(slices)));
    for (const shelf of shelves) {
      const slice = restored.get(shelf.transform.appStateFieldIndex);
      if (slice?.slice) shelf.accept(slice);
    }
  };

  const restore = async () => {
    try {
      const restored = await readStoredState(config);
      if (restored) takeUp(restored);
    } catch (error) {
      // Whatever the copy holds, the app has to start.
      captureException(error);
    }
    resume();
  };

  let seen = store.getState();
  store.subscribe(() => {
    const state = store.getState();
    if (state !== seen) schedule();
    seen = state;
  });
  onAppStateChange((appState) => {
    if (appState !== 'active') void flush();
  });

  return { restore, flush, pause, renew };
};
