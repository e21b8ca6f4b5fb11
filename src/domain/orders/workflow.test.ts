import type { UnknownAction } from '@reduxjs/toolkit';
import { onDeviceEvent } from '@/base/device/events';
import { giftActions, impactSummaryActions } from '@/domain/economy/actions';
import { benefitFromOrder, getImpactNet, orderNeedsBenefit } from '@/domain/economy/selectors';
import { isrlUtils } from '@/models/isrl';
import type { Callbacks } from '@/runtime/callbacks';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { marketActions, orderActions } from './actions';
import { orderSelectors } from './selectors';
import { marketOrderApi } from './service';

const service = await serveApp();

let store: Awaited<ReturnType<typeof startSignedIn>>;
let contextIsrl: string;

type Request = (callbacks: Callbacks<unknown>) => UnknownAction;

/** "done", or the first error's code or title, or "dropped". */
const outcomeOf = (request: Request) =>
  new Promise((resolve) => {
    let outcome: unknown = 'dropped';
    store.dispatch(
      request({
        successCallback: () => {
          outcome = 'done';
        },
        failureCallback: ({ errors: [error] }) => {
          outcome = error?.code ?? error?.title;
        },
        alwaysCallback: () => resolve(outcome),
      }),
    );
  });

const shownBalance = () => getImpactNet(store.getState());
const callsTo = async (end: string) =>
  (await service.control('GET', 'log')).filter(({ path }: { path?: string }) => path?.endsWith(end));

const makeDraft = async (): Promise<string> => {
  const draft = {
    title: 'Fever',
    item_type: 'CC',
    status: 'DR',
    creator_id: 7,
    questions: [{ title: 'Why?' }],
  };
  return (await service.control('POST', 'cases', draft)).isrl;
};

beforeEach(async () => {
  await service.control('POST', 'players', { do: 'hold' });
  await service.control('POST', 'impact', { user_id: 7, net: 100 });
  contextIsrl = await makeDraft();
  store = await startSignedIn(service);
  await outcomeOf(impactSummaryActions.getImpactSummaryData);
});

const buy: Request = (callbacks) =>
  orderActions.purchaseImpact({
    amount: 125,
    expectedPrice: 12.5,
    stripeSourceToken: 'tok_c4rd',
    ...callbacks,
  });
const buyCheaply: Request = (callbacks) =>
  orderActions.purchaseImpact({ amount: 125, expectedPrice: 1, ...callbacks });
const order: Request = (callbacks) =>
  orderActions.initializeOrder({
    contextIsrl,
    price: 40,
    numFulfilledOffersRequested: 2,
    finalizeOrder: true,
    ...callbacks,
  });
const give: Request = (callbacks) =>
  giftActions.postGift({ amount: 2.5, gifteeIsrl: 'CAEQABgAIAw=', contextIsrl, message: '', ...callbacks });

test.each([
  ['purchase', buy, 225],
  ['order', order, 60],
  ['gift', give, 97.5],
])(
  'a %s whose answer is lost was made, is not sent again, and the balance comes back to the true one',
  async (_, pay, net) => {
    const told: unknown[] = [];
    const stops = [
      onDeviceEvent('report', (one) => void told.push(one)),
      onDeviceEvent('analytics', (one) => void told.push(one)),
    ];
    await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
    expect(await outcomeOf(pay)).toBe('done');
    await vi.waitFor(() => expect(shownBalance()).toBe(net));
    const posts = (await callsTo('')).filter(({ method }: { method: string }) => method === 'POST');
    expect(posts).toHaveLength(1);
    expect(JSON.stringify([told, store.getState()])).not.toContain('tok_c4rd');
    for (const stop of stops) stop();
  },
);

test('of two purchases at once the second is dropped, and the price travels with two decimals', async () => {
  expect(await Promise.all([outcomeOf(buy), outcomeOf(buy)])).toEqual(['done', 'dropped']);
  expect(await callsTo('/impact/order')).toMatchObject([{ body: { amount: 125, expected_price: '12.50' } }]);
});

test('while the order of one case is on its way, another case is ordered, too', async () => {
  await service.control('POST', 'fault', { match: 'POST /market', delay_ms: 300 });
  const first = outcomeOf(order);
  const again = outcomeOf(order);
  contextIsrl = await makeDraft();
  expect(await Promise.all([first, again, outcomeOf(order)])).toEqual(['done', 'dropped', 'done']);
});

test('prices keep their keys, and only a missing one falls back', async () => {
  const { finalQueryPrice, numMachinesAvailable, impactUsdExchange, minCreditCardPurchase } = orderSelectors;
  const pricesFor = (...counts: number[]) =>
    counts.map((numMachineAgents) => finalQueryPrice(store.getState(), { numMachineAgents }));
  expect(pricesFor(0, 3)).toEqual([2, 2]);

  const final_pricing = { Q: 1, 'Q:10': 7, 'Q:3': 0, 'Q:abc': 1, 'Q:0': 1, IMP: 0.2 };
  const body = { result: { final_pricing, min_credit_card_purchase: 8 } };
  await service.control('POST', 'fault', { match: 'GET /market', body });
  await outcomeOf(orderActions.getOrderPricing);
  const state = store.getState();
  expect(pricesFor(0, 3, 5)).toEqual([1, 0, 2]);
  expect([numMachinesAvailable(state), impactUsdExchange(state), minCreditCardPurchase(state)]).toEqual([
    [3, 10],
    0.2,
    8,
  ]);
});

test('a fetch of prices that hangs holds up no other', async () => {
  await service.control('POST', 'fault', { match: 'GET /market', hang: true });
  store.dispatch(orderActions.getOrderPricing());
  await vi.waitFor(async () => expect(await callsTo('/pricing')).toHaveLength(1));
  expect(await outcomeOf(orderActions.getOrderPricing)).toBe('done');
});

test('the poll asks for prices through failures, until it is stopped', async () => {
  await service.control('POST', 'fault', { match: 'GET /market', drop: true });
  store.dispatch(orderActions.startOrderPricingPoller(10));
  await vi.waitFor(() => expect(orderSelectors.finalCommunityCasePrice(store.getState())).toBe(20));
  store.dispatch(orderActions.stopOrderPricingPoller());
  await new Promise((resolve) => setTimeout(resolve, 50));
  const count = (await callsTo('/pricing')).length;
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(await callsTo('/pricing')).toHaveLength(count);
});

test('prices that come late do not replace newer ones', async () => {
  const { getOrderPricing } = marketOrderApi;
  const old = await getOrderPricing();
  let answerLate = (_: typeof old) => {};
  const answer = new Promise<typeof old>((resolve) => {
    answerLate = resolve;
  });
  vi.spyOn(marketOrderApi, 'getOrderPricing').mockReturnValueOnce(answer);
  const late = outcomeOf(orderActions.getOrderPricing);
  expect(await outcomeOf(orderActions.getOrderPricing)).toBe('done');
  const newer = orderSelectors.genericOrderPricing(store.getState());
  answerLate({ ...old, result: { ...old.result, minCreditCardPurchase: 1 } as typeof old.result });
  expect(await late).toBe('done');
  expect(orderSelectors.genericOrderPricing(store.getState())).toBe(newer);
});

test('a purchase at an old price fetches the prices', async () => {
  expect(await outcomeOf(buyCheaply)).toBe('CVN-MARKET-ERR-12');
  await vi.waitFor(() => expect(orderSelectors.genericOrderPricing(store.getState())).not.toBeNull());
});

test('a purchase whose answer was lost is not paid for again once the price has changed', async () => {
  await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
  await service.control('POST', 'fault', { match: 'GET /economy', errors: [{ title: 'Down' }], times: 2 });
  expect(await outcomeOf(buy)).not.toBe('done');
  await service.control('POST', 'fault', {});
  expect(await outcomeOf(buyCheaply)).toBe('done');
  expect(await callsTo('/impact/order')).toHaveLength(1);
});

test('a purchase that is refused is not told as failed where an earlier try may have arrived since', async () => {
  const errors = [{ title: 'Declined' }];
  await service.control('POST', 'fault', { match: 'POST /market', drop: true });
  await outcomeOf(buy);
  // The books are open before the next try, and closed after it.
  const match = 'GET /economy/api/v1/transaction/agent/';
  await service.control('POST', 'fault', { match, delay_ms: 1 });
  await service.control('POST', 'fault', { match, errors });
  await service.control('POST', 'fault', { match: 'POST /market', errors });
  expect(await outcomeOf(buy)).toBe('It is not known yet whether this went through');
});

test('finalizing at an old price fetches the prices; at the right one it lowers the balance', async () => {
  const finalize = (price: number) =>
    outcomeOf((callbacks) =>
      orderActions.finalizeOrder({ contextIsrl, price, numFulfilledOffersRequested: 2, ...callbacks }),
    );
  expect(await finalize(10)).toBe('CVN-MARKET-ERR-12');
  expect(orderSelectors.finalCommunityCasePrice(store.getState())).toBe(20);
  expect(await finalize(50)).toBe('done');
  await vi.waitFor(() => expect(shownBalance()).toBe(50));
});

test('experts fill an order, after which its benefit is asked for once', async () => {
  expect(await outcomeOf(order)).toBe('done');
  for (const _ of [1, 2]) await service.control('POST', 'players', { do: 'step' });
  store.dispatch(marketActions.fetchOrderRequestAction(contextIsrl));
  const stored = () => ({ order: orderSelectors.orderFromContextIsrl(store.getState(), { contextIsrl }) });
  await vi.waitFor(() => expect(stored().order).toMatchObject({ status: 'F', numOffersFulfilled: 2 }));

  const orderIsrl = isrlUtils.toString(stored().order?.isrl);
  expect(orderNeedsBenefit(store.getState(), stored())).toBe(false);
  // That of another order hangs.
  await service.control('POST', 'fault', { match: 'GET /market/api/v1/benefit', hang: true });
  store.dispatch(marketActions.fetchBenefitRequestAction('another'));
  await vi.waitFor(async () => expect(await callsTo('/benefit/another/')).toHaveLength(1));
  store.dispatch(marketActions.fetchBenefitRequestAction(orderIsrl));
  await vi.waitFor(() => expect(orderNeedsBenefit(store.getState(), stored())).toBe(true));
  store.dispatch(marketActions.postBenefitRequestAction(orderIsrl, true, 'It did'));
  await vi.waitFor(() =>
    expect(benefitFromOrder(store.getState(), stored())).toMatchObject({ benefited: true }),
  );
});
