import { File, Paths } from 'expo-file-system';
import { Asset } from 'expo-media-library';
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
  signal?: AbortSignal,
): Promise<LocalCopy> => {
  const name = extension ? `${createUuid()}.${extension}` : createUuid();
  const file = await File.downloadFileAsync(url, new File(Paths.cache, name), { signal });
  return { uri: file.uri, release: () => file.delete() };
};

export const saveToGallery = async (url: string, kind: FileKind) => {
  const copy = await fetchLocalCopy(url, kind);
  try {
    await Asset.create(copy.uri);
  } finally {
    copy.release();
  }
};
