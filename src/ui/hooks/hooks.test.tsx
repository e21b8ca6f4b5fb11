/*
 * Tests the state, ref and time hooks by what they give from one drawing to the next, and the
 * checks for empty values by plain calls.
 */
import { renderHook } from '@testing-library/react';
import { act, useEffect } from 'react';
import { DateTime } from '@/base/dateTime';
import { isNonEmptyArray, isNullOrUndefinedOrNaN } from './checks';
import { usePreviousValueRef } from './refs';
import { useStateAndRef, useSyncedState, useSyncedStateAndRef } from './state';
import { useTimeText } from './useTimeText';

test('a setter writes the ref at once and the state with the next drawing', () => {
  const { result } = renderHook(() => useStateAndRef(1));
  // What the first drawing got: its state stays 1 whatever is set later, while its ref is the same
  // object in later drawings.
  const before = result.current;
  act(() => {
    before[1](5);
    expect(before[2].current).toBe(5);
    expect(before[0]).toBe(1);
  });
  expect(result.current[0]).toBe(5);
  expect(result.current[1]).toBe(before[1]);
});

test('synced state follows its property one drawing late, and keeps what was set until it changes', () => {
  const drawn: number[] = [];
  const { result, rerender } = renderHook(
    ({ value }) => {
      const [state, setState, ref] = useSyncedStateAndRef(value);
      drawn.push(state);
      return { setState, ref };
    },
    { initialProps: { value: 1 } },
  );
  rerender({ value: 2 });
  act(() => result.current.setState(9));
  rerender({ value: 2 });
  // 1 at first; 1 again as the property turns 2, then 2 from the effect; 9 from the setter; 9
  // again, since an unchanged property runs no effect.
  expect(drawn).toEqual([1, 1, 2, 9, 9]);
  expect(result.current.ref.current).toBe(9);
});

test('state may hold a function', () => {
  const [one, other] = [() => 1, () => 2];
  const { result, rerender } = renderHook(({ value }) => useSyncedState(value), {
    initialProps: { value: one },
  });
  rerender({ value: other });
  // A bare React setter would call `other` and hold its result, 2.
  expect(result.current[0]).toBe(other);
});

test('the previous value is the one before the latest change', () => {
  const seen: unknown[] = [];
  const { rerender } = renderHook(
    ({ value }) => {
      const previous = usePreviousValueRef(value);
      useEffect(() => {
        seen.push(previous.current);
      });
    },
    { initialProps: { value: 'A' } },
  );
  for (const value of ['A', 'B', 'C']) rerender({ value });
  // The first effect stores A as its own predecessor, the second A changes nothing, B leaves A
  // behind and C leaves B.
  expect(seen).toEqual(['A', 'A', 'A', 'B']);
});

test('empty values are told apart from nothing', () => {
  expect([null, undefined, Number.NaN, 0, '', 'x'].map(isNullOrUndefinedOrNaN)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
  expect([[], 'text', [0]].map(isNonEmptyArray)).toEqual([false, false, true]);
});

test('a time that stays on show overnight is told as that of the day before', () => {
  vi.useFakeTimers({ now: new Date(2024, 0, 22, 23, 50) });
  onTestFinished(() => void vi.useRealTimers());
  const sentAt = new DateTime();
  const { result } = renderHook(() => useTimeText(() => sentAt.getPrettyTimeStringRelative()));
  expect(result.current).toBe('11:50 PM');
  // From 23:50 on Monday, eleven minutes lead to 0:01 on Tuesday; the test itself does not
  // rerender the hook.
  act(() => void vi.advanceTimersByTime(11 * 60_000));
  expect(result.current).toBe('Mon 11:50 PM');
});
