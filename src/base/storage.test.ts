import type { Database } from './device/database';
import { createVault } from './device/vault.web';
import { clearAndReinitializeStorage, openStorage, STORAGE_KEYS, storage } from './storage';

const { AUTH_TOKEN, DEVICE_ID, RECENT_EMOJIS, USER_ID, IMAGE_PREVIEW_CACHE } = STORAGE_KEYS;

/** Lives as long as a browser profile would; `failure` makes the next changes fail. */
const createProfile = () => {
  const entries = new Map<string, unknown>();
  const profile = { entries, failure: null as Error | null };
  const change = async (act: () => void) => {
    if (profile.failure) throw profile.failure;
    act();
  };
  const database: Database = {
    get: async (name) => entries.get(name) as never,
    put: (values) =>
      change(() => {
        for (const [name, value] of Object.entries(values)) entries.set(name, value);
      }),
    clear: () => change(() => entries.clear()),
  };
  return Object.assign(profile, { database });
};

beforeEach(() => localStorage.clear());

test('each kind of value comes back as it went in, and absent ones as nothing', async () => {
  await openStorage();
  await storage.setIntAsync(USER_ID, 0);
  storage.setArray(RECENT_EMOJIS, ['👍']);
  storage.setMap(IMAGE_PREVIEW_CACHE, { 'https://a.example': { title: 'A' } });
  await storage.setStringAsync('root', '{"large":true}');
  expect(storage.getInt(USER_ID)).toBe(0);
  expect(storage.getArray(RECENT_EMOJIS)).toEqual(['👍']);
  expect(storage.getMap(IMAGE_PREVIEW_CACHE)).toEqual({ 'https://a.example': { title: 'A' } });
  expect(await storage.getStringAsync('root')).toBe('{"large":true}');

  await clearAndReinitializeStorage();
  expect(storage.getInt(USER_ID)).toBeNull();
  expect(storage.getArray(RECENT_EMOJIS)).toBeNull();
  expect(await storage.getStringAsync('root')).toBeNull();
});

test('what the browser keeps outlives a restart and is not readable as text', async () => {
  const { database, entries } = createProfile();
  const vault = await createVault(database);
  vault.write(AUTH_TOKEN, 'secret-tökën');
  await vault.writeLarge({ root: 'patient in bed 7' });

  const restarted = await createVault(database);
  expect(restarted.read(AUTH_TOKEN)).toBe('secret-tökën');
  expect(await restarted.readLarge('root')).toBe('patient in bed 7');

  const kept =
    Object.values(localStorage).join() + new TextDecoder('latin1').decode(entries.get('root') as Uint8Array);
  expect(kept).not.toMatch(/secret|patient/);
});

test('of several writes of a large text the last one stays, also when the page goes away', async () => {
  const { database } = createProfile();
  const vault = await createVault(database);
  const early = vault.writeLarge({ root: 'early' });
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  await vault.writeLarge({ root: 'late' });
  await early;
  vi.restoreAllMocks();
  expect(await vault.readLarge('root')).toBe('late');
});

test('what belongs together is kept together, although a later write that fails names some of it, too', async () => {
  const { database } = createProfile();
  const vault = await createVault(database);
  const { put } = database;
  database.put = async (values) => {
    if ('photos' in values) throw new Error('disk full');
    return put(values);
  };
  // Encrypts at once, and the other write a moment later.
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  const message = vault.writeLarge({ index: 'chats', chats: 'sent' });
  vi.restoreAllMocks();
  const photos = vault.writeLarge({ index: 'chats', photos: 'large' });
  await expect(photos).rejects.toThrow('disk full');
  await message;
  expect([await vault.readLarge('index'), await vault.readLarge('chats')]).toEqual(['chats', 'sent']);
});

test('a wipe leaves nothing, and keeps what is written right after it', async () => {
  const { database } = createProfile();
  const vault = await createVault(database);
  vault.write(AUTH_TOKEN, 'old');
  await vault.writeLarge({ root: 'old' });
  const old = { ...localStorage };

  const wiped = vault.clear();
  vault.write(DEVICE_ID, 'new');
  await wiped;
  const restarted = await createVault(database);
  expect(restarted.read(AUTH_TOKEN)).toBeNull();
  expect(await restarted.readLarge('root')).toBeUndefined();
  expect(restarted.read(DEVICE_ID)).toBe('new');

  localStorage.setItem(`corvana:${AUTH_TOKEN}`, old[`corvana:${AUTH_TOKEN}`] ?? '');
  expect(() => restarted.read(AUTH_TOKEN)).toThrow();
});

test('the next start finishes a wipe that failed', async () => {
  const profile = createProfile();
  const vault = await createVault(profile.database);
  vault.write(AUTH_TOKEN, 'old');
  await vault.writeLarge({ root: 'old' });
  profile.failure = new Error('disk full');
  await expect(vault.clear()).rejects.toThrow('disk full');
  expect(vault.read(AUTH_TOKEN)).toBeNull();

  profile.failure = null;
  const restarted = await createVault(profile.database);
  expect(restarted.read(AUTH_TOKEN)).toBeNull();
  expect(await restarted.readLarge('root')).toBeUndefined();
});

test('a second window keeps out once the first has wiped the store', async () => {
  const { database } = createProfile();
  const first = await createVault(database);
  const second = await createVault(database);
  await first.clear();
  second.write(AUTH_TOKEN, 'old');
  await second.writeLarge({ root: 'old' });
  expect(first.read(AUTH_TOKEN)).toBeNull();
  expect(await first.readLarge('root')).toBeUndefined();
});

test('a damaged key is replaced, and the next login is kept', async () => {
  const { database, entries } = createProfile();
  await createVault(database);
  (entries.get('keys') as { dataKey: Uint8Array }).dataKey.reverse();
  (await createVault(database)).write(AUTH_TOKEN, 'new');
  expect((await createVault(database)).read(AUTH_TOKEN)).toBe('new');
});
