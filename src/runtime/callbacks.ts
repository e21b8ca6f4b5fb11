import type { ServiceError } from '@/base/apiErrors';
import { captureException } from '@/base/reports';

export interface Failed {
  errors: ServiceError[];
}

/**
 * What a caller wants to hear back. At most one of the first two runs, then always the last.
 * Some requests tell of a failure by the bare list, and name that as their `Failure`.
 */
export interface Callbacks<Result = void, Failure = Failed> {
  successCallback?: (result: Result) => void;
  failureCallback?: (failure: Failure) => void;
  alwaysCallback?: () => void;
}

declare const hearsFailure: unique symbol;

/**
 * Some requests take their callbacks one by one, and not all in the same order. So that none can hear of a failure
 * as a success, callers mark the one for failures with `onFailure`, and it fits only where it belongs.
 */
export interface OnFailure<Failure = ServiceError[]> {
  (failure: Failure): void;
  readonly [hearsFailure]: true;
}
export interface OnSuccess<Result = void> {
  (result: Result): void;
  readonly [hearsFailure]?: never;
}
export const onFailure = <Failure = ServiceError[]>(callback?: (failure: Failure) => void) =>
  callback as OnFailure<Failure> | undefined;

/** As the last arguments of an action creator. */
export type FailureFirst<Result = void> = [
  failureCallback?: OnFailure,
  successCallback?: OnSuccess<Result>,
  alwaysCallback?: () => void,
];
export type SuccessFirst<Result = void> = [
  successCallback?: OnSuccess<Result>,
  failureCallback?: OnFailure,
  alwaysCallback?: () => void,
];

export const nameFailureFirst = <Result>(
  ...[failureCallback, successCallback, alwaysCallback]: FailureFirst<Result>
) => ({ failureCallback, successCallback, alwaysCallback });

export const nameSuccessFirst = <Result>(
  ...[successCallback, failureCallback, alwaysCallback]: SuccessFirst<Result>
) => ({ successCallback, failureCallback, alwaysCallback });

const run = (callback: (() => void) | undefined) => {
  try {
    callback?.();
  } catch (error) {
    // A screen that stumbles over its answer must not turn a finished request into a failed one.
    captureException(error);
  }
};

export const succeed = <Result>(callbacks: Callbacks<Result, never>, result: Result) => {
  run(() => callbacks.successCallback?.(result));
  run(callbacks.alwaysCallback);
};

export const fail = <Failure>(callbacks: Callbacks<never, Failure>, failure: Failure) => {
  run(() => callbacks.failureCallback?.(failure));
  run(callbacks.alwaysCallback);
};

interface Outcome<Result> {
  result?: Result | null;
  errors?: ServiceError[];
}

/**
 * Tells the caller how a call ended. No outcome at all (somebody else has signed in meanwhile) is neither
 * a success nor a failure: only `alwaysCallback` hears of it.
 */
export const settle = <Result>(
  outcome: Outcome<Result> | null,
  callbacks: Callbacks<Result, ServiceError[]>,
) => {
  if (!outcome) run(callbacks.alwaysCallback);
  else if (outcome.errors?.length) fail(callbacks, outcome.errors);
  else succeed(callbacks, outcome.result as Result);
};

/** What a call gave. Without it, the caller has been told how the call ended. */
export const takeResult = <Result>(
  reply: { result?: Result | null; errors: ServiceError[] } | null,
  callbacks: Callbacks<never>,
): Result | undefined => {
  if (reply?.result && reply.errors.length === 0) return reply.result;
  if (reply) fail(callbacks, { errors: reply.errors });
  else run(callbacks.alwaysCallback);
  return undefined;
};
