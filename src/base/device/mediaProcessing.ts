import { File, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import { getImageMetaData, getRealPath, Image, Video } from 'react-native-compressor';
import { textAt } from '@/base/traces/bytes';
import { createUuid } from './uuid';

export const DEFAULT_QUALITY = 0.8;
export const DEFAULT_FORMAT = 'jpg';
export const MAX_IMAGE_WIDTH_ORIGINAL = 8192;
export const MAX_IMAGE_HEIGHT_ORIGINAL = 8192;

/** `maxSize` in pixels of the longer side; files below 16 megabytes stay as they are. */
const VIDEO_SETTINGS = { compressionMethod: 'auto', maxSize: 1280, minimumFileSizeForCompress: 16 } as const;

/** Encodes the picture anew, within the given size, and gives the new file's address. */
export const resizeImage = (
  uri: string,
  maxWidth = MAX_IMAGE_WIDTH_ORIGINAL,
  maxHeight = MAX_IMAGE_HEIGHT_ORIGINAL,
  output: 'jpg' | 'png' = DEFAULT_FORMAT,
  input: 'uri' | 'base64' = 'uri',
  quality = DEFAULT_QUALITY,
  returnableOutputType: 'uri' | 'base64' = 'uri',
): Promise<string> =>
  Image.compress(uri, { maxWidth, maxHeight, output, input, quality, returnableOutputType });

const processOnIos = async (uri: string) => {
  // This also reads the system's own format, in which the picker hands over most photos.
  const path = await getRealPath(uri, 'image');
  // A smaller picture would be enlarged to the limits, which takes more memory than some phones give an app.
  const { ImageWidth, ImageHeight } = await getImageMetaData(path);
  const longerSide = Math.max(ImageWidth, ImageHeight);
  return Image.compress(path, {
    compressionMethod: 'manual',
    maxWidth: Math.min(longerSide, MAX_IMAGE_WIDTH_ORIGINAL),
    maxHeight: Math.min(longerSide, MAX_IMAGE_HEIGHT_ORIGINAL),
  });
};

/** The format in which many phones keep their photos, and which few others can draw. */
const isHeic = async (uri: string) => textAt(await new File(uri).bytes(), 4) === 'ftyp';

const processOnAndroid = async (uri: string) => {
  const path = uri.startsWith('file://') ? uri : await getRealPath(uri, 'image');
  const packed = await resizeImage(path);
  if (!(await isHeic(packed))) return packed;
  // The JPEG is larger, so the library has given the photo back as it was. It never does when asked for the content.
  const [width, height] = [MAX_IMAGE_WIDTH_ORIGINAL, MAX_IMAGE_HEIGHT_ORIGINAL];
  const jpeg = await resizeImage(path, width, height, DEFAULT_FORMAT, 'uri', DEFAULT_QUALITY, 'base64');
  const file = new File(Paths.cache, `${createUuid()}.${DEFAULT_FORMAT}`);
  file.write(jpeg, { encoding: 'base64' });
  return file.uri;
};

/** Whatever the system's picker hands over is encoded anew on its way. */
export const canDraw = async (_uri: string): Promise<boolean> => true;

export const processImage = (uri: string): Promise<string> =>
  Platform.OS === 'ios' ? processOnIos(uri) : processOnAndroid(uri);

export const processVideo = async (uri: string): Promise<string> =>
  Video.compress(await getRealPath(uri, 'video'), VIDEO_SETTINGS);
