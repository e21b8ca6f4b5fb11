import { useSyncExternalStore } from 'react';

/** State outside of React: timers and callbacks read it as it is now, and a view redraws only for its own share. */
export const createObservable = <State extends object>(initial: State) => {
  let state = initial;
  const listeners = new Set<() => void>();
  return {
    get: () => state,
    set(change: Partial<State>) {
      if ((Object.keys(change) as (keyof State)[]).every((field) => change[field] === state[field])) return;
      state = { ...state, ...change };
      for (const listener of listeners) listener();
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
};

type Observable<State extends object> = ReturnType<typeof createObservable<State>>;

/** `read` must give the same value for as long as nothing has changed. */
export const useObserved = <State extends object, Value>(
  of: Observable<State>,
  read: (state: State) => Value,
) => useSyncExternalStore(of.subscribe, () => read(of.get()));
