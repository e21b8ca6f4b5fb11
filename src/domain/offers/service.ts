/*
 * Talks to the market about the offer of one case: a single address serves all three calls, and
 * the HTTP method tells reading, fulfilling and deciding apart.
 */
import { CASE_SOURCE } from '@/base/enums';
import { get, post, put } from '@/base/http';
import { API_VERSION_PATH, CVN_MARKET_ROOT_URL } from '@/base/settings';
import type { Offer } from '@/models/offer';
import type { FulfilledOffer } from './actions';

const offerOf = (isrl: string) => `${CVN_MARKET_ROOT_URL}/market${API_VERSION_PATH.V1}/item/${isrl}/offer`;

/**
 * Callers pass the identifier as text, since it goes straight into the path.
 */
export const offerApi = {
  getOffer: (isrl: string, source: CASE_SOURCE = CASE_SOURCE.UNKNOWN) =>
    get<Offer>(offerOf(isrl), { source }, true),
  /** The market reads this one body in camel case. */
  fulfillOffer: (isrl: string, contextInsightId?: number, id?: number) =>
    put<FulfilledOffer>(offerOf(isrl), { contextInsightId, id }, true),
  actOnOffer: (acceptance: boolean, id: number | undefined, isrl: string) =>
    post(offerOf(isrl), { acceptance, id }, true),
};
