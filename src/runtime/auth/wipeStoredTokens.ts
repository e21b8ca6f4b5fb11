/*
 * Deletes the stored login token and leaves the state alone.
 */
import { STORAGE_KEYS, storage } from '@/base/storage';

export const wipeStoredTokens = () => {
  storage.removeItem(STORAGE_KEYS.AUTH_TOKEN);
};
