import { Directory, File, Paths } from 'expo-file-system';
import { Asset } from 'expo-media-library';
import { shareAsync } from 'expo-sharing';
import { Platform } from 'react-native';
import { createUuid } from './uuid';

export interface LocalCopy {
  uri: string;
  release(): void;
}

export interface FileKind {
  extension?: string | null;
  mimeType?: string | null;
}

/** Fails unless the whole file came. */
export const fetchLocalCopy = async (
  url: string,
  { extension }: FileKind,
  signal = new AbortController().signal,
): Promise<LocalCopy> => {
  const name = extension ? `${createUuid()}.${extension}` : createUuid();
  // Without a signal, Android copies the file on the thread that all calls go through, and holds them up.
  const file = await File.downloadFileAsync(url, new File(Paths.cache, name), { signal });
  // The system deletes such copies by itself when it needs the room.
  return { uri: file.uri, release: () => file.exists && file.delete() };
};

export const saveToGallery = async (url: string, kind: FileKind) => {
  const copy = await fetchLocalCopy(url, kind);
  try {
    await Asset.create(copy.uri);
  } finally {
    copy.release();
  }
};

/** The choice begins here: Android gives no app its downloads or the top folder, where it would begin by itself. */
const DOCUMENTS = 'content://com.android.externalstorage.documents/document/primary%3ADocuments';

/** Android's share sheet offers no folders. A file that has the same name there already stays as it is. */
const saveToFolder = async (url: string, kind: FileKind): Promise<boolean> => {
  const copy = await fetchLocalCopy(url, kind);
  try {
    const folder = await Directory.pickDirectoryAsync(DOCUMENTS);
    const content = await new File(copy.uri).bytes();
    folder.createFile(Paths.basename(url), kind.mimeType ?? null).write(content);
    return true;
  } catch (error) {
    if ((error as { code?: string }).code === 'ERR_PICKER_CANCELLED') return false;
    throw error;
  } finally {
    copy.release();
  }
};

/** In milliseconds. Another app may read the document some time after it was chosen. */
const KEPT_FOR_OTHERS = 600_000;

const underWay = new Set<string>();

/** Galleries take no documents, so the system asks where this one should go. Gives whether it is known to be there. */
export const saveDocument = async (url: string, kind: FileKind): Promise<boolean> => {
  if (underWay.has(url)) return false;
  underWay.add(url);
  try {
    if (Platform.OS === 'android') return await saveToFolder(url, kind);
    const copy = await fetchLocalCopy(url, kind);
    setTimeout(copy.release, KEPT_FOR_OTHERS);
    await shareAsync(copy.uri, { mimeType: kind.mimeType ?? undefined });
    return false;
  } finally {
    underWay.delete(url);
  }
};
