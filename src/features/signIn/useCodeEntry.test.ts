/*
 * Submits a code through the hook, lets the attempt fail in different ways and checks which codes
 * go out afterwards. Fake timers are needed because the hook submits from a timeout, even with a
 * delay of 0.
 */
import { act, renderHook } from '@testing-library/react';
import {
  errorToApiResponseError,
  ResponseError,
  type ServiceError,
  TimeoutRetryError,
} from '@/base/apiErrors';
import { useCodeEntry } from './useCodeEntry';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const made = (error: Error) => [errorToApiResponseError(error) as ServiceError];

// No errors at all count as a refusal too. "12345" in between clears the refusal, so the same six
// digits are sent again.
test.each<[string, ServiceError[] | undefined, string[], string[]]>([
  ['the service refused', [{ title: 'Incorrect code' }], ['123456'], []],
  ['the service refused', [{ title: 'Incorrect code' }], ['12345', '123456'], ['123456']],
  ['did not sign in', undefined, ['123456'], []],
  ['never arrived', made(new TimeoutRetryError(1, null)), ['123456'], ['123456']],
  ['met something else than the service', made(new ResponseError(null)), ['123456'], ['123456']],
])('after a code that %s (%j), giving %j sends %j', (_, errors, given, sent) => {
  const submit = vi.fn();
  const { result } = renderHook(() => useCodeEntry({ submit }));
  const give = (code: string) => act(() => result.current.takeCode(code));
  const pass = () => act(() => vi.runAllTimers());
  give('123456');
  pass();
  // A phone tells of a digit twice that is typed over itself.
  give('123456');
  const [, attempt] = submit.mock.lastCall ?? [];
  // `fail` comes before `finish`, so the refusal is noted by the time the hook is free to submit
  // again.
  act(() => {
    attempt.fail(errors);
    attempt.finish();
  });
  pass();
  // The repeated code came while the hook was busy, so it must not have caused a second request.
  expect(submit).toHaveBeenCalledOnce();
  for (const code of given) give(code);
  pass();
  expect(submit.mock.calls.slice(1).map(([code]) => code)).toEqual(sent);
});
