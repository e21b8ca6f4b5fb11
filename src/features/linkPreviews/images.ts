import { Image } from 'react-native';
import type { PreviewDataImage } from './previewData';

const LEAST_EDGE = 100;
const MOST_RATIO = 10;
const SIZE_TIMEOUT = 5000;

export const getImageSize = (url: string) =>
  new Promise<{ width: number; height: number }>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('The picture took too long')), SIZE_TIMEOUT);
    const settle = <Value>(tell: (value: Value) => void, value: Value) => {
      clearTimeout(timer);
      tell(value);
    };
    Image.getSize(
      url,
      (width, height) => settle(resolve, { width, height }),
      (error) => settle(reject, error),
    );
  });

/** Nothing for icons, rules and banners, nor for what can't be loaded. */
export const getPreviewDataImage = async (url?: string): Promise<PreviewDataImage | undefined> => {
  if (!url) return undefined;
  const { width, height } = await getImageSize(url).catch(() => ({ width: 0, height: 0 }));
  const [short, long] = [Math.min(width, height), Math.max(width, height)];
  return short > LEAST_EDGE && long < short * MOST_RATIO ? { url, width, height } : undefined;
};

/** A relative source is simply put behind the page's address. */
export const getActualImageUrl = (pageAddress: string, source?: string): string | undefined => {
  const path = source?.trim();
  if (!path || path.startsWith('data')) return undefined;
  if (path.startsWith('//')) return `https:${path}`;
  if (path.startsWith('http')) return path;
  return `${pageAddress.replace(/\/$/, '')}/${path.replace(/^\//, '')}`;
};
