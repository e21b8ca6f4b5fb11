import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { DEFAULT_IMPACT_CHART_NUM_COLUMNS, DEFAULT_IMPACT_SUMMARY_TIME_INTERVAL } from '@/base/constants';
import { DateTime } from '@/base/dateTime';
import type { TIME_INTERVAL_UNIT } from '@/base/enums';
import { createRequestTypes } from '@/base/requestTypes';
import type { ImpactSummaryData, Transaction } from '@/models/economy';
import type { Gift } from '@/models/gift';
import type { GoalDefinition, GoalTimePeriod, GoalType } from '@/models/goal';
import type { AnyIsrl, ISRL } from '@/models/isrl';
import type { Leaderboard } from '@/models/leaderboard';
import type { Callbacks } from '@/runtime/callbacks';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';

/** Of a payment that an earlier try had made, although its answer was lost: nothing was paid now. */
export interface Found {
  wasFound?: boolean;
}

// Transactions

export const GET_AGENT_TRANSACTIONS = createRequestTypes('ECONOMY:GET_AGENT_TRANSACTIONS');

/** Which of the user's transactions are meant. */
export interface TransactionFilter {
  startTime?: DateTime | null;
  endTime?: DateTime | null;
  reason?: string;
  contextIsrl?: ISRL | string | null;
  economicPeriodId?: number;
}

export interface TransactionPage extends TransactionFilter {
  transactions?: Transaction[];
  /** How many have been fetched so far. */
  offset?: number;
  limit?: number;
  moreDataToLoad?: boolean;
}

interface TransactionRequest extends TransactionFilter, Callbacks<{ transactions: Transaction[] }> {
  /** Without it, the page that follows those fetched so far. */
  offset?: number;
  limit?: number;
}

export const transactionActions = {
  getAgentTransactions: createAction<TransactionRequest>(GET_AGENT_TRANSACTIONS.REQUEST),
  setAgentTransactions: createAction<TransactionPage>(GET_AGENT_TRANSACTIONS.SUCCESS),
};

// Impact

export const GET_IMPACT_SUMMARY_DATA = createRequestTypes('IMPACT:GET_IMPACT_SUMMARY_DATA');
export const SET_IMPACT_SUMMARY_DATA = 'IMPACT:SET_IMPACT_SUMMARY_DATA';
export const INCREMENT_IMPACT_CHART_DATA = 'IMPACT:INCREMENT_IMPACT_CHART_DATA';

interface ImpactSummaryRequest extends Callbacks<{ result: ImpactSummaryData }> {
  bucketTimeIntervalUnit?: TIME_INTERVAL_UNIT;
  numBuckets?: number;
  /** ISO 8601; now, when not given. */
  intervalEndDateTime?: string;
  includeBuckets?: boolean;
  /** A newer request with the same uuid takes the place of the one that runs. */
  uuid?: string;
}

export const impactSummaryActions = {
  getImpactSummaryData: createAction(
    GET_IMPACT_SUMMARY_DATA.REQUEST,
    (options: ImpactSummaryRequest = {}) => ({
      payload: {
        bucketTimeIntervalUnit: DEFAULT_IMPACT_SUMMARY_TIME_INTERVAL,
        numBuckets: DEFAULT_IMPACT_CHART_NUM_COLUMNS,
        intervalEndDateTime: new DateTime().toDate().toISOString(),
        includeBuckets: true,
        ...options,
        uuid: options.uuid || '',
      },
    }),
  ),
  getImpactSummaryDataSuccess: createAction(GET_IMPACT_SUMMARY_DATA.SUCCESS),
  /** A fetch has brought nothing, for whatever reason. */
  missImpactSummaryData: createAction('IMPACT:MISS_IMPACT_SUMMARY_DATA'),
  setImpactSummaryData: createAction<{
    impactSummaryData: ImpactSummaryData;
    bucketTimeIntervalUnit: TIME_INTERVAL_UNIT;
  }>(SET_IMPACT_SUMMARY_DATA),
  /** Applies at once what the caller knows to have happened; spent Impact is below 0. */
  incrementImpactSummaryData: createAction(INCREMENT_IMPACT_CHART_DATA, (additionalImpact: number) => ({
    payload: { additionalImpact },
  })),
  /**
   * For whoever was told that a payment failed: the service may have carried it out all the same, and only its
   * answer was lost. The balance is then fetched, as soon as that is possible.
   */
  doubtImpactSummaryData: createAction('IMPACT:DOUBT_IMPACT_SUMMARY_DATA'),
};

// Leaderboards

export const GET_LEADERBOARDS = createRequestTypes('LEADERBOARD:GET_LEADERBOARDS');

export const leaderboardActions = {
  getLeaderboards: createAction<Callbacks<{ leaderboards: Leaderboard[] }> | undefined>(
    GET_LEADERBOARDS.REQUEST,
  ),
  setLeaderboards: createAction<{ leaderboards: Leaderboard[] }>(GET_LEADERBOARDS.SUCCESS),
};

// Membership

export const membershipActionTypes = {
  FETCH_AGENT_MEMBERSHIP_DATA: createRequestTypes('MEMBERSHIP:FETCH_AGENT_MEMBERSHIP_DATA'),
  SET_IMPACT: 'MEMBERSHIP:SET_IMPACT',
} as const;

const { FETCH_AGENT_MEMBERSHIP_DATA, SET_IMPACT } = membershipActionTypes;

export const membershipActions = {
  fetchAgentMembershipDataRequestAction: createAction(FETCH_AGENT_MEMBERSHIP_DATA.REQUEST),
  fetchAgentMembershipDataSuccessAction: createAction(FETCH_AGENT_MEMBERSHIP_DATA.SUCCESS),
  fetchAgentMembershipDataFailureAction: createAction(
    FETCH_AGENT_MEMBERSHIP_DATA.FAILURE,
    (errors: ServiceError[]) => ({ payload: { errors } }),
  ),
  setImpactAction: createAction(SET_IMPACT, (impact: number) => ({ payload: { impact } })),
};

// Gifts

export const POST_GIFT = createRequestTypes('GIFT:POST_GIFT');
export const GET_GIFT_TOTAL_FOR_CONTEXT_ISRL = createRequestTypes('GIFT:GET_GIFT_TOTAL_FOR_CONTEXT_ISRL');

export interface GiftRequest {
  amount: number;
  gifteeIsrl?: AnyIsrl;
  contextIsrl?: AnyIsrl;
  message?: string;
  isAnonymous?: boolean;
}

export const giftActions = {
  postGift: createAction<GiftRequest & Callbacks<{ gift: Gift } & Found>>(POST_GIFT.REQUEST),
  getGiftTotalForContextIsrl: createAction<{ contextIsrl: AnyIsrl } & Callbacks<{ total: number }>>(
    GET_GIFT_TOTAL_FOR_CONTEXT_ISRL.REQUEST,
  ),
  setGiftTotalForContextIsrl: createAction<{ contextIsrl: AnyIsrl; total: number }>(
    GET_GIFT_TOTAL_FOR_CONTEXT_ISRL.SUCCESS,
  ),
};

// Goals

const GOALS = AppStateFieldsIndex.GOALS;
export const PUT_GOAL_DEFINITION = `${GOALS}:PUT_GOAL_DEFINITION`;
/** Not to be taken for the request family `UPDATE_GOAL_DEFINITION`. */
export const ACTION_TYPE_UPDATE_GOAL_DEFINITION = `${GOALS}:UPDATE_GOAL_DEFINITION`;
export const SET_GOAL_DEFINITIONS = `${GOALS}:SET_GOAL_DEFINITIONS`;
export const GET_GOAL_DEFINITIONS = createRequestTypes(`${GOALS}:GET_DEFINITIONS`);
export const CREATE_GOAL_DEFINITION = createRequestTypes(`${GOALS}:CREATE_DEFINITION`);
export const UPDATE_GOAL_DEFINITION = createRequestTypes(`${GOALS}:UPDATE_DEFINITION`);

const withGoalDefinition = (goalDefinition: GoalDefinition) => ({ payload: { goalDefinition } });

export const goalActions = {
  createGoalDefinition: createAction(
    CREATE_GOAL_DEFINITION.REQUEST,
    (
      agentIsrl: AnyIsrl,
      goalType: GoalType,
      completionCriteria: { amount: number },
      timePeriod: GoalTimePeriod,
      startingProgress: { amount: number },
      failureCallback?: () => void,
    ) => ({
      payload: { agentIsrl, completionCriteria, goalType, startingProgress, timePeriod, failureCallback },
    }),
  ),
  updateGoalDefinition: createAction(
    UPDATE_GOAL_DEFINITION.REQUEST,
    (goalDefinition: GoalDefinition, failureCallback?: () => void) => ({
      payload: { goalDefinition, failureCallback },
    }),
  ),
  getGoalDefinitions: createAction(GET_GOAL_DEFINITIONS.REQUEST, (agentIsrl: AnyIsrl) => ({
    payload: { agentIsrl },
  })),
  putGoalDefinition: createAction(PUT_GOAL_DEFINITION, withGoalDefinition),
  updateGoalDefinitionResponse: createAction(ACTION_TYPE_UPDATE_GOAL_DEFINITION, withGoalDefinition),
  setGoalDefinitions: createAction(
    SET_GOAL_DEFINITIONS,
    /** Keyed by the text of each definition's `isrl`. */
    (goalDefinitions: Record<string, GoalDefinition>) => ({ payload: { goalDefinitions } }),
  ),
};

// Benefits of orders

export const SET_BENEFIT = 'BENEFIT:SET_BENEFIT';

/** What the market service holds about the benefit of one order. */
export type Benefit = Record<string, unknown>;

export const setBenefitAction = createAction(SET_BENEFIT, (orderIsrl: string, benefit?: Benefit | null) => ({
  payload: { orderIsrl, benefit },
}));
