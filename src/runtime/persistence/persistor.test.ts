/*
 * Tests how the state is kept on the device and comes back, with real storage calls and a small
 * state of two slices: CHATS, kept record by record, and TUTORIAL, kept whole. A test plays
 * several runs of the app by calling start again, since each call makes a new store and restores
 * it from the same storage. Spies on the two conversions count the work done, and spies on the
 * storage let a write fail or hang. A run has to be closed or paused before the next one starts,
 * or both would write.
 */
import { configureStore, type Store, Tuple, type UnknownAction } from '@reduxjs/toolkit';
import { migrate } from '@/app/migrations';
import { DateTime } from '@/base/dateTime';
import * as reports from '@/base/reports';
import { storage } from '@/base/storage';
import { BaseModel } from '@/models/baseModel';
import type { AppState } from '@/runtime/store/state';
import { RESTORE_SLICES } from './actions';
import { createPersistor } from './persistor';
import { pieceName } from './restore';
import { createShelf, writePiece } from './shelf';
import { createKeyToImmerObjStateTransform, createWholeSliceTransform, WHOLE } from './transforms';

interface Talk {
  text: string;
  updatedAt: DateTime | null;
}
const Talk = BaseModel<Talk>({ updatedAt: DateTime.fromAny }, { text: '', updatedAt: null }, 'Talk');

interface State {
  CHATS: Record<string, Talk>;
  TUTORIAL: { isShown: boolean };
}
const initial: State = { CHATS: {}, TUTORIAL: { isShown: false } };

/**
 * Counts the conversions for writing, and fails for one given text so that a single bad record can
 * be tried out.
 */
const toJS = vi.fn((talk: Talk) => {
  if (talk.text === 'unwritable') throw new Error('unwritable');
  return Talk.toJS(talk, false);
});

const fromJS = vi.fn((stored: { text: string }) => {
  if (stored.text === 'unreadable') throw new Error('unreadable');
  return Talk.fromJS(stored);
});

/**
 * The limit of four is small enough for a test to exceed it with five talks.
 */
const chats = createKeyToImmerObjStateTransform({
  appStateFieldIndex: 'CHATS',
  toJsFn: toJS,
  fromJsFn: fromJS,
  maxPersistNumKeys: 4,
  maxPersistKeyComparatorField: 'updatedAt',
});

const start = async (version = 7, bringUpToDate = migrate) => {
  // Setting and restoring both replace whole slices; a slice that the payload doesn't name stays
  // as it is.
  const reducer = (state = initial, { type, payload }: UnknownAction): State =>
    type === 'SET' || type === RESTORE_SLICES ? { ...state, ...(payload as State) } : state;
  // No default middleware: its development checks walk through the state and would read records
  // that a test wants unread.
  const store = configureStore({ reducer, middleware: () => new Tuple() });
  const persistor = createPersistor(store as unknown as Store<AppState>, {
    key: 'root',
    version,
    migrate: bringUpToDate,
    transforms: [createWholeSliceTransform('TUTORIAL'), chats],
  });
  await persistor.restore();
  const set = (change: Partial<State>) => store.dispatch({ type: 'SET', payload: change });
  // Adds one talk to those present. The others stay the same objects, by which an unchanged record
  // can be told from a changed one.
  const say = (key: string, text: string, updatedAt = new DateTime()) =>
    set({ CHATS: { ...store.getState().CHATS, [key]: Talk.fromJS({ text, updatedAt }) } });
  // The flush comes first, so that the last change is on the device before writing stops.
  const close = async () => {
    await persistor.flush();
    persistor.pause();
  };
  return { store, persistor, set, say, close, texts: () => textsOf(store.getState().CHATS) };
};

const textsOf = (chats: State['CHATS']) =>
  Object.fromEntries(Object.entries(chats).map(([key, { text }]) => [key, text]));

/**
 * The real function, taken before a test puts a spy in its place.
 */
const { setTogetherAsync } = storage;
const report = vi.spyOn(reports, 'captureException').mockImplementation(() => undefined);

// Takes away what the test before has kept. The counts are cleared last, because this start may
// convert and report records too.
beforeEach(async () => {
  const { persistor, set } = await start();
  set(initial);
  await persistor.renew(async () => undefined);
  persistor.pause();
  vi.clearAllMocks();
});

test('records come back as records, and only changed ones are converted again', async () => {
  const app = await start();
  for (const key of ['a', 'b', 'c']) app.say(key, `first of ${key}`);
  await app.persistor.flush();
  expect(toJS).toHaveBeenCalledTimes(3);

  // Within the same second: the copy must not take the newer text for the older one.
  app.say('b', 'second of b');
  await app.close();
  // Three conversions for the first texts and one for the new text of b make four; a and c are not
  // converted again.
  expect(toJS).toHaveBeenCalledTimes(4);

  const again = await start();
  expect(again.texts()).toEqual({ a: 'first of a', b: 'second of b', c: 'first of c' });
  expect(again.store.getState().CHATS.a?.updatedAt).toBeInstanceOf(DateTime);

  const write = vi.spyOn(storage, 'setTogetherAsync');
  again.set({ TUTORIAL: { isShown: true } });
  await again.close();
  expect(toJS).toHaveBeenCalledTimes(4);
  expect(write.mock.calls.flatMap(Object.keys).filter((name) => name.includes('CHATS'))).toEqual([]);
});

test('a record is made when it is first read, and once', async () => {
  const app = await start();
  for (const key of ['b', 'a', 'c']) app.say(key, `of ${key}`);
  await app.close();
  const { store, close } = await start();
  expect(store.getState().CHATS.a).toBe(store.getState().CHATS.a);
  // Closing writes what changed without making the records that nobody has read, so the count
  // below is still one.
  await close();
  expect(fromJS).toHaveBeenCalledOnce();
  const { CHATS } = store.getState();
  // Listing the keys makes the two remaining records, in the order in which they were added. An
  // unknown key gives undefined and converts nothing.
  expect([Object.keys(CHATS), 'a' in CHATS, CHATS.d]).toEqual([['b', 'a', 'c'], true, undefined]);
  expect(fromJS).toHaveBeenCalledTimes(3);
});

test('only the newest entries are kept, while the state goes on holding all', async () => {
  const app = await start();
  // The days are mixed up so that the order of adding can't decide which talks are kept. With a
  // limit of four, day 1 goes.
  for (const day of [3, 1, 5, 2, 4]) {
    app.say(`day ${day}`, String(day), DateTime.fromString(`2024-05-0${day}T10:00:00Z`));
  }
  await app.close();
  expect(Object.keys(app.texts())).toHaveLength(5);
  expect(Object.values((await start()).texts()).sort()).toEqual(['2', '3', '4', '5']);
});

test('an entry that cannot be converted is the only one lost, and is reported once', async () => {
  const app = await start();
  app.say('good', 'one');
  app.say('bad', 'unwritable');
  await app.persistor.flush();
  // The other kind of failure: this text is written without trouble and fails only when the next
  // run reads it.
  app.say('worse', 'unreadable');
  await app.close();

  const again = await start();
  expect(again.texts()).toEqual({ good: 'one' });
  await again.close();
  expect((await start()).texts()).toEqual({ good: 'one' });
  const pieces = Array.from({ length: 32 }, (_, piece) =>
    storage.getStringAsync(pieceName('root', 'CHATS', piece)),
  );
  expect((await Promise.all(pieces)).join()).not.toContain('unreadable');
  // The bad talk was in the state for two writes and is reported once. The worse one is reported
  // by the second run and gone from the pieces before the third.
  expect(report.mock.calls.map(([error, extra]) => [(error as Error).message, extra?.entryKey])).toEqual([
    ['ImmerMapTransform inboundState serialization error', 'bad'],
    ['ImmerMapTransform outboundState deserialization error', 'worse'],
  ]);
});

test('an entry that is removed does not come back', async () => {
  const app = await start();
  app.say('a', 'one');
  await app.persistor.flush();
  // Removal is tried twice: here of the whole content within one run, and below of a single record
  // after a restart.
  app.set({ CHATS: {} });
  app.say('b', 'two');
  app.say('c', 'three');
  await app.close();

  const again = await start();
  const { b: _removed, ...others } = again.store.getState().CHATS;
  again.set({ CHATS: others });
  await again.close();
  expect((await start()).texts()).toEqual({ c: 'three' });
});

test('a change is written by itself after a moment, and a piece that failed to be written with the next', async () => {
  const app = await start();
  // Whatever the start left to write goes first, so that the failure below hits the write of a.
  await app.persistor.flush();
  const write = vi.spyOn(storage, 'setTogetherAsync').mockRejectedValueOnce(new Error('disk full'));
  app.say('a', 'one');
  await vi.waitFor(() => expect(report).toHaveBeenCalled());
  app.say('b', 'two');
  await vi.waitFor(() => expect(JSON.stringify(write.mock.calls)).toContain('two'));
  expect(report).toHaveBeenCalledOnce();
  // Paused without a flush: what the next run finds was written without being asked for.
  app.persistor.pause();
  expect((await start()).texts()).toEqual({ a: 'one', b: 'two' });
});

test('what is being written is given again until it is known to be kept', () => {
  const shelf = createShelf(chats);
  const [one, two] = [Talk.fromJS({ text: 'one' }), Talk.fromJS({ text: 'two' })];
  const given = (slice: object) => [...shelf.changes(slice)].filter((change) => change !== undefined);
  const first = given({ a: one, b: two });
  expect(first).toHaveLength(2);
  // Given while the first changes are still unconfirmed, so a comes again although it is the same
  // record.
  const second = given({ a: one, b: one });
  first.forEach(shelf.keep);
  // Confirming the first changes settles nothing, since newer ones were given after them: both
  // records are still due.
  expect(given({ a: one, b: one })).toHaveLength(2);
  shelf.forget();
  second.forEach(shelf.keep);
  const third = given({ a: one, b: two });
  third.forEach(shelf.keep);
  // An unchanged slice gives nothing once its changes are kept. A record that has gone is given as
  // a change whose text is null.
  expect([given({ a: one, b: two }), given({ a: one }).map(({ text }) => text)]).toEqual([[], [null]]);
});

test('a page that closes while it writes keeps all that belongs together', async () => {
  const app = await start();
  // A promise that never settles stands for a page that goes away in the middle of a write.
  const writes = vi.spyOn(storage, 'setTogetherAsync').mockReturnValue(new Promise(() => undefined));
  app.set({ CHATS: { draft: Talk.fromJS({ text: 'emptied' }), message: Talk.fromJS({ text: 'sent' }) } });
  await vi.waitFor(() => expect(JSON.stringify(writes.mock.calls)).toContain('sent'));
  // From here on they reach the device.
  writes.mockReset();
  await app.close();
  const texts = writes.mock.calls.map(([written]) => JSON.stringify(written));
  // Both texts must be in the same call. In separate ones, a page closing between them could keep
  // the emptied draft and lose the message.
  expect(texts.filter((text) => text.includes('emptied') && text.includes('sent'))).toHaveLength(1);
  expect((await start()).texts()).toEqual({ draft: 'emptied', message: 'sent' });
});

test('a write that never ends does not hold up the later ones for good', async () => {
  const app = await start();
  await app.persistor.flush();
  // Only the timeouts are faked, so promises go on by themselves while the test moves the clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  vi.spyOn(storage, 'setTogetherAsync').mockReturnValueOnce(new Promise(() => undefined));
  app.say('a', 'one');
  // The text three is set after 15 seconds and has one more second to be written, although the
  // very first write is still hanging.
  for (const text of ['one', 'two', 'three']) {
    await vi.advanceTimersByTimeAsync(5000);
    app.say('b', text);
  }
  await vi.advanceTimersByTimeAsync(1000);
  vi.useRealTimers();
  app.persistor.pause();
  expect((await start()).texts()).toEqual({ a: 'one', b: 'three' });
});

test('what failed to be written is written later on, though nothing changes any more', async () => {
  const app = await start();
  await app.persistor.flush();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // Puts the real timers back even if the test fails before it does so itself.
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(storage, 'setTogetherAsync').mockRejectedValueOnce(new Error('disk full'));
  app.say('a', 'one');
  // A minute without another change: only a new attempt by the persistor itself can bring the text
  // to the device.
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  app.persistor.pause();
  expect((await start()).texts()).toEqual({ a: 'one' });
});

/**
 * Writes a copy by hand: under root the version and the piece numbers of each slice, then each
 * slice as the single entry of its piece 0. JSON leaves out an undefined version, which makes a
 * copy without one.
 */
const storeOldCopy = async (version: number | undefined, slices: Record<string, unknown>) => {
  const names = Object.keys(slices);
  const pieces = Object.fromEntries(names.map((name) => [name, [0]]));
  await storage.setStringAsync('root', JSON.stringify({ version, pieces }));
  for (const name of names) {
    const entry = { key: WHOLE, text: JSON.stringify(slices[name]) };
    await storage.setStringAsync(pieceName('root', name, 0), writePiece([entry]));
  }
};

// The program is at version 7. A copy of version 5 gets its slices renamed, one without a version
// keeps none of the three stored slices, and those of 7 and 8 come back as they were stored.
test.each([
  [5, { APP_INFO: { sessionUuid: 's' }, INBOX: { feeds: {} }, TUTORIAL: { isShown: true } }],
  [undefined, { MY_USER: expect.objectContaining({ USER: {} }) }],
  [7, { APP: { sessionUuid: 's' }, INBOX2: { feeds: {} }, TUTORIAL: { isShown: true } }],
  [8, { APP: { sessionUuid: 's' }, INBOX2: { feeds: {} }, TUTORIAL: { isShown: true } }],
])('a copy of version %s is brought up to date', async (version, expected) => {
  await storeOldCopy(version, {
    APP: { sessionUuid: 's' },
    INBOX2: { feeds: {} },
    TUTORIAL: { isShown: true },
  });
  const { store } = await start();
  expect(store.getState()).toEqual({ ...initial, ...expected });
});

test('an update that is cut off while it writes leaves nothing in its older form', async () => {
  const before = await start();
  before.set({ TUTORIAL: { isShown: true } });
  before.say('a', 'one');
  await before.close();

  // Adds a point each time it runs, so the text shows how often a copy was updated: one. means
  // once, and one.. would mean twice.
  const addPoints = (state: object) => {
    const { CHATS } = state as State;
    return { ...state, CHATS: { a: { ...CHATS.a, text: `${CHATS.a?.text}.` } } };
  };
  const updated = await start(8, addPoints);
  const write = vi.spyOn(storage, 'setTogetherAsync').mockReturnValue(new Promise(() => undefined));
  // The first write reaches the device and later ones hang, as if the app ended right after it.
  write.mockImplementationOnce(setTogetherAsync);
  // Not awaited, because the flush in it may wait for a write that never ends.
  void updated.close();
  await vi.waitFor(() => expect(write).toHaveBeenCalled());
  write.mockReset();
  updated.persistor.pause();
  // The single point shows that the new text and the new version arrived in the same write. The
  // text alone would be updated again, and the version alone would leave the text without its
  // point.
  expect((await start(8, addPoints)).texts()).toEqual({ a: 'one.' });
});

test('a copy that holds no record where one belongs keeps nobody from starting', async () => {
  // A text where the slice should be an object: it is reported once, and the slice begins with its
  // initial value.
  await storeOldCopy(7, { TUTORIAL: 'damaged' });
  const { store } = await start();
  expect(store.getState()).toEqual(initial);
  expect(report).toHaveBeenCalledOnce();
});
