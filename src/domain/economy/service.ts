/*
 * Sends the economy's requests over HTTP for the sagas. Most of the work is shared: get or
 * postOnce sends, and readReply turns the raw answer into models, leaving a reply with a result
 * and errors. A gift needs more: its URL and terms also make up its name, and its trace tells how
 * it will stand in the books, and the saga hands both to the payment so that a repeated try can be
 * recognised.
 */
import type { DateTime } from '@/base/dateTime';
import { ClassId, type TIME_INTERVAL_UNIT } from '@/base/enums';
import { get, nameWish, postOnce, readReply } from '@/base/http';
import { API_VERSION_PATH, CVN_ECONOMY_ROOT_URL, CVN_MARKET_ROOT_URL } from '@/base/settings';
import type { UrlParams } from '@/base/urls';
import { ImpactSummaryData, Transaction, TransactionReasonEnum } from '@/models/economy';
import { CVN_SYSTEM_USER_AGENT_ISRL } from '@/models/fixedAgents';
import { Gift } from '@/models/gift';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { Leaderboard } from '@/models/leaderboard';
import type { GiftRequest, TransactionFilter } from './actions';
import type { Trace } from './books';

const ECONOMY_ROOT_API = `${CVN_ECONOMY_ROOT_URL}/economy${API_VERSION_PATH.V1}`;
const ECONOMY_TRANSACTION_ROOT = `${ECONOMY_ROOT_API}/transaction`;

/**
 * The paths don't follow one pattern: membership lies outside /economy, and the impact summary is
 * on V2 without a closing slash.
 */
export const economyEndpoints = {
  AGENT_ENDPOINT: `${CVN_ECONOMY_ROOT_URL}/membership${API_VERSION_PATH.V1}/agent/`,
  ECONOMY_ROOT_API,
  ECONOMY_TRANSACTION_ROOT,
  ECONOMY_AGENT_ENDPOINT: `${ECONOMY_TRANSACTION_ROOT}/agent/`,
  ECONOMY_AGENT_SUMMARY_ENDPOINT: `${ECONOMY_TRANSACTION_ROOT}/agent/summary/`,
  ECONOMY_AGENT_IMPACT_SUMMARY_DATA_ENDPOINT: `${CVN_ECONOMY_ROOT_URL}/economy${API_VERSION_PATH.V2}/impact/agent/summary`,
};

/**
 * A missing time stays undefined, which makes present leave the parameter out.
 */
const textOf = (time?: DateTime | null) => time?.toString();

/** What is missing, empty or 0 isn't sent: the service has its own defaults. */
const present = (params: UrlParams): UrlParams =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value));

/** The user's transactions, in the order in which to show them. */
export const getAgentTransactions = async ({
  startTime,
  endTime,
  contextIsrl,
  reason,
  economicPeriodId,
  offset,
  limit,
}: TransactionFilter & { offset?: number; limit?: number }) =>
  readReply(
    await get<Incoming[]>(
      economyEndpoints.ECONOMY_AGENT_ENDPOINT,
      present({
        start_time: textOf(startTime),
        end_time: textOf(endTime),
        context_isrl: isrlUtils.toString(contextIsrl),
        reason,
        economic_period_id: economicPeriodId,
        offset,
        limit,
      }),
    ),
    (list) => Transaction.fromApiDataList(list),
  );

/**
 * The parameters are written in camel case and sent in snake case, numBuckets as num_buckets. They
 * don't go through present, which would drop an includeBuckets of false and leave the choice to
 * the service.
 */
export const getImpactSummaryData = async (
  intervalEndDatetime: string,
  bucketTimeIntervalUnit: TIME_INTERVAL_UNIT,
  numBuckets: number,
  includeBuckets: boolean,
) =>
  readReply(
    await get<Incoming>(
      economyEndpoints.ECONOMY_AGENT_IMPACT_SUMMARY_DATA_ENDPOINT,
      { intervalEndDatetime, bucketTimeIntervalUnit, numBuckets, includeBuckets },
      true,
    ),
    (summary) => ImpactSummaryData.fromApiData(summary),
  );

export const getLeaderboards = async () =>
  readReply(await get<Incoming[]>(`${ECONOMY_ROOT_API}/impact/leaderboards`), (list) =>
    Leaderboard.fromApiDataList(list),
  );

export const getAgentMembership = () => get(economyEndpoints.AGENT_ENDPOINT, null, true);

const GIFT_ROOT = `${CVN_MARKET_ROOT_URL}/market${API_VERSION_PATH.V1}/gift`;

/**
 * The recipient is in the path only and not in the body, so the name of a gift needs this URL as
 * well as the terms.
 */
const giftUrl = ({ gifteeIsrl }: GiftRequest) => `${GIFT_ROOT}/agent/${isrlUtils.toString(gifteeIsrl)}/`;

/**
 * Goes into both the body and the name of a gift. A field added here makes gifts that differ in it
 * count as different ones.
 */
const termsOf = ({ amount, contextIsrl }: GiftRequest) => ({
  amount,
  context_isrl: isrlUtils.toString(contextIsrl),
});

/**
 * The trace lists two possible recipients, because the books may show either. A context is added
 * only if it is an ITEM; otherwise false is spread, which adds no key, and the trace makes no
 * statement about the context.
 */
export const traceOfGift = ({ amount, gifteeIsrl, contextIsrl }: GiftRequest): Trace => ({
  reason: TransactionReasonEnum.GIFT,
  amount,
  // Somebody who takes part without a name has none in the books either.
  to: [gifteeIsrl, CVN_SYSTEM_USER_AGENT_ISRL].map(isrlUtils.toString),
  // A gift for something within a case stands there under the case.
  ...(isrlUtils.fromAny(contextIsrl)?.classId === ClassId.ITEM && {
    contextIsrl: isrlUtils.toString(contextIsrl),
  }),
});

/** Whoever corrects a few words before trying again wants to give no more than before. */
export const nameGift = (gift: GiftRequest) => nameWish(giftUrl(gift), termsOf(gift));

export const giftApi = {
  postGift: async (gift: GiftRequest) => {
    // The message and the anonymity are sent but are not part of the name, so changing them
    // doesn't make a new gift.
    const body = { ...termsOf(gift), message: gift.message, is_anonymous: gift.isAnonymous };
    return readReply(await postOnce<Incoming>(giftUrl(gift), body, { wish: nameGift(gift) }), (sent) =>
      Gift.fromApiData(sent),
    );
  },
  // The number type is not checked here; the saga does that before it stores the total.
  getGiftTotalForContextIsrl: ({ contextIsrl }: { contextIsrl: AnyIsrl }) =>
    get<number>(`${GIFT_ROOT}/context/${isrlUtils.toString(contextIsrl)}/total/`),
};
