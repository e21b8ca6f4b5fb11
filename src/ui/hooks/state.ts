import { type RefObject, useCallback, useEffect, useMemo, useRef, useState } from 'react';

type Setter<Value> = (value: Value) => void;

// React calls a function given to its setter; wrapping keeps values that are functions themselves.
const usePlainState = <Value>(initial: Value): [Value, Setter<Value>] => {
  const [state, setState] = useState<Value>(() => initial);
  return [state, useCallback((value: Value) => setState(() => value), [])];
};

/** The setter writes the ref at once: whoever reads it in the same turn sees the new value. */
export const useStateAndRef = <Value>(initial: Value): [Value, Setter<Value>, RefObject<Value>] => {
  const [state, setState] = usePlainState(initial);
  const ref = useRef(initial);
  const set = useCallback(
    (value: Value) => {
      ref.current = value;
      setState(value);
    },
    [setState],
  );
  return useMemo(() => [state, set, ref], [state, set]);
};

/** State that follows a property, one render late, and may be set freely in between. */
export const useSyncedState = <Value>(value: Value): [Value, Setter<Value>] => {
  const [state, setState] = usePlainState(value);
  useEffect(() => setState(value), [value, setState]);
  return useMemo(() => [state, setState], [state, setState]);
};

export const useSyncedStateAndRef = <Value>(value: Value): [Value, Setter<Value>, RefObject<Value>] => {
  const [state, setState] = useSyncedState(value);
  const ref = useRef(state);
  ref.current = state;
  const set = useCallback(
    (next: Value) => {
      ref.current = next;
      setState(next);
    },
    [setState],
  );
  return useMemo(() => [state, set, ref], [state, set]);
};
