import { put, type SagaGenerator, select, spawn, take } from 'typed-redux-saga';
import { isUnanswered, type ServiceError } from '@/base/apiErrors';
import { fill, t } from '@/base/strings';
import { loggedIn } from '@/runtime/auth/selectors';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { askAndListen } from '@/runtime/requests/ask';
import { CONNECT_SOCKET } from '@/runtime/socket/actions';
import { CONNECTION_CHANGE, isOffline } from '@/runtime/store/connectivity';
import { storeDispatch } from '@/runtime/store/handles';
import { every, type Watcher } from '@/runtime/watchers';
import { isSame, type Manner, rebase } from './rebase';
import { ownSteps, type Step, type StepName, stepNamed, stepSettled, stepTaken } from './slice';

interface Reply<Result = unknown> {
  result?: Result | null;
  errors: ServiceError[];
}

/**
 * Lays a step over the record for as long as its call has no answer. What the answer tells has to be in the record when
 * `send` ends. Without one, as when the login has ended, the step stays.
 */
export function* asStep<Answer>(step: Step, send: () => SagaGenerator<Answer | null>) {
  const taken = { ...step, isUnderWay: true };
  yield* put(stepTaken(taken));
  const answer = yield* send();
  if (answer) yield* put(stepSettled(taken));
  return answer;
}

interface Target<Value> extends Pick<Manner, 'identify'> {
  name: StepName;
  /** A text is not taken away from whoever wrote it, also when the service refuses it. */
  isText?: boolean;
  /** What the service has by now. */
  read(): SagaGenerator<Reply<Value> | null>;
  /** Sends it, and puts what the service answers into the record. */
  write(value: Value): SagaGenerator<Reply | null>;
}

const askWhich = <Value>(step: Step<Value>, now: Value, { identify }: Pick<Manner, 'identify'>) => {
  const made = (onClash?: Manner['onClash']) =>
    rebase(step.from as Value, step.to, now, { identify, onClash });
  let clash: [ours: unknown, theirs: unknown] | undefined;
  made((...both) => {
    clash ??= both;
    return both[0];
  });
  if (!clash) return false;
  const goOnWith = (to: Value) => () => {
    CvnAlertModal.dismiss();
    storeDispatch(
      stepTaken({ ...step, from: now, to, tried: undefined, isUnderWay: false, isRefused: false }),
    );
    storeDispatch(step.action);
  };
  const [ours, theirs] = clash.map(String);
  CvnAlertModal.alert(
    t('changed_meanwhile_title'),
    fill(t('changed_meanwhile_desc'), { '%s': theirs ?? '', '%e': ours ?? '' }),
    [
      { title: t('changed_meanwhile_theirs'), onPress: goOnWith(made((_, other) => other)) },
      { title: t('changed_meanwhile_ours'), onPress: goOnWith(made()) },
    ],
  );
  return true;
};

/**
 * Brings what was edited here to the service: over what that has by then, so that nobody's work is undone. What is
 * edited meanwhile goes after it. Gives the last answer, or null when the login has ended or the author has to choose.
 */
export function* saveEdit<Value>(target: Target<Value>): SagaGenerator<Reply | null> {
  const { name, isText, read, write } = target;
  const held = () => select((state) => stepNamed(state, name) as Step<Value> | undefined);
  function* leave(fields: Partial<Step<Value>>) {
    const step = yield* held();
    if (step) yield* put(stepTaken({ ...step, isUnderWay: false, ...fields }));
  }
  for (;;) {
    let step = yield* held();
    while (step?.isUnderWay) {
      yield* take([stepTaken.type, stepSettled.type]);
      step = yield* held();
    }
    if (!step) return { errors: [] };
    yield* put(stepTaken({ ...step, isUnderWay: true }));

    const newest = yield* read();
    if (!newest) return null;
    if (newest.errors.length > 0 || newest.result == null) {
      yield* leave({});
      return newest;
    }
    const now = newest.result;
    const from = step.tried && isSame(step.tried.value, now) ? step.tried.to : step.from;
    if (askWhich({ ...step, from }, now, target)) {
      yield* leave({ isRefused: true });
      return null;
    }
    const { to } = step;
    const value = rebase(from as Value, to, now, target);
    const reply = isSame(value, now) ? newest : yield* write(value);
    if (!reply) return null;
    const latest = yield* held();
    if (isUnanswered(reply.errors)) yield* leave({ tried: { value, to } });
    else if (reply.errors.length > 0 && isText) yield* leave({ isRefused: true });
    else if (latest && (latest.to === to || reply.errors.length > 0)) yield* put(stepSettled(latest));
    else {
      yield* leave({ from: to, tried: undefined });
      continue;
    }
    return reply;
  }
}

const tellRefusal = ([error]: readonly ServiceError[]) =>
  CvnAlertModal.alert(t('own_change_refused'), error?.desc || error?.title, [
    { title: t('okay'), onPress: CvnAlertModal.dismiss },
  ]);

/** Whoever did it may have closed the app since, and hears of a refusal here. */
function* sendAgain(step: Step) {
  const { type, payload } = step.action;
  const heard = yield* askAndListen((callbacks) => ({ type, payload: { ...payload, ...callbacks } }));
  if (!heard?.errors) return;
  if (!isUnanswered(heard.errors)) tellRefusal(heard.errors);
  else if (!(yield* select(stepNamed, step))) yield* put(stepTaken({ ...step, isUnderWay: false }));
}

/** What the end of the app, of the line or of the login has broken off. */
export function* carryOn() {
  const state = yield* select();
  if (!loggedIn(state) || isOffline(state)) return;
  const left = Object.values(ownSteps(state)).flatMap((steps) => Object.values(steps));
  for (const step of left) if (!step.isUnderWay && !step.isRefused) yield* spawn(sendAgain, step);
}

/** Every start of the app finds out how the connection is. */
export const ownStepSagas: Watcher[] = [every([CONNECTION_CHANGE, CONNECT_SOCKET.SUCCESS], carryOn)];
