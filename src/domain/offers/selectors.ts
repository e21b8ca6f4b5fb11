/*
 * Looks up a case's offer in the state, either as stored or as a copy with its amount made ready
 * for display.
 */
import { createSelector } from '@reduxjs/toolkit';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { Offer } from '@/models/offer';
import { offerAmountForDisplay } from '@/models/order';
import type { AppState } from '@/runtime/store/state';

/**
 * When both are given, contextIsrl wins.
 */
interface OfCase {
  contextIsrl?: AnyIsrl;
  itemIsrl?: AnyIsrl;
}

const getRawOfferForContextIsrl = (state: AppState, { contextIsrl, itemIsrl }: OfCase): Offer | undefined =>
  state.OFFER?.[isrlUtils.toString(contextIsrl || itemIsrl)];

/**
 * The copy is remembered for the same stored offer object, so repeated reads need not build a new
 * one.
 */
export const offerSelectors = {
  getRawOfferForContextIsrl,
  /** With the amount as users see it. */
  getOfferForContextIsrl: createSelector(
    [getRawOfferForContextIsrl],
    (offer): Offer | undefined => offer && { ...offer, amount: offerAmountForDisplay(offer.amount) },
  ),
};
