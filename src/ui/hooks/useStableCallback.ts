import { useCallback } from 'react';
import { useSyncedRef } from './refs';

/** One function for the component's whole life, which does what the callback of the latest render does. */
export const useStableCallback = <Args extends unknown[], Result>(callback: (...args: Args) => Result) => {
  const latest = useSyncedRef(callback);
  return useCallback((...args: Args) => latest.current(...args), [latest]);
};
