import type { UnknownAction } from '@reduxjs/toolkit';
import { runSaga } from 'redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { get, post } from '@/base/http';
import { createRequestTypes } from '@/base/requestTypes';
import { rootUrl } from '@/base/settings';
import { t } from '@/base/strings';
import { authActions, USER_LOGOUT } from '@/runtime/auth/actions';
import type { showErrorDialog } from '@/runtime/errorDialog/actions';
import { CONNECTION_CHANGE, FETCH_OFFLINE_MODE } from '@/runtime/store/connectivity';
import { gatherActions } from '../../../service/testSaga';
import { type CallOptions, type CallResult, callSingle, callWithRetry } from './callWithRetry';

const FAMILY = createRequestTypes('TEST:CALL');
const action = { type: FAMILY.REQUEST, payload: { id: 1 } };
const repeatable = { ...action, meta: { retry: true } };
const refusal: ServiceError = { code: 'CVN-ERR-57', title: 'No', desc: 'Not today', level: 'error' };
const expired: ServiceError = { code: 'CVN-ERR-21', title: 'Expired', desc: 'Log in again', level: 'error' };

let token: string | null;
let stage: ReturnType<typeof gatherActions>;

const start = <Reply>(
  fn: () => Promise<Reply>,
  request: (UnknownAction & { meta?: unknown }) | null = action,
  options: CallOptions = {},
  call = callWithRetry,
) => {
  const getState = () => ({ MY_AUTH: { token } });
  const task = runSaga({ ...stage, getState }, call<[], Reply>, request, FAMILY, options, fn);
  return task.toPromise<CallResult<Reply> | null>();
};

const types = () => stage.put.map(({ type }) => type);
const never = () => new Promise<never>(() => {});

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true);
  token = 'a';
  stage = gatherActions();
});
afterEach(() => vi.useRealTimers());

describe('the outcome of a call', () => {
  const emptyError = expect.objectContaining({
    title: 'Request errored out',
    level: 'error',
    code: undefined,
  });
  const timeout = expect.objectContaining({ code: 'CVN-APPS-ZUROR-TIMEOUT', level: 'warning' });
  const exception = expect.objectContaining({ code: 'CVN-APPS-ZUROR-CODE-EXCEPTION' });

  test.each<[string, () => Promise<unknown>, unknown, ServiceError[] | null]>([
    ['a result', async () => ({ result: 7, errors: [], next: 3 }), { result: 7, next: 3 }, null],
    ['a result that is null', async () => ({ result: null, errors: [] }), { result: null }, null],
    ['a result and a warning', async () => ({ result: 7, errors: [refusal] }), { result: 7 }, [refusal]],
    ['errors alone', async () => ({ errors: [refusal] }), {}, [refusal]],
    ['neither', async () => ({ errors: [] }), { result: { errors: [] } }, [emptyError]],
    ['nothing at all', async () => null, { result: null }, [emptyError]],
    ['an exception', async () => Promise.reject(new Error('no route')), { result: null }, [exception]],
    ['no answer in time', never, { result: undefined }, [timeout]],
  ])('%s', async (_what, fn, reply, errors) => {
    const outcome = start(fn);
    await vi.advanceTimersByTimeAsync(32000);
    expect(await outcome).toMatchObject({ ...(reply as object), errors: errors ?? [] });
    expect(stage.put).toEqual(errors ? [{ type: FAMILY.FAILURE, payload: { action }, errors }] : []);
  });
});

test.each<[string, number, (UnknownAction & { meta?: unknown }) | null, CallOptions, typeof callWithRetry]>([
  ['no action', 1, null, {}, callWithRetry],
  ['no meta', 1, action, {}, callWithRetry],
  ['an empty meta', 3, { ...action, meta: {} }, {}, callWithRetry],
  ['a retry of null', 3, { ...action, meta: { retry: null } }, {}, callWithRetry],
  ['a retry of false', 1, { ...action, meta: { retry: false } }, {}, callWithRetry],
  ['the caller', 5, action, { numTries: 5 }, callWithRetry],
  ['a single call', 1, repeatable, { numTries: 5 }, callSingle],
])('the number of tries is up to %s', async (_what, tries, request, options, call) => {
  const fn = vi.fn(never);
  start(fn, request, options, call);
  await vi.advanceTimersByTimeAsync(200_000);
  expect(fn).toHaveBeenCalledTimes(tries);
});

test('between two tries there is a pause, a short one when errors are tried again', async () => {
  const silent = vi.fn(never);
  start(silent, repeatable);
  await vi.advanceTimersByTimeAsync(33999);
  expect(silent).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(silent).toHaveBeenCalledTimes(2);

  const refusing = vi.fn(async () => ({ errors: [refusal] }));
  start(refusing, repeatable, { retryOnFnError: true });
  await vi.advanceTimersByTimeAsync(99);
  expect(refusing).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(200);
  expect(refusing).toHaveBeenCalledTimes(3);
});

test.each([
  ['succeeds', { result: 7, errors: [] }],
  ['would log out', { errors: [expired] }],
])('a call that %s after the login has changed ends without an outcome', async (_how, reply) => {
  const outcome = start(async () => {
    token = 'b';
    return reply;
  });
  expect(await outcome).toBeNull();
  expect(stage.put).toEqual([{ type: FAMILY.NO_OP, payload: { action } }]);
});

test('a call that hangs ends with its login, and not only with its last try', async () => {
  const outcome = start(never, repeatable);
  stage.dispatch(authActions.setToken(token));
  token = null;
  stage.dispatch({ type: USER_LOGOUT.SUCCESS });
  expect(await outcome).toBeNull();
  expect(stage.put.at(-1)).toEqual({ type: FAMILY.NO_OP, payload: { action: repeatable } });
});

test('nobody waits for an answer: what was to be read is given up, and then also what was to be changed', async () => {
  const fetch = vi.spyOn(globalThis, 'fetch').mockImplementation(never);
  start(() => get(rootUrl));
  start(() => post(rootUrl, {}));
  await vi.advanceTimersByTimeAsync(31999);
  const isGivenUp = () => fetch.mock.calls.map(([, options]) => options?.signal?.aborted ?? false);
  expect(isGivenUp()).toEqual([false, false]);
  await vi.advanceTimersByTimeAsync(1);
  expect(isGivenUp()).toEqual([true, false]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(isGivenUp()).toEqual([true, true]);
  fetch.mockRestore();
});

test('offline, a call without an answer tells the store and hands the request over', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  start(never);
  await vi.advanceTimersByTimeAsync(32000);
  expect(types()).toEqual([CONNECTION_CHANGE, FETCH_OFFLINE_MODE, FAMILY.FAILURE]);
});

test('an expired login says so once, and logs out when that is read', async () => {
  const outcome = start(async () => ({ errors: [refusal, expired, { ...expired, title: 'Second' }] }));
  await vi.advanceTimersByTimeAsync(5000);
  expect((await outcome)?.errors.map(({ level }) => level)).toEqual(['warning', 'warning', 'warning']);

  expect(stage.put).toHaveLength(1);
  const { error } = (stage.put[0] as ReturnType<typeof showErrorDialog>).payload;
  expect(error).toMatchObject({
    title: 'Expired',
    message: `Log in again\n\n${t('request_ended_login_text')}`,
    endsLogin: true,
  });
  expect(error?.buttons.map(({ title }) => title)).toEqual(['Okay']);

  error?.buttons[0]?.onPress?.();
  expect(types().slice(1)).toEqual([authActions.logout().type, 'ERROR:HIDE_ERROR_DIALOG']);
});
