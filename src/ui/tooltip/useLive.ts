import { useEffect, useState, useSyncExternalStore } from 'react';

export interface Live<Value> {
  get(): Value;
  subscribe(listener: () => void): () => void;
}

/** Lets what is drawn elsewhere, like a view in the overlay host, follow the values of this component. */
export const useLive = <Value>(value: Value): Live<Value> => {
  const [live] = useState(() => {
    let current = value;
    const listeners = new Set<() => void>();
    return {
      get: () => current,
      set: (next: Value) => {
        current = next;
        for (const listener of listeners) listener();
      },
      subscribe: (listener: () => void) => {
        listeners.add(listener);
        return () => {
          listeners.delete(listener);
        };
      },
    };
  });
  useEffect(() => live.set(value), [live, value]);
  return live;
};

export const useLiveValue = <Value>({ get, subscribe }: Live<Value>): Value =>
  useSyncExternalStore(subscribe, get);
