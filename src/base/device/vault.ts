import * as SecureStore from 'expo-secure-store';
import { createMMKV, deleteMMKV } from 'react-native-mmkv';
import { type Vault, writeEach } from './memoryVault';
import { createUuid } from './uuid';

const STORE = 'corvana';
const KEY_NAME = 'corvana.vault-key';

/** A message may start the app while the device is locked, and it must not look signed out from then on. */
const ACCESS = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** 32 characters, the longest key that the store takes. */
const createKey = () => createUuid().replaceAll('-', '');

/** The system's key chain holds the key, the app's own folder the encrypted entries. */
export const openVault = async (): Promise<Vault> => {
  let encryptionKey = await SecureStore.getItemAsync(KEY_NAME);
  if (!encryptionKey) {
    // Without a key the entries are from an interrupted wipe or an earlier installation.
    deleteMMKV(STORE);
    encryptionKey = createKey();
    await SecureStore.setItemAsync(KEY_NAME, encryptionKey, ACCESS);
  }
  const entries = createMMKV({ id: STORE, encryptionKey, encryptionType: 'AES-256' });

  const read = (key: string) => entries.getString(key);
  const write = (key: string, text: string) => entries.set(key, text);
  const remove = (key: string) => {
    entries.remove(key);
  };
  return {
    read,
    write,
    remove,
    readLarge: async (key) => read(key),
    // In one go, so that the app can't be ended in between.
    writeLarge: async (texts) => writeEach(texts, { write, remove }),
    clear: async () => {
      // Should anything fail from here on, the next start finds no key and finishes the wipe.
      const keyGone = SecureStore.deleteItemAsync(KEY_NAME);
      entries.clearAll();
      const key = createKey();
      entries.encrypt(key, 'AES-256');
      await keyGone;
      await SecureStore.setItemAsync(KEY_NAME, key, ACCESS);
    },
  };
};
