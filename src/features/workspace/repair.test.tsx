/*
 * Runs `useRepair` with a real store, a service within the test and a fake prompt router, to see
 * when a failed step is tried again. `start` sets the balance and waits until the store knows it,
 * because the amount to sell is worked out from it as soon as an error is set. The tests then hand
 * errors to `setErrors`, take the props of the card from the router and play the buyer by calling
 * `onSuccess`.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import { StoreSingletons } from '@/runtime/store/handles';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { useRepair } from './useRepair';

const service = await serveApp();

const STALE_PRICE = 'CVN-MARKET-ERR-12';
const TOO_LITTLE = 'CVN-MARKET-ERR-13';

const start = async (net: number) => {
  await service.control('POST', 'impact', { user_id: 7, net });
  const store = await startSignedIn(service);
  store.dispatch(impactSummaryActions.getImpactSummaryData());
  await waitFor(() => expect(getImpactNet(store.getState())).toBe(net));
  // `switchTo` has to keep `curPrompt` up to date, as the hook compares it with the card's prompt
  // before it goes on with an order.
  const router = {
    curPrompt: 'ITEM_ORDER' as string | undefined,
    switchTo: vi.fn(({ prompt }) => {
      router.curPrompt = prompt;
    }),
    switchToPrev: vi.fn(),
    resetHistory: vi.fn(),
  };
  const prompts = { current: router as unknown as PromptRouterHandle };
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useRepair(prompts), { wrapper });
  // `card` reads the first prompt that was opened, also after a second sale has opened another.
  return { router, result, card: () => router.switchTo.mock.calls[0]?.[0].propOverrides };
};

// A shortfall of 70 or 50 is sold exactly, with the cost as the total. One of 30 is below the
// smallest card purchase, and a balance of 50 covers a cost of 20 anyway, so both leave the total
// open.
test.each([
  [100, 30, 100],
  [100, 50, 100],
  [100, 70, undefined],
  [20, 50, undefined],
])('a cost of %d with a balance of %d asks for the fixed total %s', async (impactCost, net, totalAmount) => {
  const { result, card } = await start(net);
  act(() => result.current.setErrors([{ code: TOO_LITTLE, impactCost }]));
  expect(card().totalAmount).toBe(totalAmount);
});

test('the failed step runs once more after the purchase, and not after a refused one', async () => {
  const { result, card, router } = await start(30);
  const retry = vi.fn();
  act(() =>
    result.current.setErrors([
      { code: TOO_LITTLE, impactCost: 100, retryActionOrFn: retry, dismissAllPromptsOnHandled: true },
    ]),
  );
  const purchases = async () =>
    (await service.control('GET', 'log')).filter(({ path }: { path?: string }) =>
      path?.endsWith('/impact/order'),
    );

  card().onSuccess({ amount: 70, expectedPrice: 1, stripeSourceToken: 'tok_visa' });
  // The refused request must have been logged first; checked earlier, `retry` would be uncalled in
  // any case.
  await waitFor(async () => expect(await purchases()).toHaveLength(1));
  expect(retry).not.toHaveBeenCalled();

  // Now the price is accepted, and 30 + 70 covers the cost of 100.
  card().onSuccess({ amount: 70, expectedPrice: 7, stripeSourceToken: 'tok_visa' });
  await waitFor(() => expect(router.resetHistory).toHaveBeenCalled());
  expect(retry).toHaveBeenCalledOnce();
  await waitFor(() => expect(result.current.errors).toBeUndefined());
});

test('a purchase that was made although its answer was lost is enough to go on', async () => {
  const { result, card, router } = await start(30);
  const retry = vi.fn();
  act(() => result.current.setErrors([{ code: TOO_LITTLE, impactCost: 100, retryActionOrFn: retry }]));
  // The purchase is made but its answer is lost, which leaves the hook in doubt. It goes on once
  // the balance of 30 + 70 reaches the cost of 100.
  await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
  act(() => card().onSuccess({ amount: 70, expectedPrice: 7, stripeSourceToken: 'tok_visa' }));
  await waitFor(() => expect(retry).toHaveBeenCalledOnce());
  // Without `dismissAllPromptsOnHandled` the router goes back one prompt instead of clearing its
  // history.
  expect(router.switchToPrev).toHaveBeenCalled();
});

test('a purchase that arrives when the terms have changed pays for the new ones, and never for the old', async () => {
  const { result, card, router } = await start(30);
  const [first, second] = [vi.fn(), vi.fn()];
  const sell = (retryActionOrFn: () => void, impactCost: number) =>
    act(() =>
      result.current.setErrors([
        { code: TOO_LITTLE, impactCost, retryActionOrFn, dismissAllPromptsOnHandled: true },
      ]),
    );
  sell(first, 100);
  card().onSuccess({ amount: 70, expectedPrice: 7, stripeSourceToken: 'tok_visa' });
  // Replaces the sale while the first purchase is under way. On success the hook runs the sale
  // that is current then, so only `second` is called.
  sell(second, 90);
  await waitFor(() => expect(second).toHaveBeenCalledOnce());
  expect(first).not.toHaveBeenCalled();
  expect(router.resetHistory).toHaveBeenCalledOnce();
});

test.each([
  ['gone back to', 'ITEM_ORDER'],
  ['closed', undefined],
])('whoever has %s the order form meanwhile orders nothing by the purchase', async (_, curPrompt) => {
  const { result, card, router } = await start(30);
  const retry = vi.fn();
  const error = { code: TOO_LITTLE, retryActionOrFn: retry, dismissAllPromptsOnHandled: true };
  act(() => result.current.setErrors([{ ...error, impactCost: 100 }]));
  card().onSuccess({ amount: 70, expectedPrice: 7, stripeSourceToken: 'tok_visa' });
  // Set while the purchase is under way. Since the error asks to dismiss all prompts, a prompt
  // other than the card counts as withdrawn.
  router.curPrompt = curPrompt;
  // Waits for 30 + 70 = 100, the sign that the purchase has arrived; only then does it mean
  // something that nothing was called.
  await waitFor(() => expect(getImpactNet(StoreSingletons.store?.getState() ?? {})).toBe(100));
  expect(retry).not.toHaveBeenCalled();
  expect(router.resetHistory).not.toHaveBeenCalled();
});

test('a price that stays wrong is repaired once, and no Impact is offered for it', async () => {
  const { result, router } = await start(30);
  // The retried step fails again with the same cost of 5. The first failure fetches prices and
  // retries, the second fetches them and gives up: two calls, two fetches. The stale price is
  // handled first although it stands second, so no card opens.
  const failAgain = vi.fn(() =>
    result.current.setErrors([
      { code: TOO_LITTLE },
      { code: STALE_PRICE, impactCost: 5, retryActionOrFn: failAgain },
    ]),
  );
  act(() => failAgain());
  const fetches = async () =>
    (await service.control('GET', 'log')).filter(({ path }: { path?: string }) => path?.endsWith('/pricing'));
  await waitFor(async () => expect(await fetches()).toHaveLength(2));
  // One more round trip gives a wrongful third attempt the time to show.
  await act(fetches);
  expect(failAgain).toHaveBeenCalledTimes(2);
  expect(router.switchTo).not.toHaveBeenCalled();
});
