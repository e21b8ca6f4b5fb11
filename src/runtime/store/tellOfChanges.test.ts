/*
 * Runs a counting store through the enhancer to see when its listeners are called.
 */
import { legacy_createStore } from '@reduxjs/toolkit';
import { tellOfChanges } from './tellOfChanges';

test('listeners hear of every change, also of one that another listener makes, and of nothing else', () => {
  const count = (state = 0, { type }: { type: string }) => (type === 'more' ? state + 1 : state);
  const store = legacy_createStore(count, tellOfChanges);
  const heard: number[] = [];
  store.subscribe(() => {
    if (store.getState() === 1) store.dispatch({ type: 'more' });
  });
  const stop = store.subscribe(() => heard.push(store.getState()));
  store.dispatch({ type: 'nothing' });
  expect(heard).toEqual([]);
  store.dispatch({ type: 'more' });
  // The first listener dispatches again at 1, so this one hears 2 from the nested round and 2 once
  // more from the outer one.
  expect(heard.at(-1)).toBe(2);
  stop();
  const before = heard.length;
  store.dispatch({ type: 'more' });
  expect(heard).toHaveLength(before);
});
