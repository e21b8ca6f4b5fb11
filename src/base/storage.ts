import { createMemoryVault, type Texts, type Vault } from './device/memoryVault';
import { openVault } from './device/vault';
import { captureException } from './reports';
import { hideValue } from './secrets';

export const STORAGE_KEYS = {
  AUTH_TOKEN: 'AUTH_TOKEN',
  DEVICE_ID: 'DEVICE_ID',
  USER_ID: 'USER_ID',
  SESSION_UUID: 'SESSION_UUID',
  OPTIMISTIC_CHAT_ITEMS_ANDROID: 'OPTIMISTIC_CHAT_ITEMS_ANDROID',
  IMAGE_PREVIEW_CACHE: 'IMAGE_PREVIEW_CACHE',
  IMAGE_PREVIEW_KEY_TO_WIDTH: 'IMAGE_PREVIEW_KEY_TO_WIDTH',
  RECENT_EMOJIS: 'RECENT_EMOJIS',
  UNANSWERED_WISHES: 'UNANSWERED_WISHES',
  SENT_PAYMENTS: 'SENT_PAYMENTS',
  OPEN_CLAIMS: 'OPEN_CLAIMS',
  OWN_STEPS: 'OWN_STEPS',
  OWN_TEXT: 'OWN_TEXT',
  WAITING_LINK: 'WAITING_LINK',
  CLOCK_DIFFERENCE: 'CLOCK_DIFFERENCE',
  // The note editor's page finds its parameters under these names in its own storage.
  IS_MOBILE_WEBVIEW_ANDROID: 'IS_MOBILE_WEBVIEW_ANDROID',
  IS_MOBILE_WEBVIEW_IOS: 'IS_MOBILE_WEBVIEW_IOS',
  USER_AGENT: 'userAgent',
} as const;

type StorageKey = (typeof STORAGE_KEYS)[keyof typeof STORAGE_KEYS];

const smallKeys: ReadonlySet<string> = new Set(Object.values(STORAGE_KEYS));
const isSmall = (key: string): key is StorageKey => smallKeys.has(key);

let vault = createMemoryVault();

/** Small entries that the device doesn't hold, but that count until the app closes. */
const unkept = new Map<StorageKey, string>();

let reportFailure: () => void;
/** Ends when it first turns out that the device's storage is full, refused or silent. */
export const storageFailure = new Promise<void>((resolve) => {
  reportFailure = resolve;
});

/** In milliseconds. */
const OPENING_LIMIT = 8000;

const openInTime = () =>
  new Promise<Vault>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('The encrypted store did not open')), OPENING_LIMIT);
    openVault()
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });

/** To be awaited once, before the first read; from then on the small entries answer at once. */
export const openStorage = async (): Promise<void> => {
  try {
    vault = await openInTime();
  } catch (error) {
    // The app still works, but forgets everything when it closes.
    captureException(error);
  }
  if (vault.isFleeting) reportFailure();
  hideValue(storage.getString(STORAGE_KEYS.AUTH_TOKEN));
};

/** From now on another tab has the store, and what this one writes is lost. */
export const closeStorage = () => {
  vault.close?.();
  vault = createMemoryVault();
};

const read = (key: StorageKey): string | null => {
  try {
    return unkept.get(key) ?? vault.read(key) ?? null;
  } catch (error) {
    // An unreadable entry is as good as none, and would fail again at every start.
    captureException(error, { key });
    vault.remove(key);
    return null;
  }
};

const write = (key: StorageKey, text: string) => {
  if (key === STORAGE_KEYS.AUTH_TOKEN) hideValue(text);
  try {
    vault.write(key, text);
    unkept.delete(key);
  } catch (error) {
    captureException(error, { key, length: text.length });
    reportFailure();
    // What it was to replace must not come back at the next start.
    vault.remove(key);
    unkept.set(key, text);
  }
};

const writeLarge = (texts: Texts) =>
  vault.writeLarge(texts).catch((error) => {
    reportFailure();
    throw error;
  });

const remove = (key: StorageKey) => {
  unkept.delete(key);
  vault.remove(key);
};

const readJson = <Value>(key: StorageKey): Value | null => {
  const text = read(key);
  return text === null ? null : JSON.parse(text);
};

const writeJson = (key: StorageKey, value: unknown) => write(key, JSON.stringify(value));

/**
 * The encrypted store of this device. The keys of the table above are small entries; any other key
 * is a large text (the persisted state) and can only be read and written with the three that wait.
 */
export const storage = {
  getString: read,
  setString: write,
  getStringAsync: async (key: string): Promise<string | null> =>
    isSmall(key) ? read(key) : ((await vault.readLarge(key)) ?? null),
  setStringAsync: async (key: string, text: string): Promise<void> =>
    isSmall(key) ? write(key, text) : writeLarge({ [key]: text }),
  removeItem: async (key: string): Promise<void> =>
    isSmall(key) ? remove(key) : writeLarge({ [key]: null }),
  /** Large texts that belong together: all of them are kept, or none. */
  setTogetherAsync: writeLarge,
  getInt: (key: StorageKey) => readJson<number>(key),
  setIntAsync: async (key: StorageKey, value: number): Promise<void> => writeJson(key, value),
  getArray: <Entry>(key: StorageKey) => readJson<Entry[]>(key),
  setArray: (key: StorageKey, value: readonly unknown[]) => writeJson(key, value),
  getMap: <Value>(key: StorageKey) => readJson<Record<string, Value>>(key),
  setMap: (key: StorageKey, value: Readonly<Record<string, unknown>>) => writeJson(key, value),
};

/** Whoever closes the app from now on is signed out; calls that are under way still have their token. */
export const keepLoginInMemoryOnly = () => {
  const token = read(STORAGE_KEYS.AUTH_TOKEN);
  if (token) unkept.set(STORAGE_KEYS.AUTH_TOKEN, token);
  vault.remove(STORAGE_KEYS.AUTH_TOKEN);
};

/** Forgets everything, for good: after a logout nothing of the last user may be readable. */
export const clearAndReinitializeStorage = async (): Promise<void> => {
  // First and on its own, so that no failure below can sign the last user in again.
  vault.remove(STORAGE_KEYS.AUTH_TOKEN);
  unkept.clear();
  try {
    await vault.clear();
  } catch (error) {
    captureException(error);
  }
};
