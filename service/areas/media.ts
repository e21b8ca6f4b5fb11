import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { basename, extname, join } from 'node:path';
import { HERE } from '../origin';
import { found, NO_RIGHT, Refusal } from '../refusal';
import { type Area, get, post, RawAnswer, TopLevel } from '../router';
import type { State } from '../state';

interface Upload {
  content: Buffer;
  type: string;
  ownerId?: number;
  /** Profile photos are loaded without a token. */
  isPublic?: true;
}

declare module '../state' {
  interface State {
    /** File name → what was uploaded under it. */
    uploads: Map<string, Upload>;
  }
}

const FOLDER = join(__dirname, '../seed/media');

/** Nothing here can decode a video, so all have the same still. */
const VIDEO_STILL: Upload = {
  content: readFileSync(join(FOLDER, 'img/video_still.jpg')),
  type: 'image/jpeg',
};

export const IMAGE = 1;
const VIDEO = 2;
const PDF = 3;
const KINDS: Record<string, { mime: string; mediaType: number; folder: string }> = {
  png: { mime: 'image/png', mediaType: IMAGE, folder: 'img' },
  jpg: { mime: 'image/jpeg', mediaType: IMAGE, folder: 'img' },
  jpeg: { mime: 'image/jpeg', mediaType: IMAGE, folder: 'img' },
  heic: { mime: 'image/heic', mediaType: IMAGE, folder: 'img' },
  gif: { mime: 'image/gif', mediaType: IMAGE, folder: 'img' },
  webp: { mime: 'image/webp', mediaType: IMAGE, folder: 'img' },
  mp4: { mime: 'video/mp4', mediaType: VIDEO, folder: 'vid' },
  mov: { mime: 'video/quicktime', mediaType: VIDEO, folder: 'vid' },
  mpg: { mime: 'video/mpeg', mediaType: VIDEO, folder: 'vid' },
  mpeg: { mime: 'video/mpeg', mediaType: VIDEO, folder: 'vid' },
  webm: { mime: 'video/webm', mediaType: VIDEO, folder: 'vid' },
  pdf: { mime: 'application/pdf', mediaType: PDF, folder: 'pdf' },
};
const SIZES = ['large', 'medium', 'small', 'thumbnail', 'optimized'];

const extensionOf = (name: string) => extname(name).slice(1).toLowerCase();

/** The kind of a file by its name, or by its type when the name tells nothing. */
function kindOf(name: string, type: string | undefined) {
  const extension = extensionOf(name);
  const byName = Object.hasOwn(KINDS, extension) && KINDS[extension];
  if (byName) return { extension, ...byName };
  const mime = type === 'image/jpg' ? 'image/jpeg' : type;
  const byType = Object.entries(KINDS).find(([, kind]) => kind.mime === mime);
  if (!byType)
    throw new Refusal('File type not supported', 'Please choose a picture, a video or a PDF file.');
  return { extension: byType[0], ...byType[1] };
}

const fileNameOf = (id: string, extension: string) =>
  `${id}${KINDS[extension]?.mediaType === IMAGE ? '_original' : ''}.${extension}`;

/** The media record of a stored file. All sizes of a picture are served from the one original. */
function mediaRecord(fileName: string, name = fileName, id: string = fileName) {
  const kind = kindOf(fileName, undefined);
  const path = `/media/${kind.folder}/${fileName}`;
  const sizes = kind.mediaType === IMAGE && fileName.includes('_original.') ? SIZES : [];
  return {
    id,
    name,
    mime_type: kind.mime,
    media_type: kind.mediaType,
    original: `${HERE}${path}`,
    variants: sizes.map((variant) => ({
      variant,
      mime: kind.mime,
      filename: fileName.replace('_original.', `_${variant}.`),
      url: path.replace('_original.', `_${variant}.`),
    })),
    pos: 0,
  };
}

/** Of files of the seed, in their order. */
export const mediaRecords = (files: string[] = []) =>
  files.map((file, pos) => ({ ...mediaRecord(file), pos }));

const SIZE_SUFFIX = /_(large|medium|nano|small|thumbnail|tiny|optimized)(?=\.\w+$)/;

/** The seed's photos of people, groups and AIs, the emblems of its packs, and icons. */
const PUBLIC_FILE = /^(person-|group-|machine-|pack-|pdf_icon)/;
/** Stands in for foreign sites: the seed's pictures, as link previews show them. */
export const FOREIGN_FOLDER = 'foreign';

/** From now on anybody may load the upload at this address. Only whoever made it can decide so. */
export function publishUpload(state: State, address: string, userId: number) {
  const upload = state.uploads.get(basename(address));
  if (!upload || upload.isPublic) return;
  if (upload.ownerId !== userId)
    throw new Refusal('Photo not found', 'Please upload the photo first.', NO_RIGHT);
  upload.isPublic = true;
}

// Players and downloads go by the status.
const noFile = () => new Refusal('File not found', 'It may have been deleted.', undefined, 404);

// An image element cannot send headers, so the app may add the token to the address.
const FILE_QUERY = { auth_token: 'text?', user_agent: 'text?', USER_AGENT: 'text?' } as const;
const VARIANT_QUERY = {
  ...FILE_QUERY,
  variant: 'text?',
  mime: 'text?',
  filename: 'text?',
  url: 'text?',
} as const;

export const media: Area = {
  seed(state) {
    state.uploads = new Map();
  },
  routes: [
    post(
      '/api/v1/upload/',
      { body: { file: 'text', type: 'text?', name: 'text?' } },
      ({ state, me, body: { file, type, name = '' } }) => {
        const kind = kindOf(name, type);
        const content = Buffer.from(file, 'base64');
        if (content.length === 0 || /[^\w+/=\s]/.test(file.slice(0, 200)))
          throw new Refusal('File not readable', 'The file arrived damaged or empty. Please try again.');
        const id = randomUUID();
        const fileName = fileNameOf(id, kind.extension);
        state.uploads.set(fileName, { content, type: kind.mime, ownerId: me.id });
        if (kind.mediaType === VIDEO) state.uploads.set(`${id}.jpg`, VIDEO_STILL);
        return mediaRecord(fileName, basename(name) || fileName, id);
      },
    ),
    get(
      '/media/{folder}/{file}',
      { open: true, query: FILE_QUERY },
      async ({ service, state, caller, params, query }) => {
        const { folder, file } = params;
        if (!/^\w+$/.test(folder) || !/^[\w-]+(\.\w+)+$/.test(file)) throw noFile();
        const original = file.replace(SIZE_SUFFIX, '_original');
        const upload = state.uploads.get(original);
        const isForeign = folder === FOREIGN_FOLDER;
        const isPublic = upload ? upload.isPublic : isForeign || PUBLIC_FILE.test(file);
        if (!isPublic && !caller && !service.userForToken(query.auth_token))
          throw new Refusal('Please log in', 'This file is open to members only.', undefined, 403);
        if (upload) return new RawAnswer(upload.content, upload.type, true);
        const content = await readFile(join(FOLDER, isForeign ? 'img' : folder, original)).catch(() => null);
        if (!content) throw noFile();
        return new RawAnswer(content, kindOf(original, undefined).mime);
      },
    ),
    // Where one size of a picture lies.
    get('/{uuid}/', { open: true, query: VARIANT_QUERY }, ({ state, params, query }) => {
      const original = Object.keys(KINDS)
        .map((extension) => fileNameOf(params.uuid, extension))
        .find((name) => state.uploads.has(name));
      const { original: url } = mediaRecord(found(original, 'File'));
      return new TopLevel({ url: query.variant ? url.replace('_original.', `_${query.variant}.`) : url });
    }),
  ],
};
