/*
 * Carries out the economy's requests: a saga takes the request action, calls the service with
 * retries, puts the outcome into the store and then answers the callbacks from the payload. The
 * watchers at the end decide what happens when requests of one kind overlap. Impact summaries may
 * overlap, so they are numbered to keep an older balance from replacing a newer one, and a doubt
 * about the balance is settled by asking until an answer comes. Gifts take a way of their own
 * through pay, which gets their name and trace along with the means to send them.
 */
import { call, delay, put, race, select, take } from 'typed-redux-saga';
import { Gift } from '@/models/gift';
import { isrlUtils } from '@/models/isrl';
import { USER_LOGOUT } from '@/runtime/auth/actions';
import { fail, settle, succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { numberFetches } from '@/runtime/requests/numberFetches';
import { CONNECT_SOCKET } from '@/runtime/socket/actions';
import { CONNECTION_CHANGE } from '@/runtime/store/connectivity';
import { every, latest, leading, takeLatestWithKey, type Watcher } from '@/runtime/watchers';
import {
  GET_AGENT_TRANSACTIONS,
  GET_GIFT_TOTAL_FOR_CONTEXT_ISRL,
  GET_IMPACT_SUMMARY_DATA,
  GET_LEADERBOARDS,
  type GiftRequest,
  giftActions,
  impactSummaryActions,
  leaderboardActions,
  membershipActions,
  membershipActionTypes,
  POST_GIFT,
  transactionActions,
} from './actions';
import { pay } from './payment';
import { getImpactChartData, getImpactTotals, transactionSelectors } from './selectors';
import {
  getAgentMembership,
  getAgentTransactions,
  getImpactSummaryData,
  getLeaderboards,
  giftApi,
  nameGift,
  traceOfGift,
} from './service';

const DEFAULT_PAGE_SIZE = 10;
/**
 * In milliseconds. This is the longest pause between two tries, as news of the connection can end
 * it sooner.
 */
const DOUBT_RETRY_INTERVAL = 15000;

const beginSummary = numberFetches();

/** Gives whether there was an answer. */
function* _getImpactSummaryData(action: ReturnType<typeof impactSummaryActions.getImpactSummaryData>) {
  // Has to come before the first yield, so that the numbers follow the order of asking and not
  // that of answering.
  const isNews = beginSummary();
  const { bucketTimeIntervalUnit, numBuckets, intervalEndDateTime, includeBuckets } = action.payload;
  const reply = yield* callWithRetry(
    action,
    GET_IMPACT_SUMMARY_DATA,
    getImpactSummaryData,
    intervalEndDateTime,
    bucketTimeIntervalUnit,
    numBuckets,
    includeBuckets,
  );
  // A failure is told to the callbacks in here, so the branch below has only the store to inform.
  const result = takeResult(reply, action.payload);
  if (!result) {
    yield* put(impactSummaryActions.missImpactSummaryData());
    return false;
  }
  // Asked only now that the answer is here: if a newer request has overtaken this one, the totals
  // already in the store are put back instead of its own.
  const totals = isNews() ? result.totals : yield* select(getImpactTotals);
  // Who asks for the balance alone must not leave the charts without their weeks.
  const buckets = includeBuckets ? result.buckets : yield* select(getImpactChartData);
  yield* put(
    impactSummaryActions.setImpactSummaryData({
      impactSummaryData: { ...result, totals, buckets },
      bucketTimeIntervalUnit,
    }),
  );
  // Comes after the data, so whoever reacts to the success, by action or callback, finds the new
  // state.
  yield* put(impactSummaryActions.getImpactSummaryDataSuccess());
  succeed(action.payload, { result });
  return true;
}

function* fetchUntilKnown() {
  // Called directly instead of being put as a request, because the loop needs the returned value
  // to know whether to go on.
  while (!(yield* call(_getImpactSummaryData, impactSummaryActions.getImpactSummaryData()))) {
    yield* race([take([CONNECTION_CHANGE, CONNECT_SOCKET.SUCCESS]), delay(DOUBT_RETRY_INTERVAL)]);
  }
}

function* _settleDoubt() {
  // The loop has no other end than an answer. Logging out wins the race and cancels it, or it
  // would go on asking for a user who has left.
  yield* race([call(fetchUntilKnown), take(USER_LOGOUT.SUCCESS)]);
}

function* _getAgentTransactions(action: ReturnType<typeof transactionActions.getAgentTransactions>) {
  // The five filter fields decide the key in the store. What remains in request is the paging and
  // the callbacks.
  const { startTime, endTime, contextIsrl, reason, economicPeriodId, ...request } = action.payload;
  const filter = { startTime, endTime, contextIsrl, reason, economicPeriodId };
  const stored = yield* select(transactionSelectors.EconomyData, filter);
  // A refresh begins at the top, where there may be news although the end has been reached.
  if (stored.moreDataToLoad === false && request.offset !== 0) return settle(null, request as object);
  // An offset of 0 in the request has to win over the stored one, which ?? allows and || would
  // not. Without any, the next page follows the last.
  const offset = request.offset ?? stored.offset ?? 0;
  // Missing, zero and negative sizes are passed over. With a limit of 0, an empty page would count
  // as full below and there would seem to be more without end.
  const limit = [request.limit, stored.limit].find((size) => size && size > 0) ?? DEFAULT_PAGE_SIZE;

  const page = { ...filter, offset, limit };
  const reply = yield* callWithRetry(action, GET_AGENT_TRANSACTIONS, getAgentTransactions, page);
  const transactions = takeResult(reply, request);
  // An empty page is a result too and goes on to the store, where it marks the end.
  if (!transactions) return;
  // The offset moves past what has come: 2 transactions from offset 10 give 12. A full page counts
  // as a sign of more, so with 20 transactions and pages of 10 it takes a third, empty page to
  // find the end.
  yield* put(
    transactionActions.setAgentTransactions({
      ...page,
      transactions,
      offset: offset + transactions.length,
      moreDataToLoad: transactions.length === limit,
    }),
  );
  succeed(request, { transactions });
}

function* _getLeaderboards(action: ReturnType<typeof leaderboardActions.getLeaderboards>) {
  const callbacks = action.payload ?? {};
  const leaderboards = takeResult(yield* callWithRetry(action, GET_LEADERBOARDS, getLeaderboards), callbacks);
  if (!leaderboards) return;
  yield* put(leaderboardActions.setLeaderboards({ leaderboards }));
  succeed(callbacks, { leaderboards });
}

function* _postGift(action: ReturnType<typeof giftActions.postGift>) {
  const { amount, gifteeIsrl, contextIsrl, message, isAnonymous, ...callbacks } = action.payload;
  // Without the callbacks, so that only the gift itself is named, traced and sent.
  const request = { amount, gifteeIsrl, contextIsrl, message, isAnonymous };
  const reply = yield* pay({
    wish: nameGift(request),
    trace: traceOfGift(request),
    // Builds the gift from the request without asking the service, so it holds no more than what
    // was requested.
    *find() {
      return { result: Gift.fromJS(request), errors: [] };
    },
    // Passed as a function, which leaves it to pay whether and when the request goes out.
    send: () => callWithRetry(action, POST_GIFT, giftApi.postGift, request),
  });
  const gift = takeResult(reply, callbacks);
  if (gift) succeed(callbacks, { gift, wasFound: reply?.wasFound });
}

/**
 * The message and the anonymity are left out, as in the gift's name: a try with corrected words
 * replaces the one before, while another amount is a gift of its own.
 */
const sameGift = (_: unknown, payload: unknown) => {
  const { amount, gifteeIsrl, contextIsrl } = payload as GiftRequest;
  return [amount, ...[gifteeIsrl, contextIsrl].map(isrlUtils.toString)].join(' ');
};

function* _getGiftTotalForContextIsrl(action: ReturnType<typeof giftActions.getGiftTotalForContextIsrl>) {
  const { contextIsrl, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(
    action,
    GET_GIFT_TOTAL_FOR_CONTEXT_ISRL,
    giftApi.getGiftTotalForContextIsrl,
    { contextIsrl },
  );
  if (!reply) return settle(null, callbacks as object);
  const { result: total, errors } = reply;
  // Tests the type and not the truth of the total, because 0 is a valid total and has to be
  // stored.
  if (errors.length > 0 || typeof total !== 'number') return fail(callbacks, { errors });
  yield* put(giftActions.setGiftTotalForContextIsrl({ contextIsrl, total }));
  succeed(callbacks, { total });
}

const { FETCH_AGENT_MEMBERSHIP_DATA } = membershipActionTypes;

function* _fetchAgentMembershipData(action: { type: string }) {
  // This saga puts the failure action itself, together with the errors, so callWithRetry is told
  // not to put one.
  const options = { yieldActionOnFailure: false };
  const reply = yield* callWithRetry(action, FETCH_AGENT_MEMBERSHIP_DATA, options, getAgentMembership);
  if (!reply) return;
  // A reply that has both a result and errors counts as a failure.
  if (reply.result && reply.errors.length === 0)
    yield* put(membershipActions.fetchAgentMembershipDataSuccessAction());
  else yield* put(membershipActions.fetchAgentMembershipDataFailureAction(reply.errors));
}

/**
 * Keyed by uuid, so that separate requests for the summary can be under way together; the
 * numbering in the saga relies on nothing else to sort them out.
 */
export const impactSagas: Watcher[] = [
  takeLatestWithKey(GET_IMPACT_SUMMARY_DATA.REQUEST, _getImpactSummaryData, 'uuid'),
  latest(impactSummaryActions.doubtImpactSummaryData.type, _settleDoubt),
];

/**
 * Pages of different filters may load side by side, so transactions use every, while for
 * leaderboards and gift totals only the latest request matters.
 */
export const economySagas: Watcher[] = [
  every(GET_AGENT_TRANSACTIONS.REQUEST, _getAgentTransactions),
  latest(GET_LEADERBOARDS.REQUEST, _getLeaderboards),
  // Whoever gives again because the first try hangs must not be told of its failure later, and give once more.
  takeLatestWithKey(POST_GIFT.REQUEST, _postGift, 'contextIsrl', sameGift),
  latest(GET_GIFT_TOTAL_FOR_CONTEXT_ISRL.REQUEST, _getGiftTotalForContextIsrl),
  leading(FETCH_AGENT_MEMBERSHIP_DATA.REQUEST, _fetchAgentMembershipData),
];
