import { managedNonce, randomBytes } from '@noble/ciphers/utils.js';
import { type Database, openDatabase } from './database';
import { ENTRY_PREFIX } from './keptLogin';
import { createMemoryVault, type Vault } from './memoryVault';
import { createUuid } from './uuid';

/** Names the key that the entries are written with; it changes with every wipe. */
const GENERATION = 'corvana.generation';
const KEYS = 'keys';
const NONCE_LENGTH = 12;
/** In letters. Larger entries are lists that nobody asks for at the start. */
const MOST_OPENED_ASIDE = 1000;

type Bytes = Uint8Array<ArrayBuffer>;

interface StoredKeys {
  generation: string;
  /** Can't be read out of the browser, only used in it. */
  wrappingKey: CryptoKey;
  dataKey: Bytes;
}

/** It works out its tables as it is loaded, and most starts are over before anything is written. */
const loadCipher = () => (require('@noble/ciphers/aes.js') as typeof import('@noble/ciphers/aes.js')).gcm;

const encoder = new TextEncoder();
const decoder = new TextDecoder();

const bytesToText = (bytes: Uint8Array) => Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
const textToBytes = (text: string) => Uint8Array.from(text, (letter) => letter.charCodeAt(0));

/** The same form as the cipher of `seal`, made by the browser beside the page's own work. */
const sealAside = async (key: CryptoKey, bytes: Bytes): Promise<Bytes> => {
  const iv = randomBytes(NONCE_LENGTH);
  const sealed = new Uint8Array(await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, bytes));
  const whole = new Uint8Array(NONCE_LENGTH + sealed.length);
  whole.set(iv);
  whole.set(sealed, NONCE_LENGTH);
  return whole;
};

const unsealAside = async (key: CryptoKey, sealed: Bytes): Promise<Bytes> =>
  new Uint8Array(
    await crypto.subtle.decrypt(
      { name: 'AES-GCM', iv: sealed.subarray(0, NONCE_LENGTH) },
      key,
      sealed.subarray(NONCE_LENGTH),
    ),
  );

const wrap = async (dataKey: Bytes): Promise<Pick<StoredKeys, 'wrappingKey' | 'dataKey'>> => {
  const wrappingKey = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  return { wrappingKey, dataKey: await sealAside(wrappingKey, dataKey) };
};

const ownEntries = () => Object.keys(localStorage).filter((name) => name.startsWith(ENTRY_PREFIX));

/** The entries of one browser profile: small ones in `localStorage`, large ones in the database. */
export const createVault = async (database: Database): Promise<Vault> => {
  let generation = '';
  let dataKey: Bytes;
  let keyForLarge: Promise<CryptoKey>;

  const takeKey = (name: string, key: Bytes) => {
    generation = name;
    dataKey = key;
    keyForLarge = crypto.subtle.importKey('raw', key, 'AES-GCM', false, ['encrypt', 'decrypt']);
  };

  // Another window may have logged out since: what this one still knows must not come back.
  const isCurrent = () => localStorage.getItem(GENERATION) === generation;

  const seal = (text: string) => managedNonce(loadCipher())(dataKey).encrypt(encoder.encode(text));

  const unseal = (sealed: string) =>
    decoder.decode(managedNonce(loadCipher())(dataKey).decrypt(textToBytes(sealed)));

  /** The login token is read for every call. */
  const opened = new Map<string, { sealed: string; text: string }>();

  /** The browser reads them sooner than this page could, which then needs no cipher of its own to begin. */
  const openAside = async (name: string) => {
    const sealed = localStorage.getItem(name) ?? '';
    if (sealed.length > MOST_OPENED_ASIDE) return;
    const bytes = await unsealAside(await keyForLarge, textToBytes(sealed)).catch(() => undefined);
    if (bytes) opened.set(name.slice(ENTRY_PREFIX.length), { sealed, text: decoder.decode(bytes) });
  };

  let lastTurn = 0;
  /** Of each entry, the turn of its newest text. One that is encrypted late must not replace it. */
  const turns = new Map<string, number>();

  const vault: Vault = {
    read: (key) => {
      const sealed = localStorage.getItem(ENTRY_PREFIX + key);
      if (sealed === null || !isCurrent()) return null;
      if (opened.get(key)?.sealed !== sealed) opened.set(key, { sealed, text: unseal(sealed) });
      return opened.get(key)?.text;
    },
    write: (key, text) => {
      if (isCurrent()) localStorage.setItem(ENTRY_PREFIX + key, bytesToText(seal(text)));
    },
    remove: (key) => localStorage.removeItem(ENTRY_PREFIX + key),
    readLarge: async (key) => {
      const sealed = await database.get<Bytes>(key);
      return sealed && decoder.decode(await unsealAside(await keyForLarge, sealed));
    },
    writeLarge: async (texts) => {
      lastTurn += 1;
      const turn = lastTurn;
      const begunIn = generation;
      const names = Object.keys(texts);
      // A page that goes away may not live to see the answer of another thread.
      const sealText = async (text: string) =>
        document.hidden ? seal(text) : sealAside(await keyForLarge, encoder.encode(text));
      const sealed = await Promise.all(names.map((name) => texts[name] && sealText(texts[name])));
      const values = names.map((name, place) => [name, sealed[place] || undefined] as const);
      if (begunIn !== generation || !isCurrent()) return;
      const newest = values.filter(([name]) => turn > (turns.get(name) ?? 0));
      for (const [name] of newest) turns.set(name, turn);
      if (newest.length > 0) await database.put(Object.fromEntries(newest));
    },
    clear: async () => {
      const key = randomBytes(32);
      const name = createUuid();
      takeKey(name, key);
      // From this line on the stored keys are void, so that the next start finishes what fails here.
      localStorage.setItem(GENERATION, generation);
      for (const name of ownEntries()) localStorage.removeItem(name);
      opened.clear();
      const [keys] = await Promise.all([wrap(key), database.clear()]);
      // Of two at once, the earlier may end last, and its key opens nothing any more.
      if (name === generation && isCurrent()) await database.put({ [KEYS]: { generation, ...keys } });
    },
    close: () => {
      generation = '';
    },
  };

  const stored = await database.get<StoredKeys>(KEYS);
  const isValid = stored && stored.generation === localStorage.getItem(GENERATION);
  // A damaged key is as good as none.
  const key = isValid && (await unsealAside(stored.wrappingKey, stored.dataKey).catch(() => undefined));
  if (!key) {
    await vault.clear();
    return vault;
  }
  takeKey(stored.generation, key);
  await Promise.all(ownEntries().map(openAside));
  return vault;
};

export const openVault = async (): Promise<Vault> => {
  // Pages served over plain http from another machine have no cipher; they keep nothing.
  if (!globalThis.indexedDB || !globalThis.crypto?.subtle) return createMemoryVault();
  return createVault(await openDatabase('corvana'));
};
