import { all, call, delay, put, race, type SagaGenerator, select, spawn, take } from 'typed-redux-saga';
import { CVN_FORCE_LOGOUT_ERROR_CODES, isUnanswered, refusalIn, type ServiceError } from '@/base/apiErrors';
import { fill, t } from '@/base/strings';
import { loggedIn } from '@/runtime/auth/selectors';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { askAndListen, type Heard } from '@/runtime/requests/ask';
import { CONNECT_SOCKET } from '@/runtime/socket/actions';
import { CONNECTION_CHANGE, isOffline } from '@/runtime/store/connectivity';
import { storeDispatch } from '@/runtime/store/handles';
import { every, latest, type Watcher } from '@/runtime/watchers';
import { isSame, type Manner, rebase } from './rebase';
import {
  type Editable,
  edited,
  ownSteps,
  type Step,
  type StepName,
  stepChanged,
  stepNamed,
  stepSettled,
  stepsOf,
  stepTaken,
} from './slice';

interface Reply<Result = unknown> {
  result?: Result | null;
  errors: ServiceError[];
}

/** Neither taken nor refused: nobody knows whether it has arrived, or the login has ended. */
const isOpen = (errors: readonly ServiceError[]) =>
  isUnanswered(errors) || errors.some(({ code }) => CVN_FORCE_LOGOUT_ERROR_CODES.includes(code ?? ''));

/** What is left goes out by itself, so nobody is asked to try again. */
const tellWaiting = <Answer extends Pick<Reply, 'errors'>>(answer: Answer): Answer => {
  if (!isUnanswered(answer.errors)) return answer;
  const [title, desc] = [t('own_change_waits_title'), t('own_change_waits_desc')];
  return { ...answer, errors: answer.errors.map((error) => ({ ...error, title, desc })) };
};

/**
 * Lays steps over the record for as long as their one call has no answer. What the answer tells has to be in the record
 * when `send` ends. Without one, as when the line hangs or the login has ended, the steps stay.
 */
export function* asStep<Answer extends Pick<Reply, 'errors'>>(
  steps: Step | readonly Step[],
  send: () => SagaGenerator<Answer | null>,
) {
  const taken = [steps].flat().map((step): Step => ({ ...step, isUnderWay: true }));
  for (const step of taken) yield* put(stepTaken(step));
  const answer = yield* send();
  for (const step of answer ? taken : []) {
    const isLeft = isOpen(answer?.errors ?? []);
    yield* put(isLeft ? stepChanged({ step, next: { ...step, isUnderWay: false } }) : stepSettled(step));
  }
  return answer && tellWaiting(answer);
}

/** One call at a time: whoever comes later waits, and finds nothing left to do where that one has taken all along. */
function* begin(name: StepName) {
  for (;;) {
    const step = yield* select(stepNamed, name);
    if (!step) return undefined;
    const next = { ...step, isUnderWay: true };
    if (!step.isUnderWay) yield* put(stepChanged({ step, next }));
    if ((yield* select(stepNamed, name)) === next) return next;
    yield* take([stepTaken.type, stepChanged.type, stepSettled.type]);
  }
}

interface Target<Value> extends Editable {
  /** A text is not taken away from whoever wrote it, also when the service refuses it. */
  isText?: boolean;
  /** What the service has by now. That has to be in the record, too. */
  read(): SagaGenerator<Reply<Value> | null>;
  /** Sends it in place of what the service has `now`, and puts the answer into the record. */
  write(value: Value, now: Value): SagaGenerator<Reply | null>;
}

const askWhich = <Value>(step: Step<Value>, now: Value, { identify }: Editable) => {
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
    if (step.action) storeDispatch(step.action);
  };
  const [ours, theirs] = clash.map(String);
  CvnAlertModal.alert(
    t('changed_meanwhile_title'),
    fill(t('changed_meanwhile_desc'), { '%s': theirs ?? '', '%e': ours ?? '' }),
    [
      {
        title: t('changed_meanwhile_theirs'),
        type: ButtonClass.secondary,
        onPress: goOnWith(made((_, other) => other)),
      },
      { title: t('changed_meanwhile_ours'), type: ButtonClass.primary, onPress: goOnWith(made()) },
    ],
  );
  return true;
};

/** Gives the answer, null when the login has ended, and what is then left of the step. */
function* lay<Value>(step: Step<Value>, newest: Reply<Value> | null, target: Target<Value>) {
  const leftBy = (reply: Reply | null) => {
    const errors = reply?.errors ?? [];
    if (isOpen(errors)) return { reply, left: {} };
    const refused = { isRefused: true, reason: refusalIn(errors), tried: undefined };
    return { reply, left: errors.length > 0 && target.isText && refused };
  };
  if (!newest || newest.errors.length > 0) return leftBy(newest);
  const now = newest.result as Value;
  const from = step.tried && isSame(step.tried.value, now) ? step.tried.to : step.from;
  const { to } = step;
  if (askWhich({ ...step, from }, now, target))
    return { reply: undefined, left: { isRefused: true, reason: undefined } };
  const value = rebase(from as Value, to, now, target);
  if (isSame(value, now)) return leftBy(newest);
  // The app may end as this arrives.
  const held = yield* select(stepNamed, step);
  if (held) yield* put(stepChanged({ step: held, next: { ...held, tried: { value, to } } }));
  return leftBy(yield* target.write(value, now));
}

/**
 * Brings what was edited here to the service: over what that has by then, so that nobody's work is undone. Gives the
 * last answer, or null when the login has ended or the author has to choose.
 */
export function* saveEdit<Value>(target: Target<Value>): SagaGenerator<Reply | null> {
  if (!(yield* begin(target))) return { errors: [] };
  const newest = yield* target.read();
  // Its author may have written on meanwhile, or chosen which text stays.
  const step = (yield* select(stepNamed, target)) as Step<Value> | undefined;
  if (!step) return newest;
  const { reply = null, left } = yield* lay(step, newest, target);
  const latest = (yield* select(stepNamed, target)) as Step<Value> | undefined;
  if (!latest || (!reply && !left)) return reply;
  // What was edited meanwhile is sent when that is asked for.
  const isNewer = latest.to !== step.to && !reply?.errors.length;
  const rest = isNewer ? { from: step.to, tried: undefined } : left;
  yield* put(rest ? stepTaken({ ...latest, ...rest, isUnderWay: false }) : stepSettled(latest));
  return reply && tellWaiting(reply);
}

const tellRefusal = ([error]: readonly ServiceError[]) =>
  CvnAlertModal.alert(t('own_change_refused'), error?.desc || error?.title, [
    { title: t('okay'), onPress: CvnAlertModal.dismiss },
  ]);

const ask = ({ type, payload }: NonNullable<Step['action']>) =>
  askAndListen((callbacks) => ({ type, payload: { ...payload, ...callbacks } }));

/** Whoever did it may have closed the app since, and hears of a refusal here. */
function* sendAgain(action: NonNullable<Step['action']>) {
  const heard = yield* ask(action);
  if (heard?.errors && !isOpen(heard.errors)) tellRefusal(heard.errors);
}

/** What the end of the app, of the line or of the login has broken off. */
export function* carryOn() {
  const state = yield* select();
  if (!loggedIn(state) || isOffline(state)) return;
  const left = Object.values(ownSteps(state)).flatMap((steps) => Object.values(steps));
  for (const step of left) {
    if (step.action && !step.isUnderWay && !step.isRefused) yield* spawn(sendAgain, step.action);
  }
}

/** In ms. Whoever waits for a call that hangs is to be told. */
const PATIENCE = 10_000;

function* arrive(name: Step): SagaGenerator<Heard<void>> {
  const held = () => select(stepNamed, name);
  const { late } = yield* race({
    late: delay(PATIENCE),
    rest: call(function* () {
      while ((yield* held())?.isUnderWay) yield* take([stepTaken.type, stepChanged.type, stepSettled.type]);
    }),
  });
  if (late) return { errors: [] };
  const action = (yield* held())?.action;
  return action ? yield* ask(action) : {};
}

/**
 * Sends all that was done to these records by now. Without an answer in time, there are no errors in the list of them.
 * Null: the author is asked which text stays, or the login has changed.
 */
export function* sendAll(records: readonly string[]): SagaGenerator<Heard<void>> {
  const steps = yield* select((state) => records.flatMap((of) => Object.values(stepsOf(state, of) ?? {})));
  const heard = yield* all(steps.filter(({ action }) => action).map((step) => call(arrive, step)));
  const failures = heard.flatMap((one) => (one?.errors ? [one.errors] : []));
  if (failures.length > 0) return { errors: failures.flat() };
  return heard.includes(null) ? null : {};
}

/** In ms. A call may also fail on a line of which there is no news. */
const RETRY_PAUSE = 10_000;

function* carryOnLater() {
  yield* delay(RETRY_PAUSE);
  yield* carryOn();
}

/** Every start of the app finds out how the connection is. */
export const ownStepSagas: Watcher[] = [
  every([CONNECTION_CHANGE, CONNECT_SOCKET.SUCCESS], carryOn),
  latest([stepTaken.type, stepChanged.type, edited.type], carryOnLater),
];
