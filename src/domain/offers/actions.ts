/*
 * Describes the events by which offers reach the store and the sagas. The creators take positional
 * arguments and wrap them into the payload names that the reducer and the workflow read back. A
 * claim or a decision starts with a REQUEST action, and its outcome comes back as SUCCESS or
 * FAILURE of the same group.
 */
import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { AnyIsrl } from '@/models/isrl';
import type { Offer } from '@/models/offer';

/**
 * Plain strings stand for single events; createRequestTypes gives a group with the REQUEST,
 * SUCCESS and FAILURE members used below.
 */
export const offerActionTypes = {
  SET_ACTIVE_OFFER: 'OFFER:SET_ACTIVE_OFFER',
  WITHDRAW_OFFER: 'OFFER:WITHDRAW_OFFER',
  FETCH_OFFER: createRequestTypes('OFFER:FETCH_OFFER'),
  FULFILL_OFFER: createRequestTypes('OFFER:FULFILL_OFFER'),
  ACT_ON_OFFER: createRequestTypes('OFFER:ACT_ON_OFFER'),
} as const;

/** What the market answers when the work for an offer is handed in. */
export interface FulfilledOffer {
  /** The Impact that was earned. */
  impact?: number;
  /**
   * The reducer copies it as it comes, so a reply without it overwrites an earlier value with
   * undefined.
   */
  timeRemaining?: number;
}

const types = offerActionTypes;
/**
 * The identifier travels as given; the reducer turns it into the text that serves as key.
 */
const withOffer = (contextIsrl: AnyIsrl, offer: Offer) => ({ payload: { contextIsrl, offer } });

/**
 * In the success of a claim contextIsrl is spread last, so no field of the reply can displace it.
 */
export const offerActions = {
  setActiveOfferAction: createAction(types.SET_ACTIVE_OFFER, withOffer),
  /** The market has none for this user any more. */
  withdrawOffer: createAction<{ contextIsrl: AnyIsrl }>(types.WITHDRAW_OFFER),
  fetchOfferSuccessAction: createAction(types.FETCH_OFFER.SUCCESS, withOffer),
  fetchOfferFailureAction: createAction(types.FETCH_OFFER.FAILURE, (errors: ServiceError[]) => ({
    payload: { errors },
  })),
  fulfillOfferRequestAction: createAction(
    types.FULFILL_OFFER.REQUEST,
    (contextIsrl: AnyIsrl, contextInsightId?: number, id?: number) => ({
      payload: { contextIsrl, contextInsightId, id },
    }),
  ),
  fulfillOfferRequestSuccessAction: createAction(
    types.FULFILL_OFFER.SUCCESS,
    (contextIsrl: AnyIsrl, reply: FulfilledOffer) => ({ payload: { ...reply, contextIsrl } }),
  ),
  actOnOfferRequestAction: createAction(
    types.ACT_ON_OFFER.REQUEST,
    (acceptance: boolean, id: number | undefined, contextIsrl: AnyIsrl, showAlertOnFailure = true) => ({
      payload: { acceptance, id, contextIsrl, showAlertOnFailure },
    }),
  ),
  actOnOfferSuccessAction: createAction<{ contextIsrl: AnyIsrl }>(types.ACT_ON_OFFER.SUCCESS),
  actOnOfferFailureAction: createAction(types.ACT_ON_OFFER.FAILURE),
};
