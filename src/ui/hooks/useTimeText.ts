import { useSyncExternalStore } from 'react';

const MINUTE = 60_000;

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

const tellAll = () => {
  for (const listener of listeners) listener();
};

/** One timer for all: every row of a list tells a time. */
const everyMinute = (listener: () => void) => {
  if (listeners.size === 0) timer = setInterval(tellAll, MINUTE);
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
    if (listeners.size === 0) clearInterval(timer);
  };
};

/** A time as it reads now. What is left open overnight would pass yesterday's "2:07 PM" off as today's. */
export const useTimeText = (read: () => string | undefined) => useSyncExternalStore(everyMinute, read);
