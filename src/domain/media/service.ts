/*
 * Uploads a local file to the media service under a name that is given or read from its path.
 */
import { readFileToSend } from '@/base/device/files';
import { post } from '@/base/http';
import { CVN_MEDIA_ROOT_URL } from '@/base/settings';
import { MediaItem } from '@/models/media';

const UPLOAD_PATH = '/api/v1/upload/';

/** In a browser the extension stands behind a "#". */
const nameFromPath = (path: string) => {
  const [address = '', extension = ''] = path.slice(path.lastIndexOf('/') + 1).split('#');
  return `${address.split('?')[0]}${extension}`;
};

/** Sends a whole local file. */
export const postMedia = async (path: string, type?: string | null, name?: string) => {
  const reply = await post<object>(`${CVN_MEDIA_ROOT_URL}${UPLOAD_PATH}`, {
    file: await readFileToSend(path),
    type: type ?? null,
    name: name ?? nameFromPath(path),
  });
  // A missing reply gives a null result without errors, so callers must check both.
  return {
    result: reply?.result ? MediaItem.fromApiData(reply.result) : null,
    errors: reply?.errors ?? [],
  };
};
