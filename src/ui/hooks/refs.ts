import { type DependencyList, type RefObject, useCallback, useEffect, useMemo, useRef } from 'react';
import { useSelector } from 'react-redux';
import type { AppState } from '@/runtime/store/state';

/** A ref that always holds the value of the latest render: for handlers and timers made earlier. */
export const useSyncedRef = <Value>(value: Value): RefObject<Value> => {
  const ref = useRef(value);
  ref.current = value;
  return ref;
};

/** True for as long as the component is there: an answer may come when the user has left. */
export const useIsMounted = () => {
  const isMounted = useRef(true);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
};

const usePair = <Value>(value: Value): [Value, RefObject<Value>] => {
  const ref = useSyncedRef(value);
  return useMemo(() => [value, ref], [value, ref]);
};

export const useMemoAndRef = <Value>(factory: () => Value, inputs: DependencyList) =>
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller lists the inputs
  usePair(useMemo(factory, inputs));

export const useCallbackAndRef = <Callback extends (...args: never[]) => unknown>(
  callback: Callback,
  inputs: DependencyList,
) => usePair(useCallback(callback, [callback, ...inputs]));

export const useSelectorAndRef = <Selected>(
  selector: (state: AppState) => Selected,
  isEqual?: (left: Selected, right: Selected) => boolean,
) => usePair(useSelector(selector, isEqual));

/**
 * Holds the value before the latest change, as seen by effects declared after this hook and by handlers.
 * After the first render it holds the first value.
 */
export const usePreviousValueRef = <Value>(value: Value): RefObject<Value | undefined> => {
  const latest = useRef(value);
  const previous = useRef<Value | undefined>(undefined);
  useEffect(() => {
    previous.current = latest.current;
    latest.current = value;
  }, [value]);
  return previous;
};

/** Tells the newest `listener` after each render that changed the value; the first value is no change. */
export const useChangeEffect = <Value>(value: Value, listener: (value: Value) => void) => {
  const told = useRef(value);
  useEffect(() => {
    if (Object.is(told.current, value)) return;
    told.current = value;
    listener(value);
  });
};
