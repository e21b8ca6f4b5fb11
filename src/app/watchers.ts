import { generalSagas } from '@/runtime/general/workflow';
import type { Watcher } from '@/runtime/watchers';

/** Every feature's list of watchers, in the order in which the root workflow starts them. */
export const watchers: Watcher[] = [...generalSagas].flat();
