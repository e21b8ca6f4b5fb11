import type { StoreEnhancer } from '@reduxjs/toolkit';

/** Most actions only start a workflow. Then no listener is called: each of a thousand would find nothing new. */
export const tellOfChanges: StoreEnhancer = (createStore) => (reducer, preloadedState) => {
  const store = createStore(reducer, preloadedState);
  const listeners = new Set<() => void>();
  let told = store.getState();
  store.subscribe(() => {
    if (told === store.getState()) return;
    told = store.getState();
    for (const listener of [...listeners]) listener();
  });
  return {
    ...store,
    subscribe(listener) {
      const own = () => listener();
      listeners.add(own);
      return () => void listeners.delete(own);
    },
  };
};
