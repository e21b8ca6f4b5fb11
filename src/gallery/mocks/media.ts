import { CVN_MEDIA_ROOT_URL, rootUrl } from '@/base/settings';

// Files that the local service holds, so that the gallery works without a network.
export const picturePath = (name: string, size = 'original') => `/media/img/${name}_${size}.jpg`;
export const pictureUrl = (name: string, size?: string) => `${CVN_MEDIA_ROOT_URL}${picturePath(name, size)}`;

export const IMAGE_A = pictureUrl('ecg');
export const IMAGE_B = pictureUrl('chest');
export const PACK_EMBLEM = `${CVN_MEDIA_ROOT_URL}/media/img/pack-patterns_original.png`;
export const PDF_URL = `${CVN_MEDIA_ROOT_URL}/media/pdf/lab-report.pdf`;
export const VIDEO_URL = `${rootUrl}/videos/introduction.mp4`;
export const VIDEO_STILL_PATH = '/media/img/video_still.jpg';
