import { type SagaGenerator, select } from 'typed-redux-saga';
import type { ServiceError } from '@/base/apiErrors';
import { ISRL, isrlUtils } from '@/models/isrl';
import { token } from '@/runtime/auth/selectors';
import type { Callbacks } from '@/runtime/callbacks';
import { asStep } from './sending';
import type { StepName } from './slice';

/** Without callbacks, and with identifiers as texts. */
const plain = (payload: object): object =>
  JSON.parse(
    JSON.stringify(payload, function (this: Record<string, unknown>, name, value) {
      const given = this[name];
      return given instanceof ISRL ? isrlUtils.toString(given) : value;
    }),
  );

type Failure = ServiceError[] | { errors?: ServiceError[] } | undefined;

/** In the payload of a request that is asked for again, because the app ended before the answer. */
export interface Again {
  isAgain?: boolean;
}

/**
 * For requests whose screen goes on at once, or whose sender takes them for done: what the end of the app has broken off
 * is asked for again. Of those with one name, the newest counts.
 */
export const outlasting = <Payload extends object>(
  worker: (action: { type: string; payload: Payload }) => SagaGenerator<unknown>,
  nameOf: (payload: Payload) => StepName,
) =>
  function* outlastingWorker(action: { type: string; payload: Payload }) {
    const { type, payload } = action;
    const { isAgain, failureCallback: tell }: Again & Callbacks<unknown, Failure> = payload;
    const again = { type, payload: { ...plain(payload), isAgain: true } };
    const login = yield* select(token);
    let errors: ServiceError[] = [];
    const failureCallback = (failure: Failure) => {
      // Whoever sent it the first time is told, and decides.
      if (isAgain) errors = (Array.isArray(failure) ? failure : failure?.errors) ?? [];
      tell?.(failure);
    };
    yield* asStep({ ...nameOf(payload), to: null, action: again }, function* () {
      yield* worker({ type, payload: { ...payload, failureCallback } });
      return (yield* select(token)) === login ? { errors } : null;
    });
  };
