import { useSyncExternalStore } from 'react';

interface LoggedAction {
  id: number;
  name: string;
  /** What the call was given, in a readable form. */
  details: string;
}

const LIMIT = 50;
const DETAILS_LENGTH = 200;

let actions: readonly LoggedAction[] = [];
let calls = 0;
const listeners = new Set<() => void>();

const publish = (next: readonly LoggedAction[]) => {
  actions = next;
  for (const listener of listeners) listener();
};

const isEvent = (value: unknown) => typeof value === 'object' && value !== null && 'nativeEvent' in value;

const describe = (value: unknown): string => {
  try {
    return JSON.stringify(value) ?? String(value);
  } catch {
    return String(value);
  }
};

/** A callback for a story's component: each call shows in the gallery's log. */
export const action =
  (name: string) =>
  (...args: unknown[]): void => {
    const given = args.filter((arg) => !isEvent(arg));
    const details = given.map(describe).join(', ').slice(0, DETAILS_LENGTH);
    publish([{ id: calls++, name, details }, ...actions].slice(0, LIMIT));
  };

export const clearActionLog = () => publish([]);

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

const read = () => actions;

/** The latest first. */
export const useActionLog = () => useSyncExternalStore(subscribe, read, read);

/** For a callback that a component needs, and whose calls are of no interest. */
export const ignore = () => {};
