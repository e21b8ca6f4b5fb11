import type { UnknownAction } from '@reduxjs/toolkit';
import type { Task } from 'redux-saga';
import { all, call, cancel, fork, join, put, race, type SagaGenerator, take } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import type { RequestTypes } from '@/base/requestTypes';
import type { Callbacks } from '@/runtime/callbacks';

/** A success has no `errors`. Null: the login has changed, or the request was dropped. */
export type Heard<Result> = { result?: Result; errors?: ServiceError[] } | null;

interface Outcome<Payload> {
  type: string;
  payload?: Payload & { action?: { payload?: Payload } };
  errors?: ServiceError[];
}

/**
 * Waits for the first NO_OP, SUCCESS or FAILURE of one object, whoever has asked for it.
 * `isMine` is shown the payload of a success, and that of the request otherwise.
 */
export function* takeOutcome<Payload>(family: RequestTypes, isMine: (payload: Payload) => boolean) {
  for (;;) {
    const { type, payload, errors }: Outcome<Payload> = yield* take([
      family.NO_OP,
      family.SUCCESS,
      family.FAILURE,
    ]);
    const about = type === family.SUCCESS ? payload : payload?.action?.payload;
    if (!about || !isMine(about)) continue;
    if (type === family.NO_OP) return null;
    return (type === family.SUCCESS ? { result: about } : { errors: errors ?? [] }) as Heard<Payload>;
  }
}

/** Dispatches a request and waits as `takeOutcome` does: one that is dropped gets the running one's outcome. */
export function* askAndWait<Payload>(
  request: UnknownAction,
  family: RequestTypes,
  isMine: (payload: Payload) => boolean,
) {
  const { heard } = yield* all({ heard: call(takeOutcome<Payload>, family, isMine), asked: put(request) });
  return heard;
}

type Failure = ServiceError[] | { errors?: ServiceError[] };
export type Listeners<Result> = Required<Callbacks<Result, Failure>>;

/** Dispatches the request that `make` builds around the callbacks, and waits for the end of just this one. */
export function* askAndListen<Result = void>(make: (callbacks: Listeners<Result>) => UnknownAction) {
  let end: (heard: Heard<Result>) => void = () => {};
  const ended = new Promise<Heard<Result>>((resolve) => {
    end = resolve;
  });
  yield* put(
    make({
      successCallback: (result) => end({ result }),
      failureCallback: (failure) =>
        end({ errors: Array.isArray(failure) ? failure : (failure.errors ?? []) }),
      alwaysCallback: () => end(null),
    }),
  );
  return yield* call(() => ended);
}

/** Runs the waits side by side, until all have succeeded or the first has not. */
export function* awaitAll(waits: (() => SagaGenerator<Heard<unknown>>)[]) {
  const tasks: Task[] = [];
  for (const wait of waits) tasks.push(yield* fork(wait));
  for (;;) {
    const ended = tasks.filter((task) => !task.isRunning()).map((task) => task.result() as Heard<unknown>);
    const failures = ended.filter((heard) => !heard || heard.errors);
    if (failures.length > 0 || ended.length === tasks.length) {
      yield* cancel(tasks);
      return failures.length > 0 ? failures[0] : { errors: undefined };
    }
    yield* race(tasks.filter((task) => task.isRunning()).map((task) => join(task)));
  }
}
