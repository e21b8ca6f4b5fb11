/*
 * Defines the action types and creators for CME credits, their redemption, certificates, the
 * summary and the feed. Creators on a `REQUEST` type start a saga and may carry callbacks in their
 * payload, while the `SET_` ones hand a value to the reducer.
 */
import { createAction } from '@reduxjs/toolkit';
import type { Currency } from '@/base/enums';
import { createRequestTypes } from '@/base/requestTypes';
import type { PageRequest } from '@/domain/feeds/actions';
import type { CmeCertificate, CmeCredit, CmeSummary } from '@/models/cme';
import type { FeedFilters } from '@/models/feedFilters';
import type { AnyIsrl } from '@/models/isrl';
import type { Callbacks } from '@/runtime/callbacks';

/**
 * Entries made by `createRequestTypes` are families, of which the creators below use `REQUEST`;
 * the plain strings are single types that the reducer matches.
 */
export const cmeActionTypes = {
  SET_CME_CREDIT: 'CME:SET_CME_CREDIT',
  GET_CME_CREDIT: createRequestTypes('CME:GET_CME_CREDIT'),
  SUBMIT_CME_SURVEY: createRequestTypes('CME:SUBMIT_CME_SURVEY'),
  GENERATE_CME_CERTIFICATE: createRequestTypes('CME:GENERATE_CME_CERTIFICATE'),
  GET_USER_CME_SUMMARY: createRequestTypes('CME:GET_USER_CME_SUMMARY'),
  SET_USER_CME_SUMMARY: 'CME:SET_USER_CME_SUMMARY',
  GET_CURRENT_CME_FEED: createRequestTypes('CME:GET_CURRENT_CME_FEED'),
  GET_CURRENT_CME_FEED_MORE: createRequestTypes('CME:GET_CURRENT_CME_FEED_MORE'),
  SET_FEED_FILTERS: 'CME:SET_FEED_FILTERS',
} as const;

/** How the case changed the user's practice. */
export interface CmeAnswers {
  /**
   * These names differ from the service's: reasoning is sent as `improved_knowledge`, awareness as
   * `improved_practice_specific` and approach as `improved_practice_general`.
   */
  improvedReasoning: boolean;
  improvedAwareness: boolean;
  improvedApproach: boolean;
  noImprovement: boolean;
}

export interface CmeSurvey extends CmeAnswers {
  contextIsrl: AnyIsrl;
  /** As the user saw it: the service refuses when it has changed since. */
  cmeCredit: CmeCredit;
  /**
   * Sent along for the service to compare. When it is missing or 0, the local Impact balance is
   * left alone after redeeming.
   */
  expectedPrice?: number;
  currency: Currency;
  /** Only when paying by card. */
  stripeSourceToken?: string;
}

const types = cmeActionTypes;

/**
 * `getCurrentCmeFeed` can be called with nothing and then carries `{ options: {} }`, whereas
 * `getCurrentCmeFeedMore` passes its request on unchanged, so `options` may be missing there.
 */
export const cmeActions = {
  setCmeCredit: createAction<{ contextIsrl: AnyIsrl; cmeCredit?: CmeCredit | null }>(types.SET_CME_CREDIT),
  getCmeCredit: createAction<{ contextIsrl: AnyIsrl } & Callbacks>(types.GET_CME_CREDIT.REQUEST),
  submitCmeSurvey: createAction<CmeSurvey & Callbacks>(types.SUBMIT_CME_SURVEY.REQUEST),
  generateCmeCertificate: createAction<{ contextIsrls: readonly AnyIsrl[] } & Callbacks<CmeCertificate>>(
    types.GENERATE_CME_CERTIFICATE.REQUEST,
  ),
  getUserCmeSummary: createAction<Callbacks>(types.GET_USER_CME_SUMMARY.REQUEST),
  setUserCmeSummary: createAction<{ userCmeSummary?: CmeSummary }>(types.SET_USER_CME_SUMMARY),
  getCurrentCmeFeed: createAction(types.GET_CURRENT_CME_FEED.REQUEST, (request: PageRequest = {}) => ({
    payload: { ...request, options: request.options ?? {} },
  })),
  getCurrentCmeFeedMore: createAction<PageRequest>(types.GET_CURRENT_CME_FEED_MORE.REQUEST),
  setFeedFilters: createAction<{ feedFilters?: FeedFilters | null }>(types.SET_FEED_FILTERS),
};
