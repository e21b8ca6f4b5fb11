/*
 * Keeps the current offer of each case, keyed by the text of its identifier. An activated offer
 * gets a countdown, a fetched one is stored as it came, a fulfilled one takes over what was
 * earned, and a withdrawn one disappears. Each change builds a new record and leaves the old one
 * untouched.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { isrlUtils } from '@/models/isrl';
import type { Offer } from '@/models/offer';
import { offerActions } from './actions';

/** What the user is offered for solving each case, by the text of the case's identifier. */
type OfferState = Record<string, Offer>;

/**
 * The field is optional, so readers have to cope with a state that lacks it.
 */
declare module '@/runtime/store/state' {
  interface AppState {
    OFFER?: OfferState;
  }
}

export const INITIAL_STATE: OfferState = {};

/** The countdown begins at the full time; one that has run out stays at 0. */
const withCountdown = (offer: Offer): Offer => {
  const { timeToFulfill, timeToFulfillLeft } = offer;
  // Compared with undefined and null instead of by truthiness, because 0 means run out and must
  // not start again.
  const isStarted = timeToFulfillLeft !== undefined && timeToFulfillLeft !== null;
  return isStarted || timeToFulfill === undefined
    ? offer
    : { ...offer, timeToFulfillLeft: timeToFulfill * 1000 };
};

export const offerReducer = (state = INITIAL_STATE, action: UnknownAction): OfferState => {
  if (offerActions.setActiveOfferAction.match(action)) {
    const { contextIsrl, offer } = action.payload;
    return { ...state, [isrlUtils.toString(contextIsrl)]: withCountdown(offer) };
  }
  if (offerActions.withdrawOffer.match(action)) {
    // Taking the key out by destructuring leaves the other offers in a new record, as state must
    // not be mutated.
    const { [isrlUtils.toString(action.payload.contextIsrl)]: _, ...others } = state;
    return others;
  }
  if (offerActions.fetchOfferSuccessAction.match(action)) {
    const { contextIsrl, offer } = action.payload;
    return { ...state, [isrlUtils.toString(contextIsrl)]: offer };
  }
  if (offerActions.fulfillOfferRequestSuccessAction.match(action)) {
    const { contextIsrl, impact, timeRemaining } = action.payload;
    const key = isrlUtils.toString(contextIsrl);
    // Spreading a missing offer is harmless: the entry then holds just the amount and the time.
    return { ...state, [key]: { ...state[key], amount: impact, timeRemaining } };
  }
  return state;
};
