import type { UnknownAction } from '@reduxjs/toolkit';
import { call, cancelled, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga';
import {
  CVN_ERROR_CODE,
  CVN_FORCE_LOGOUT_ERROR_CODES,
  errorToApiResponseError,
  ResponseError,
  readErrors,
  replaceApiResponseErrorsWithWarnings,
  type ServiceError,
  TimeoutRetryError,
} from '@/base/apiErrors';
import { readFor } from '@/base/http';
import { captureException } from '@/base/reports';
import type { RequestTypes } from '@/base/requestTypes';
import { describeArguments } from '@/base/secrets';
import { authActionTypes, USER_LOGOUT } from '@/runtime/auth/actions';
import { token } from '@/runtime/auth/selectors';
import { checkInternetConnectionHelper } from './connectivityCheck';
import { showForcedLogout } from './forcedLogout';

/** All in milliseconds, but for the number of tries. */
export const DEFAULT_HTTP_TIMEOUT = 32000;
export const SHORT_HTTP_TIMEOUT = 6000;
export const DEFAULT_NUM_RETRY = 3;
export const TIMEOUT_RETRY_INTERVAL = 2000;
export const ERROR_RETRY_INTERVAL = 100;

export interface CallOptions {
  numTries?: number;
  /** Limit of one try, in milliseconds. */
  timeoutLength?: number;
  /** Pause before every try after the first, in milliseconds. */
  intervalRetry?: number;
  /** An answer that carries errors is tried again, too. */
  retryOnFnError?: boolean;
  yieldActionOnFailure?: boolean;
  yieldActionOnNoOp?: boolean;
  /** Drop the outcome when somebody else has signed in, or the user has left, during a try. */
  checkMatchingAuth?: boolean;
}

interface Answer {
  result?: unknown;
  errors?: ServiceError[] | null;
}

/** Every field of the service's answer, with `errors` always a list. */
export type CallResult<Reply> = Omit<NonNullable<Reply>, 'result' | 'errors'> & {
  result?: NonNullable<Reply> extends { result?: infer Result } ? Result | null : Reply;
  errors: ServiceError[];
};

type Action = (UnknownAction & { meta?: unknown }) | null | undefined;
type Family = RequestTypes | null | undefined;
type Service<Args extends unknown[], Reply> = (...args: Args) => Promise<Reply> | Reply;

export const requestFailure = (action: Action, family: RequestTypes, errors: unknown[]) => ({
  type: family.FAILURE,
  payload: { action },
  errors,
});

export const requestNoOp = (action: Action, family: RequestTypes) => ({
  type: family.NO_OP,
  payload: { action },
});

/** Only what was marked as repeatable is repeated: nothing paid for may happen twice. */
const defaultNumTries = (action: Action) => {
  const meta = action?.meta;
  if (typeof meta !== 'object' || meta === null) return 1;
  const { retry } = meta as { retry?: unknown };
  return retry === true || retry == null ? DEFAULT_NUM_RETRY : 1;
};

interface Try {
  reply?: unknown;
  timeout?: TimeoutRetryError;
  exception?: ResponseError;
}

function* tryOnce(
  action: Action,
  family: Family,
  timeoutLength: number,
  number: number,
  fn: Service<unknown[], unknown>,
  args: unknown[],
) {
  try {
    const { answered } = yield* race({
      answered: call(function* () {
        const patience = new AbortController();
        try {
          return { reply: yield* call(() => readFor(patience.signal, () => fn(...args))) };
        } finally {
          if (yield* cancelled()) patience.abort();
        }
      }),
      late: delay(timeoutLength),
    });
    if (answered) return answered as Try;
    return { timeout: new TimeoutRetryError(number, fn, action?.type, args) } as Try;
  } catch (error) {
    yield* call(captureException, error, {
      level: 'warning',
      fn: fn.name,
      family: family?.REQUEST,
      args: describeArguments(args),
    });
    return {
      exception: new ResponseError(fn, action?.type, args, CVN_ERROR_CODE.CODE_EXCEPTION),
    } as Try;
  }
}

const isRecord = (value: unknown): value is Answer =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const errorsOf = (reply: unknown): ServiceError[] => readErrors(isRecord(reply) && reply.errors);

/** The errors of the answer, then those that the client found itself. */
const gatherErrors = (
  { reply, timeout, exception }: Try,
  fn: Service<unknown[], unknown>,
  action: Action,
) => {
  const answered = errorsOf(reply);
  const saysNothing = !reply || (isRecord(reply) && reply.result === undefined && answered.length === 0);
  const own = errorToApiResponseError(
    timeout ?? exception ?? (saysNothing ? new ResponseError(fn, action?.type) : null),
  );
  return own ? [...answered, { ...own, isUnsure: true }] : answered;
};

const resultOf = ({ reply, timeout }: Try) => {
  if (isRecord(reply) && 'result' in reply) return reply.result;
  return timeout ? undefined : (reply ?? null);
};

function* run(
  action: Action,
  family: Family,
  options: CallOptions,
  fn: Service<unknown[], unknown>,
  args: unknown[],
) {
  const {
    numTries = defaultNumTries(action),
    timeoutLength = DEFAULT_HTTP_TIMEOUT,
    retryOnFnError = false,
    intervalRetry = retryOnFnError ? ERROR_RETRY_INTERVAL : TIMEOUT_RETRY_INTERVAL,
    yieldActionOnFailure = true,
    yieldActionOnNoOp = true,
    checkMatchingAuth = true,
  } = options;
  const tokenAtStart = yield* select(token);
  function* isOtherLogin() {
    return checkMatchingAuth && (yield* select(token)) !== tokenAtStart;
  }
  function* awaitOtherLogin() {
    while (!(yield* isOtherLogin())) yield* take([authActionTypes.SET_TOKEN, USER_LOGOUT.SUCCESS]);
  }
  function* tryUntilAnswered(): SagaGenerator<Try> {
    for (let number = 1; ; number += 1) {
      if (number > 1) yield* delay(intervalRetry);
      const made = yield* tryOnce(action, family, timeoutLength, number, fn, args);
      const hasFailed = made.timeout || made.exception || (retryOnFnError && errorsOf(made.reply).length > 0);
      if (!hasFailed || number >= numTries) return made;
    }
  }

  // At once, and not only with the answer: a call that hangs would hold up what the next user asks for.
  const { last } = yield* race({ last: call(tryUntilAnswered), ended: call(awaitOtherLogin) });
  if (!last || (yield* isOtherLogin())) {
    if (family && yieldActionOnNoOp) yield* put(requestNoOp(action, family));
    return null;
  }

  const { reply, timeout } = last;
  if (timeout) yield* call(checkInternetConnectionHelper, action);
  const endsLogin = errorsOf(reply).find(({ code }) => CVN_FORCE_LOGOUT_ERROR_CODES.includes(code ?? ''));
  if (endsLogin) {
    yield* call(showForcedLogout, endsLogin);
    return replaceApiResponseErrorsWithWarnings(reply as Answer);
  }

  const errors = gatherErrors(last, fn, action);
  if (family && yieldActionOnFailure && errors.length > 0) {
    yield* put(requestFailure(action, family, errors));
  }
  return { ...(isRecord(reply) && reply), result: resultOf(last), errors };
}

type Call = {
  <Args extends unknown[], Reply>(
    action: Action,
    family: Family,
    fn: Service<Args, Reply>,
    ...args: NoInfer<Args>
  ): SagaGenerator<CallResult<Reply> | null>;
  <Args extends unknown[], Reply>(
    action: Action,
    family: Family,
    options: CallOptions,
    fn: Service<Args, Reply>,
    ...args: NoInfer<Args>
  ): SagaGenerator<CallResult<Reply> | null>;
};

const makeCall = (fixed: CallOptions) =>
  function* (action: Action, family: Family, ...rest: unknown[]) {
    const options = typeof rest[0] === 'function' ? undefined : (rest.shift() as CallOptions);
    const [fn, ...args] = rest as [Service<unknown[], unknown>, ...unknown[]];
    return yield* run(action, family, { ...options, ...fixed }, fn, args);
  } as Call;

/**
 * The one way in which a workflow calls a service: a limit for each try, further tries where the request allows
 * them, and one typed outcome. Gives null when the login changed during the call; never throws.
 * Options, when there are any, stand before the service function.
 */
export const callWithRetry = makeCall({});

/** One try, whatever the request allows. */
export const callSingle = makeCall({ numTries: 1 });
