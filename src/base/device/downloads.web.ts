import type { FileKind, LocalCopy } from './downloads';

/** Some browsers read the file only after they have asked where it should go. */
const KEPT_FOR_SAVING = 60_000;

/** The copy has the app's own origin, so it gets the expected type: what calls itself a page must never run. */
export const fetchLocalCopy = async (
  url: string,
  { mimeType }: FileKind,
  signal?: AbortSignal,
): Promise<LocalCopy> => {
  // What people write and read goes before files.
  const answer = await fetch(url, { credentials: 'omit', priority: 'low', signal });
  if (answer.status !== 200) throw new Error(`The file was answered with status ${answer.status}`);
  const uri = URL.createObjectURL(
    new Blob([await answer.blob()], { type: mimeType ?? 'application/octet-stream' }),
  );
  return { uri, release: () => URL.revokeObjectURL(uri) };
};

/** A browser's gallery is its folder of downloads. */
export const saveToGallery = async (url: string, kind: FileKind) => {
  const copy = await fetchLocalCopy(url, kind);
  const name = /([\w-]+)[^/]*$/.exec(new URL(url, location.href).pathname)?.[1] ?? 'download';
  const download = kind.extension ? `${name}.${kind.extension}` : name;
  Object.assign(document.createElement('a'), { href: copy.uri, download }).click();
  setTimeout(copy.release, KEPT_FOR_SAVING);
};

export const saveDocument = async (url: string, kind: FileKind): Promise<boolean> => {
  await saveToGallery(url, kind);
  return true;
};
