import type { DateTime } from '@/base/dateTime';
import type { TIME_INTERVAL_UNIT } from '@/base/enums';
import { get, postOnce, readReply } from '@/base/http';
import { API_VERSION_PATH, CVN_ECONOMY_ROOT_URL, CVN_MARKET_ROOT_URL } from '@/base/settings';
import type { UrlParams } from '@/base/urls';
import { ImpactSummaryData, Transaction } from '@/models/economy';
import { Gift } from '@/models/gift';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { Leaderboard } from '@/models/leaderboard';
import type { GiftRequest, TransactionFilter } from './actions';

const ECONOMY_ROOT_API = `${CVN_ECONOMY_ROOT_URL}/economy${API_VERSION_PATH.V1}`;
const ECONOMY_TRANSACTION_ROOT = `${ECONOMY_ROOT_API}/transaction`;

export const economyEndpoints = {
  AGENT_ENDPOINT: `${CVN_ECONOMY_ROOT_URL}/membership${API_VERSION_PATH.V1}/agent/`,
  ECONOMY_ROOT_API,
  ECONOMY_TRANSACTION_ROOT,
  ECONOMY_AGENT_ENDPOINT: `${ECONOMY_TRANSACTION_ROOT}/agent/`,
  ECONOMY_AGENT_SUMMARY_ENDPOINT: `${ECONOMY_TRANSACTION_ROOT}/agent/summary/`,
  ECONOMY_AGENT_IMPACT_SUMMARY_DATA_ENDPOINT: `${CVN_ECONOMY_ROOT_URL}/economy${API_VERSION_PATH.V2}/impact/agent/summary`,
};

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

export const giftApi = {
  postGift: async ({ amount, gifteeIsrl, contextIsrl, message, isAnonymous }: GiftRequest) => {
    // Whoever corrects a few words before trying again wants to give no more than before.
    const wish = { amount, context_isrl: isrlUtils.toString(contextIsrl) };
    return readReply(
      await postOnce<Incoming>(
        `${GIFT_ROOT}/agent/${isrlUtils.toString(gifteeIsrl)}/`,
        { ...wish, message, is_anonymous: isAnonymous },
        { wish },
      ),
      (gift) => Gift.fromApiData(gift),
    );
  },
  getGiftTotalForContextIsrl: ({ contextIsrl }: { contextIsrl: AnyIsrl }) =>
    get<number>(`${GIFT_ROOT}/context/${isrlUtils.toString(contextIsrl)}/total/`),
};
