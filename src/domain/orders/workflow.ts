/*
 * Carries order, price, purchase and benefit requests to the market service and puts the replies
 * in the store. The list at the end ties request actions to workers; a worker sends its call and
 * branches on the reply, where null is neither success nor failure and an entry in `errors` means
 * failure. Prices pass through `fetchPricing`, shared by direct requests, the poller and a refused
 * finalize. Purchases, and orders finalized at once, go through `pay`, which gets a wish, a trace,
 * a `find` and a `send`.
 */
import { call, delay, put, race, take } from 'typed-redux-saga';
import { CVN_ERROR_CODE } from '@/base/apiErrors';
import { captureException } from '@/base/reports';
import { impactSummaryActions, setBenefitAction } from '@/domain/economy/actions';
import { type Paid, pay } from '@/domain/economy/payment';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import type { Order } from '@/models/order';
import { fail, succeed, takeResult } from '@/runtime/callbacks';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { numberFetches } from '@/runtime/requests/numberFetches';
import { every, leading, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { marketActions, marketActionTypes, orderActions, orderActionTypes as types } from './actions';
import { marketOrderApi, nameOrder, namePurchase, traceOfOrder, traceOfPurchase } from './service';

// No call here hands its action to `callWithRetry`, so none is repeated or queued: nothing may be paid twice.

export const ORDER_PRICE_POLL_TIMEOUT = 10000;

/**
 * The action that the named creator returns, so a worker's payload type follows its creator.
 */
type Request<Name extends keyof typeof orderActions> = ReturnType<(typeof orderActions)[Name]>;
type MarketRequest<Name extends keyof typeof marketActions> = ReturnType<(typeof marketActions)[Name]>;

function* _fetchOrder({ payload: { contextIsrl } }: MarketRequest<'fetchOrderRequestAction'>) {
  const reply = yield* callWithRetry(null, null, marketOrderApi.getOrder, { contextIsrl });
  if (!reply) return;
  const { result: order, errors } = reply;
  if (!order || errors.length > 0) {
    captureException(new Error('Failed to get case Order'), { contextIsrl, errors, level: 'warning' });
    yield* put(marketActions.fetchOrderFailureAction({ contextIsrl, errors }));
    return;
  }
  // Stored before success is announced, so that whoever reacts to the success finds the order in
  // the store.
  yield* put(orderActions.setOrderAction(contextIsrl, order));
  yield* put(marketActions.fetchOrderSuccessAction({ contextIsrl }));
}

function* _getOrder({ payload: { orderId, ...callbacks } }: Request<'getOrder'>) {
  const order = takeResult(yield* callWithRetry(null, null, marketOrderApi.getOrder, { orderId }), callbacks);
  if (!order) return;
  // An order that came without an id counts as failed, with an empty error list, and is not
  // stored.
  if (!order.id) return fail(callbacks, { errors: [] });
  // The request knew just the `orderId`, so the key is taken from the order itself.
  yield* put(orderActions.setOrderAction(isrlUtils.toString(order.contextIsrl), order));
  succeed(callbacks, { order });
}

/**
 * One numbering for all price fetches, whoever asks, so that replies which overtake each other can
 * be told apart.
 */
const beginPricing = numberFetches();

/**
 * Gives the reply back even when it is not stored, so that a caller can still answer its own
 * callbacks with the prices it asked for.
 */
function* fetchPricing(contextIsrl?: AnyIsrl) {
  // Must be taken before the call goes out, so that the numbers follow the order of asking and not
  // that of the answers.
  const isNews = beginPricing();
  const reply = yield* callWithRetry(null, null, marketOrderApi.getOrderPricing, contextIsrl);
  if (reply?.result && reply.errors.length === 0 && isNews())
    yield* put(orderActions.setOrderPricing({ orderPricing: reply.result }));
  return reply;
}

/** For fetches that nobody waits for. Gives false when the login changed meanwhile. */
function* renewPricing(complaint: string) {
  const reply = yield* fetchPricing();
  if (reply?.errors.length)
    captureException(new Error(complaint), { errors: reply.errors, level: 'warning' });
  // A reply with errors still gives true, so polling goes on after a failed fetch; null alone ends
  // it.
  return reply !== null;
}

/**
 * The payload may be missing altogether, as when `_purchaseImpact` asks for new prices; the empty
 * default keeps the destructuring from throwing.
 */
function* _getOrderPricing({ payload: { contextIsrl, ...given } = {} }: Request<'getOrderPricing'>) {
  const reply = yield* fetchPricing(contextIsrl);
  // Wraps the caller's `alwaysCallback`, so that `noOp: true` tells it that the reply was null and
  // nothing came of the request.
  const callbacks = { ...given, alwaysCallback: () => given.alwaysCallback?.({ noOp: !reply }) };
  const pricing = takeResult(reply, callbacks);
  if (pricing) succeed(callbacks, { pricing });
}

function* pollPricing(period: number) {
  // The pause starts after the reply: with a period of 10000 and a fetch that takes 2 seconds,
  // requests go out 12 seconds apart.
  while (yield* renewPricing('Failed to get market Order pricing')) yield* delay(period);
  yield* put(orderActions.stopOrderPricingPoller());
}

function* _pollOrderPricing({ payload: { pollTimeout } }: Request<'startOrderPricingPoller'>) {
  // Whichever ends first cancels the other, so a stop also cuts off a running pause or a wait for
  // a reply. A `pollTimeout` of 0 falls back to the default, just as a missing one does.
  yield* race([
    call(pollPricing, pollTimeout || ORDER_PRICE_POLL_TIMEOUT),
    take(types.STOP_ORDER_PRICING_POLL),
  ]);
}

function* _initializeOrder({ payload }: Request<'initializeOrder'>) {
  const { contextIsrl, price, numFulfilledOffersRequested, groupIds, priorOrderId, finalizeOrder } = payload;
  const parameters = {
    expected_price: price,
    num_fulfilled_offers_requested: numFulfilledOffersRequested,
    group_ids: groupIds,
    prior_order_id: priorOrderId,
  };
  const context = isrlUtils.toString(contextIsrl);
  // Handed to `pay` as functions and not yet run, so that `pay` decides when a request goes out.
  // Without `finalizeOrder` the same `send` is run directly and `find` is not used.
  const send = () =>
    callWithRetry(null, null, marketOrderApi.initializeOrder, context, parameters, finalizeOrder);
  const find = () => callWithRetry(null, null, marketOrderApi.getOrder, { contextIsrl: context });
  // Nothing is paid for an order that only begins.
  const reply: Paid<Order> | null = yield* finalizeOrder
    ? pay({ wish: nameOrder(context, parameters), trace: traceOfOrder(context), find, send })
    : send();
  if (reply?.errors.length)
    captureException(new Error('Failed to initialize new Insight case order'), { errors: reply.errors });
  const order = takeResult(reply, payload);
  if (order) succeed(payload, { order, wasFound: reply?.wasFound });
}

function* _finalizeOrder({ payload }: Request<'finalizeOrder'>) {
  // `alwaysCallback` is kept out of `answers`, or the first `succeed` or `fail` would be given it
  // before the prices are renewed.
  const { contextIsrl, price, numFulfilledOffersRequested, groupIds, alwaysCallback, ...answers } = payload;
  const reply = yield* callWithRetry(
    null,
    null,
    marketOrderApi.finalizeOrder,
    isrlUtils.toString(contextIsrl),
    price,
    numFulfilledOffersRequested,
    groupIds,
  );
  if (reply?.errors.length) {
    fail(answers, { errors: reply.errors });
    yield* put(impactSummaryActions.doubtImpactSummaryData());
    for (const { code } of reply.errors) {
      // Prices are fetched again for this code alone. False from `renewPricing` means that the
      // login changed, so the remaining errors are left.
      if (code === CVN_ERROR_CODE.MARKET_ERR_12 && !(yield* renewPricing('Order finalize request error')))
        break;
    }
  } else if (reply) {
    succeed(answers, undefined);
    // The sum changes on success only, by the negative price: an order for 5 adds -5.
    yield* put(impactSummaryActions.incrementImpactSummaryData(-price));
  }
  // Comes last on every path, also after a null reply, where neither success nor failure is told.
  succeed({ alwaysCallback }, undefined);
}

function* _purchaseImpact({ payload }: Request<'purchaseImpact'>) {
  const { amount, stripeSourceToken, expectedPrice } = payload;
  const reply = yield* pay<unknown>({
    wish: namePurchase(amount),
    trace: traceOfPurchase(amount),
    // Asks the service nothing, unlike the `find` of `_initializeOrder`: it answers with the
    // wished amount itself and no errors.
    *find() {
      return { result: amount, errors: [] };
    },
    send: () =>
      callWithRetry(null, null, marketOrderApi.purchaseImpact, amount, stripeSourceToken, expectedPrice),
  });
  // Judged by the empty error list, since the result is of unknown type and is not read here.
  if (reply?.errors.length === 0) return succeed(payload, { wasFound: reply.wasFound });
  if (reply) captureException(new Error('Failed to purchase Impact'), { errors: reply.errors });
  takeResult(reply, payload);
  // Or the card prompt would ask for the old price at each further try, too.
  if (reply?.errors.some(({ code }) => code === CVN_ERROR_CODE.MARKET_ERR_12))
    yield* put(orderActions.getOrderPricing());
}

function* _fetchBenefit({ payload: { orderIsrl } }: MarketRequest<'fetchBenefitRequestAction'>) {
  const reply = yield* callWithRetry(null, null, marketOrderApi.getBenefitForOrder, orderIsrl);
  if (!reply) return;
  const { result, errors } = reply;
  // This code on its own means that there is no answer yet: null is stored and the fetch counts as
  // a success. Together with a second error the length is 2, and the whole reply is a failure.
  const isUnanswered = errors.length === 1 && errors[0]?.code === CVN_ERROR_CODE.MARKET_ERR_8;
  if (errors.length > 0 && !isUnanswered) {
    captureException(new Error('Failed to get order benefit'), { orderIsrl, errors });
    yield* put(marketActions.fetchBenefitFailureAction(errors));
    return;
  }
  yield* put(setBenefitAction(orderIsrl, isUnanswered ? null : result));
  yield* put(marketActions.fetchBenefitSuccessAction());
}

function* _postBenefit({ payload }: MarketRequest<'postBenefitRequestAction'>) {
  const { orderIsrl, benefited, explanation, reasons, insightLabels } = payload;
  const reply = yield* callWithRetry(
    null,
    null,
    marketOrderApi.postBenefitForOrder,
    orderIsrl,
    benefited,
    explanation,
    reasons,
    insightLabels,
  );
  if (!reply) return;
  if (reply.errors.length > 0) {
    captureException(new Error('Failed to post order benefit'), { orderIsrl, errors: reply.errors });
    yield* put(marketActions.postBenefitFailureAction(reply.errors));
    return;
  }
  yield* put(setBenefitAction(orderIsrl, reply.result));
  yield* put(marketActions.postBenefitSuccessAction());
  // The callbacks run last, when the benefit is already in the store.
  succeed(payload, undefined);
}

/**
 * The last argument of `takeLeadingWithKey` names the payload field by which requests are told
 * apart; finalize, purchase and the poller are given none.
 */
export const orderSagas: Watcher[] = [
  takeLeadingWithKey(marketActionTypes.FETCH_ORDER.REQUEST, _fetchOrder, 'contextIsrl'),
  takeLeadingWithKey(types.GET_ORDER.REQUEST, _getOrder, 'orderId'),
  // A fetch that hangs must leave neither the next form without prices nor a question with an old one.
  every(types.GET_ORDER_PRICING.REQUEST, _getOrderPricing),
  leading(types.START_ORDER_PRICING_POLL, _pollOrderPricing),
  takeLeadingWithKey(types.INITIALIZE_ORDER, _initializeOrder, 'contextIsrl'),
  leading(types.FINALIZE_ORDER, _finalizeOrder),
  leading(types.PURCHASE_IMPACT.REQUEST, _purchaseImpact),
  takeLeadingWithKey(marketActionTypes.FETCH_BENEFIT.REQUEST, _fetchBenefit, 'orderIsrl'),
  takeLeadingWithKey(marketActionTypes.POST_BENEFIT.REQUEST, _postBenefit, 'orderIsrl'),
];
