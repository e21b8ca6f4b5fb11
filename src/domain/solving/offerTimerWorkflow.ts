/*
 * Watches the two time limits of an offer: the time to accept it and the time to solve the case.
 * _getOffer fetches and stores the offer of an entered case, then asks for the timer that fits the
 * solve step. runOfferTimer runs that timer in a race against the actions that end it for the same
 * case. The accept loop fetches the offer again when its time is up; the fulfil loop writes the
 * time left to the store and has the expiry dialog shown at zero.
 */
import { call, delay, fork, put, race, select, spawn, take } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  OFFER_EXPIRED_MODAL,
  OFFER_EXPIRED_MODAL_CONTINUE,
  OFFER_EXPIRED_MODAL_PASS,
  OFFER_TIME_OUT,
} from '@/base/analyticsEvents';
import { isTimeInDoubt, steadyTime } from '@/base/clock';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { offerActions, offerActionTypes } from '@/domain/offers/actions';
import { fetchOffer, saysNoOffer } from '@/domain/offers/workflow';
import { type AnyIsrl, type ISRL, isrlUtils } from '@/models/isrl';
import type { Offer } from '@/models/offer';
import { SolveStep } from '@/models/solveStep';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { activeNavigationService } from '@/navigation/service';
import { onceCaseInSight } from '@/navigation/sight';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { showErrorAlert } from '@/runtime/errorDialog/workflow';
import { solveActions, solveActionTypes } from './actions';
import { solveStep } from './selectors';

export const OFFER_SOLVE_TIMER_INTERVAL = 1000;
export const FOUND_EXPIRED = 'solve_sagas:enter_case:get_offer';

const REFETCH_TRIES = 3;
const REFETCH_PAUSE = 1000;
const { TRIGGERED, CLICKED } = ANALYTICS_ACTION_EVENTS;

const leaveApp = () => void activeNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.EXIT_APP_SCREEN);

const { FULFILL_OFFER, ACT_ON_OFFER } = offerActionTypes;
const ENDS_OF_SOLVING = [solveActionTypes.EXIT_SOLVE_CASE.SUCCESS, FULFILL_OFFER.REQUEST];

/**
 * The case is compared as well as the type, so leaving or finishing another case does not stop
 * this one's timer.
 */
const isOneOf =
  (types: readonly string[], contextIsrl: ISRL) =>
  ({ type, payload }: { type: string; payload?: { contextIsrl?: AnyIsrl } }) =>
    types.includes(type) && isrlUtils.isEqual(payload?.contextIsrl, contextIsrl);

function* untilInSight(contextIsrl: ISRL) {
  // Replaced by the function that takes the listener away. The empty one keeps the finally block
  // valid if the wait ends before there is a listener, and the block also runs when the race in
  // tellOfExpiry cancels this saga.
  let stop = () => {};
  try {
    yield* call(
      () =>
        new Promise<void>((resolve) => {
          stop = onceCaseInSight(contextIsrl, resolve);
        }),
    );
  } finally {
    stop();
  }
}

function* tellOfExpiry(contextIsrl: ISRL, offer: Offer, source: string) {
  // Over another case it would not be true.
  const { hasEnded } = yield* race({
    isSeen: call(untilInSight, contextIsrl),
    hasEnded: take(isOneOf(ENDS_OF_SOLVING, contextIsrl)),
  });
  if (hasEnded) return;
  const about = { offer: JSON.stringify(offer), source };
  track(OFFER_EXPIRED_MODAL, TRIGGERED, about);
  yield* showErrorAlert(t('offer_time_to_solve_expired_title'), t('offer_time_to_solve_expired_subtitle'), [
    {
      title: t('next_case'),
      type: ButtonClass.secondary,
      dismissAlertOnPress: true,
      *customOnPressSagaFunction() {
        track(OFFER_EXPIRED_MODAL_PASS, CLICKED, about);
        yield* put(solveActions.goToNextCase(null, false, null, leaveApp));
      },
    },
    {
      title: t('continue_word'),
      type: ButtonClass.primary,
      dismissAlertOnPress: true,
      onPress: () => track(OFFER_EXPIRED_MODAL_CONTINUE, CLICKED, about),
    },
  ]);
}

/** As soon as the case is in view. */
export const displayOfferExpiredModal = (contextIsrl: ISRL, offer: Offer, source: string) =>
  spawn(tellOfExpiry, contextIsrl, offer, source);

function* startOfferTimeToFulfillTimer(contextIsrl: ISRL, offer: Offer) {
  const tick = OFFER_SOLVE_TIMER_INTERVAL;
  // In milliseconds: timeToFulfillLeft is used as it is, timeToFulfill is in seconds, so 600
  // becomes 600,000. An offer with neither gives 0, and the loop does not run at all.
  let left = offer.timeToFulfillLeft ?? (offer.timeToFulfill ?? 0) * 1000;
  // A fixed end on the steady clock, against which each tick is checked.
  const end = steadyTime() + left;
  // Lets one fetch go out per spell of doubt instead of one per tick. The fetch is forked, so the
  // countdown does not wait for its reply.
  let wasInDoubt = false;
  while (left > 0) {
    yield* delay(tick);
    // Whatever the market answers, it tells the time.
    if (isTimeInDoubt() && !wasInDoubt) yield* fork(fetchOffer, contextIsrl);
    wasInDoubt = isTimeInDoubt();
    // Timers sleep while the app is out of sight; the market's clock does not.
    const byTheClock = Math.ceil((end - steadyTime()) / tick) * tick;
    // The smaller of two counts wins. If a tick comes after 1,003 ms, 598,997 is rounded up to
    // 599,000 and agrees with the plain count from 600,000. If the app slept for 60 seconds, the
    // clock gives 540,000 and the count jumps there. The outer bound keeps it from going below
    // zero.
    left = Math.max(0, Math.min(left - tick, byTheClock));
    // The dialog is spawned, not forked: it may have to wait long for the case to come into view,
    // and a fork would hold this timer open and be cancelled with it.
    if (left === 0) yield* displayOfferExpiredModal(contextIsrl, offer, 'solve_timer');
    // An expired offer stays in the store, but with no reward.
    const amount = left === 0 ? 0 : offer.amount;
    yield* put(offerActions.setActiveOfferAction(contextIsrl, { ...offer, amount, timeToFulfillLeft: left }));
  }
}

/** The market may need a moment to make a lapsed offer's successor. */
function* _refetchExpiredOffer(contextIsrl: ISRL, lapsed: Offer) {
  const about = { contextIsrlString: isrlUtils.toString(contextIsrl), offerId: lapsed.id };
  let offer = lapsed;
  // Runs just for an offer whose timeToAccept is 0; others pass straight through. The tries 0, 1
  // and 2 each wait a second and fetch; at 3 the failure is reported and the last lapsed offer is
  // handed on.
  for (let tries = 0; offer.timeToAccept === 0; tries += 1) {
    if (tries === REFETCH_TRIES) {
      captureException(new Error(`Received expired Offer ${tries} times`), about);
      break;
    }
    yield* delay(REFETCH_PAUSE);
    const reply = yield* fetchOffer(contextIsrl);
    if (!reply) break;
    if (!reply.result || reply.errors.length > 0) {
      captureException(new Error('Failed to refetch expired Offer'), { ...about, errors: reply.errors });
      // Its timeToAccept is 0, which makes the polling loop stop after storing it.
      return lapsed;
    }
    offer = reply.result;
  }
  return offer;
}

/** What the market no longer offers is neither shown nor accepted in vain. Whoever has begun keeps their offer. */
function* forgetOffer(contextIsrl: ISRL) {
  if ((yield* select(solveStep, { itemIsrl: contextIsrl })) === SolveStep.GET_STARTED)
    yield* put(offerActions.withdrawOffer({ contextIsrl }));
}

function* _pollForOfferUpdate(contextIsrl: ISRL, first: Offer) {
  const contextIsrlString = isrlUtils.toString(contextIsrl);
  let offer = first;
  // An offer without timeToAccept has no limit to wait for, so the loop ends.
  while (offer.timeToAccept !== undefined && offer.timeToAccept >= 0) {
    // Seconds are turned into milliseconds, and the lower bound of one second keeps an offer at 0
    // from causing a rapid string of requests.
    yield* delay(Math.max(REFETCH_PAUSE, offer.timeToAccept * 1000));
    track(OFFER_TIME_OUT, TRIGGERED, { context_isrl_string: contextIsrlString, offer_id: offer.id });
    const reply = yield* fetchOffer(contextIsrl);
    if (!reply) return;
    if (reply.errors.some(saysNoOffer)) return yield* forgetOffer(contextIsrl);
    if (!reply.result || reply.errors.length > 0) {
      const about = { contextIsrlString, offerId: offer.id, errors: reply.errors, level: 'warning' };
      captureException(new Error('Failed to update Offer on poll'), about);
      // The old offer is kept, so its full timeToAccept is waited out again before the next try.
      continue;
    }
    offer = yield* _refetchExpiredOffer(contextIsrl, reply.result);
    yield* put(offerActions.setActiveOfferAction(contextIsrl, offer));
    // Still lapsed after the refetches: another round would hardly help, so polling ends with the
    // lapsed offer in the store.
    if (offer.timeToAccept === 0) return;
  }
}

const TIMERS = {
  accept: { run: _pollForOfferUpdate, until: [...ENDS_OF_SOLVING, ACT_ON_OFFER.SUCCESS] },
  fulfill: { run: startOfferTimeToFulfillTimer, until: ENDS_OF_SOLVING },
};

export function* runOfferTimer({ payload }: ReturnType<typeof solveActions.startOfferTimer>) {
  const { contextIsrl, offer, window } = payload;
  const { run, until } = TIMERS[window];
  // Whichever comes first cancels the other: an ending action stops the loop in the middle of its
  // delay or fetch.
  yield* race([call(run, contextIsrl, offer), take(isOneOf(until, contextIsrl))]);
}

/** Fetches the offer of a case that is entered, and starts the timer that its step asks for. */
export function* _getOffer(contextIsrl: ISRL) {
  const reply = yield* fetchOffer(contextIsrl);
  if (!reply) return;
  // That there is no offer is an answer, not a failure. It is filtered out here and then leads to
  // forgetOffer, as the reply has no offer with an id.
  const errors = reply.errors.filter((error) => !saysNoOffer(error));
  if (errors.length > 0) {
    const itemSetting = yield* select(itemSettingSelectors.itemSetting, { contextIsrl });
    const about = { isrl: isrlUtils.toString(contextIsrl), itemSetting, errors, level: 'warning' };
    captureException(new Error('`solveSagas` failed to get item Offer.'), about);
    return;
  }
  const offer = reply.result;
  if (!offer?.id) return yield* forgetOffer(contextIsrl);
  yield* put(offerActions.setActiveOfferAction(contextIsrl, offer));

  // Read now: the solver may have started while the offer was on its way.
  const step = yield* select(solveStep, { itemIsrl: contextIsrl });
  // The order of the branches matters: during a solve the countdown is started even for an offer
  // at zero, where the loop ends at once without a dialog. Before the start, zero time to solve
  // brings up the dialog instead of the accept timer. A completed solve gets no timer.
  if (step === SolveStep.QUESTION_ANSWER)
    yield* put(solveActions.startOfferTimer({ contextIsrl, offer, window: 'fulfill' }));
  else if (offer.timeToFulfill === 0) yield* displayOfferExpiredModal(contextIsrl, offer, FOUND_EXPIRED);
  else if (step === SolveStep.GET_STARTED)
    yield* put(solveActions.startOfferTimer({ contextIsrl, offer, window: 'accept' }));
}
