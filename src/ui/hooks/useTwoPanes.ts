import { useSyncExternalStore } from 'react';
import { hasTwoPanes, onPanesChange } from '@/base/device/panes';

/** For what is drawn otherwise with two panes than with one. The window may be turned, widened or narrowed. */
export const useTwoPanes = () => useSyncExternalStore(onPanesChange, hasTwoPanes);
