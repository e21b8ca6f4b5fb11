import { generalSagas } from '@/runtime/general/workflow';
import { imageGallerySagas } from '@/runtime/media/workflow';
import { socketSagas } from '@/runtime/socket/workflow';
import type { Watcher } from '@/runtime/watchers';

/** Every feature's list of watchers, in the order in which the root workflow starts them. */
export const watchers: Watcher[] = [...generalSagas, ...imageGallerySagas, ...socketSagas];
