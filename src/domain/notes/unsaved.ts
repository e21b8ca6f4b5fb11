import { STORAGE_KEYS, storage } from '@/base/storage';

// The editor's page stores a note itself, but is gone once it is closed. So it leaves with the app whatever the
// service has not confirmed: the JSON text of a call that can be made any number of times.

/** By note uuid. */
export const unsavedChanges = () => storage.getMap<string>(STORAGE_KEYS.UNSAVED_NOTES) ?? {};

export const setUnsavedChanges = (noteUuid: string, changes: string | undefined) =>
  storage.setMap(STORAGE_KEYS.UNSAVED_NOTES, { ...unsavedChanges(), [noteUuid]: changes });
