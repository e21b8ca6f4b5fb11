/*
 * Runs the card prompt, the purchase of Impact and the gift prompt against a locally served app,
 * with a real store and only the overlays mocked. The helpers sign user 7 in with a balance of 12,
 * render a prompt and press or type as a user would. Faults are then set on the service, such as
 * hanging, lost, failing or held answers, and the tests look at callbacks, notices, the balance
 * and the service's log. Many cases turn on what survives when a prompt is unmounted and rendered
 * again with the same store.
 */
import { act, cleanup, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createUuid } from '@/base/device/uuid';
import { itemMembershipActions } from '@/domain/access/actions';
import { impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import { isrlUtils } from '@/models/isrl';
import * as failures from '@/ui/overlay/failures';
import { isrlText } from '../../../service/isrl';
import { serveApp, startSignedIn, startWholeStore } from '../../../service/testApp';
import { CreditCardPaymentPrompt } from './CreditCardPaymentPrompt';
import { GiftPrompt } from './GiftPrompt';
import { purchaseImpact } from './purchaseImpact';
import { useCardPayment } from './useCardPayment';

// The notices become mocks, so the tests can assert on what the user would be told.
vi.mock('@/ui/overlay/failures');

const service = await serveApp();
const onSuccess = vi.fn();
beforeEach(() => void vi.clearAllMocks());

// A second press is ignored for a moment, which must not run out on a slow machine.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

/**
 * Sets the balance to 12 and waits until the store has it before rendering, so sums such as 12 +
 * 100 = 112 hold below. Given null, it just prepares the store.
 */
const show = async (prompt: ReactNode) => {
  await service.control('POST', 'impact', { user_id: 7, net: 12 });
  const store = await startSignedIn(service);
  await new Promise<void>((alwaysCallback) =>
    store.dispatch(impactSummaryActions.getImpactSummaryData({ alwaysCallback })),
  );
  render(<Provider store={store}>{prompt}</Provider>);
  return store;
};

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * Waits for the field, which may appear only after something has loaded, and replaces its whole
 * value.
 */
const type = async (label: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(label), { target: { value } });

/**
 * The token has the shape that the test field makes, with brand, last four digits, month and year,
 * so a test can save an expired card as easily as a valid one.
 */
const saveCard = async (month: number, year: number) => {
  const body = { stripe_source_token: `tok_test_Visa_4242_${month}_${year}_x` };
  await service.call('POST', '/payments/api/v1/customer', body, await service.signIn({ id: 7 }));
};

describe('the card prompt', () => {
  // In IMP ten units cost a dollar, so 12.5 costs $1.25. In the last row the balance of 12 counts
  // towards the total of 30, which leaves 18 to buy for $1.80.
  test.each([
    [{ selectedCurrency: 'IMP' }, '', 'Confirm ($10)', { amount: 100, expectedPrice: 10 }],
    [{ selectedCurrency: 'IMP' }, '12.5', 'Confirm ($1.25)', { amount: 12.5, expectedPrice: 1.25 }],
    [{ selectedCurrency: 'IMP' }, '30', 'Confirm ($3)', { amount: 30, expectedPrice: 3 }],
    [{}, '', 'Confirm ($10)', { amount: 10, expectedPrice: 10 }],
    [
      { selectedCurrency: 'IMP', useExistingBalance: true, totalAmount: 30, defaultPaymentAmounts: null },
      '',
      'Confirm ($1.80)',
      { amount: 18, expectedPrice: 1.8 },
    ],
  ])('with %j and %j typed hands back once what its button says', async (props, typed, label, purchase) => {
    await saveCard(12, 2099);
    await show(<CreditCardPaymentPrompt {...props} onSuccess={onSuccess} />);
    await screen.findByText('VISA: **** **** **** 4242');
    if (typed) await type('Other amount', typed);
    // Pressed twice with the clock standing still, so the second press falls within the moment in
    // which it is ignored.
    press(label);
    press(label);
    expect(onSuccess.mock.calls).toEqual([[expect.objectContaining(purchase)]]);
  });

  test('asks for a new card when the saved one has expired, and gives a token in place of its number', async () => {
    await saveCard(1, 2020);
    const store = await show(<CreditCardPaymentPrompt onSuccess={onSuccess} />);
    // The last digit is off by one, so the check digit fails although the length is right.
    await type('Card number', '5555555555554445');
    await type('MM/YY', '1299');
    await type('CVC', '123');
    expect(screen.queryByText('Change')).toBeNull();
    press('Confirm ($10)');
    expect(failures.showError).toHaveBeenCalledWith('Error with credit card number', expect.any(String));

    await type('Card number', '5555555555554444');
    press('Confirm ($10)');
    await waitFor(() => expect(onSuccess).toHaveBeenCalledOnce());
    expect(onSuccess.mock.calls[0]?.[0].stripeSourceToken).toMatch(/^tok_/);
    // The optional space also catches the number as the field shows it, in groups of four.
    expect(JSON.stringify([onSuccess.mock.calls, store.getState()])).not.toMatch(/5555 ?5555/);
  });

  test('finds the saved card when it is opened again because the first fetch hangs', async () => {
    await saveCard(12, 2099);
    await service.control('POST', 'fault', { match: 'GET /payments', hang: true });
    const store = await show(<CreditCardPaymentPrompt />);
    // The prompt may only be closed once its request has reached the service; otherwise there
    // would be no hanging fetch to recover from.
    await waitFor(async () =>
      expect(await service.control('GET', 'log')).toContainEqual(
        expect.objectContaining({ method: 'GET', path: '/payments/api/v1/customer' }),
      ),
    );
    cleanup();
    render(
      <Provider store={store}>
        <CreditCardPaymentPrompt />
      </Provider>,
    );
    await screen.findByText('VISA: **** **** **** 4242');
  });

  // Enters a number with a right check digit and a far expiry, so the card counts as complete.
  const payByNewCard = async () => {
    await type('Card number', '5555555555554444');
    await type('MM/YY', '1299');
    await type('CVC', '123');
    press('Confirm ($10)');
  };

  test('leaves the saved card alone when another one was entered in its place', async () => {
    await saveCard(12, 2099);
    await show(<CreditCardPaymentPrompt onSuccess={onSuccess} />);
    fireEvent.click(await screen.findByText('Change'));
    await payByNewCard();
    await waitFor(() => expect(onSuccess).toHaveBeenCalledOnce());
    expect(onSuccess.mock.calls[0]?.[0].stripeSourceToken).toMatch(/^tok_/);
  });

  test('pays nothing with a token that comes after it has closed', async () => {
    await saveCard(1, 2020);
    await show(<CreditCardPaymentPrompt onSuccess={onSuccess} />);
    await payByNewCard();
    cleanup();
    // Only Date is faked here, so this timer is real and gives a late token a full turn to get
    // through.
    await act(() => new Promise((resolve) => setTimeout(resolve)));
    expect(onSuccess).not.toHaveBeenCalled();
  });
});

test('a card whose token never comes can be tried again', async () => {
  // Here setTimeout is faked as well, so that a minute can pass at once.
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] });
  const store = startWholeStore().store;
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useCardPayment('USD'), { wrapper });
  // No prompt is rendered, so the test fills in the handle that the hook reads, with a token
  // promise that never settles.
  result.current.card.current = {
    isEditing: true,
    isExistingCard: false,
    cardDetails: { complete: true },
    createToken: () => new Promise(() => {}),
  };
  act(() => void result.current.confirm(100, onSuccess));
  expect(result.current.isBusy).toBe(true);
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(result.current.isBusy).toBe(false);
  expect(failures.showError).toHaveBeenCalledOnce();
});

/**
 * Resolves when the purchase has ended, however it went. Each call makes a new token, so a
 * repeated purchase can't be recognised by that.
 */
const buy = (amount = 100) =>
  new Promise<void>((onEnd) =>
    purchaseImpact({ amount, expectedPrice: amount / 10, stripeSourceToken: createUuid() }, { onEnd }),
  );

test('whoever buys is told so at once, also when the balance can’t be fetched', async () => {
  await show(null);
  // With the balance request hanging, the 112 in the notice has to come from somewhere other than
  // that fetch.
  await service.control('POST', 'fault', { match: 'GET /economy', hang: true });
  await buy();
  expect(failures.showSuccess).toHaveBeenCalledWith('', expect.stringMatching(/was successful.*112/));
});

/**
 * Failing these requests twice after a lost answer leaves the purchase in doubt, as the two tests
 * that use it expect.
 */
const BOOKS = 'GET /economy/api/v1/transaction/agent/';

test('an amount stays chosen until it is known to be paid, so that another try is known as one', async () => {
  await saveCard(12, 2099);
  const prompt = <CreditCardPaymentPrompt selectedCurrency="IMP" onSuccess={purchaseImpact} />;
  const store = await show(prompt);
  // Renders a new prompt on the same store, so whatever it still shows was kept outside the
  // component.
  const openAnew = () => {
    cleanup();
    render(<Provider store={store}>{prompt}</Provider>);
  };
  await type('Other amount', '60');
  await screen.findByText('VISA: **** **** **** 4242');
  // The service books the purchase but its answer is lost. The second press then has to be
  // recognised as the same purchase and not charged again.
  await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
  await service.control('POST', 'fault', { match: BOOKS, errors: [{ title: 'Down' }], times: 2 });
  press('Confirm ($6)');
  await waitFor(() => expect(failures.showFailure).toHaveBeenCalledOnce());
  openAnew();
  await screen.findByText('VISA: **** **** **** 4242');
  press('Confirm ($6)');
  await waitFor(() =>
    expect(failures.showSuccess).toHaveBeenCalledWith(
      '',
      expect.stringContaining('nothing more was charged'),
    ),
  );
  // Now that the payment is known, the typed 60 is forgotten and the button is back at its default
  // of $10.
  openAnew();
  await screen.findByRole('button', { name: 'Confirm ($10)' });
});

test('whoever buys again after a lost answer is told that nothing more was bought, and then can', async () => {
  const store = await show(null);
  const balance = () => getImpactNet(store.getState());
  await service.control('POST', 'fault', { match: 'POST /market', lose_answer: true });
  await service.control('POST', 'fault', { match: BOOKS, errors: [{ title: 'Down' }], times: 2 });
  await buy();
  const inDoubt = expect.objectContaining({ title: 'It is not known yet whether this went through' });
  expect(failures.showFailure).toHaveBeenCalledExactlyOnceWith([inDoubt]);
  // 12 + 100: the first purchase did go through, although its answer was lost.
  await waitFor(() => expect(balance()).toBe(112));
  // The second purchase settles the doubt and leaves 112; the third is a new one and adds 100.
  for (const [words, net] of [
    ['nothing more was charged', 112],
    ['was successful', 212],
  ]) {
    await buy();
    await waitFor(() =>
      expect(failures.showSuccess).toHaveBeenLastCalledWith('', expect.stringContaining(`${words}`)),
    );
    expect(balance()).toBe(net);
  }
});

test('a purchase that is dropped because another is on its way is told of', async () => {
  await show(null);
  // Not awaited, so that the next purchase starts while this one is under way. The dropped one
  // must still call onEnd, or its await would hang.
  const first = buy(100);
  await buy(200);
  expect(failures.showError).toHaveBeenCalledWith(
    'Your last purchase is still on its way',
    expect.any(String),
  );
  await first;
  expect(failures.showError).toHaveBeenCalledOnce();
});

test('a gift below 1 is not sent; a valid one is sent once however often it is pressed', async () => {
  const { isrl } = await service.control('POST', 'cases', { title: 'A case' });
  const store = await show(<GiftPrompt contextIsrl={isrl} gifteeIsrl="CAEQABgAIAw=" onSuccess={onSuccess} />);
  await type('Other amount', '0.5');
  press('Gift!');
  expect(failures.alertOkay).toHaveBeenCalledWith('Invalid Impact amount', expect.any(String));

  // The third of the default amounts 1, 2, 5 and 10, hence the 5 expected below.
  fireEvent.click(screen.getAllByRole('radio')[2] as HTMLElement);
  press('Gift!');
  press('Gift!');
  await waitFor(() => expect(onSuccess).toHaveBeenCalledWith({ amount: 5 }));
  // Pressed again after the success: the pause, not the flag for a running gift, has to hold this
  // one back.
  press('Gift!');
  const log: { path?: string; body?: object }[] = await service.control('GET', 'log');
  expect(log.filter(({ path }) => path?.includes('/gift/')).map(({ body }) => body)).toEqual([
    { amount: 5, context_isrl: isrl, message: '' },
  ]);
  // 12 less one gift of 5; a second one would have left 2.
  expect(getImpactNet(store.getState())).toBe(7);
  // The card may still be there, behind others.
  await waitFor(() => expect(screen.getAllByRole<HTMLInputElement>('radio')[2]?.ariaChecked).toBe('false'));
});

test.each([
  ['success', failures.showSuccess],
  ['failure', failures.showError],
])(
  'an answer that comes when the card has moved on to the next gift is told of as a %s, and leaves it alone',
  async (outcome, tell) => {
    const onFailure = vi.fn();
    await show(
      <GiftPrompt
        {...{ onSuccess, onFailure }}
        contextIsrl={isrlText('insight', 5)}
        gifteeIsrl="CAEQABgAIAw="
      />,
    );
    const fault = { match: 'POST /market/api/v1/gift', errors: [{ title: 'Too little Impact' }] };
    if (outcome === 'failure') await service.control('POST', 'fault', fault);
    press('Gift!');
    // Unmounted straight after the press, so the answer finds no card. The notice must still come,
    // but neither callback may be called.
    cleanup();
    await waitFor(() => expect(tell).toHaveBeenCalled());
    expect([...onSuccess.mock.calls, ...onFailure.mock.calls]).toEqual([]);
  },
);

test.each(['was put away and opened again', 'was open elsewhere, too'])(
  'the late answer to a gift ends its card also where that %s',
  async (way) => {
    const { isrl } = await service.control('POST', 'cases', { title: 'A case' });
    const card = <GiftPrompt contextIsrl={isrl} gifteeIsrl="CAEQABgAIAw=" onSuccess={onSuccess} />;
    const store = await show(card);
    const isFive = () => screen.getAllByRole('radio')[2]?.ariaChecked;
    fireEvent.click(screen.getAllByRole('radio')[2] as HTMLElement);
    // The answer is held back until the release below, which leaves time to change what is
    // mounted.
    await service.control('POST', 'fault', { match: 'POST /market/api/v1/gift', hold: true });
    press('Gift!');
    if (way === 'was put away and opened again') cleanup();
    // In the first case this card is the successor that the answer must find. In the second it
    // takes over the map's entry and removes it on unmounting, so the first card has to be found
    // by still being mounted.
    const other = render(<Provider store={store}>{card}</Provider>);
    if (way === 'was open elsewhere, too') other.unmount();
    // The chosen 5 is still there before the answer comes, so its loss afterwards shows that the
    // card was ended.
    expect(isFive()).toBe('true');
    await service.control('POST', 'release', {});
    await waitFor(() => expect(onSuccess).toHaveBeenCalled());
    await waitFor(() => expect(isFive()).toBe('false'));
  },
);

test('whoever is anonymous in a case begins so in a gift for an answer there, too, and gives it unnamed', async () => {
  const { isrl } = await service.control('POST', 'cases', {
    title: 'A case',
    creator_id: 7,
    isAnonymous: true,
  });
  const itemIsrl = isrlUtils.fromString(isrl);
  const store = await show(null);
  // Memberships must be in the store before the prompt is rendered, as it reads the anonymity
  // once, on its first render.
  await new Promise<void>((alwaysCallback) =>
    store.dispatch(
      itemMembershipActions.getItemMemberships({ itemObjectId: itemIsrl?.objectUuid, alwaysCallback }),
    ),
  );
  // The context is an insight and the case is given apart, so the anonymity has to be taken from
  // itemIsrl.
  const gift = (
    <GiftPrompt contextIsrl={isrlText('insight', 5)} itemIsrl={itemIsrl} gifteeIsrl="CAEQABgAIAw=" />
  );
  render(<Provider store={store}>{gift}</Provider>);
  expect(screen.getByRole<HTMLInputElement>('switch').checked).toBe(true);
  await type('Add message', 'Well seen');
  press('Gift!');
  await waitFor(async () =>
    expect(await service.control('GET', 'log')).toContainEqual(
      expect.objectContaining({
        body: expect.objectContaining({ is_anonymous: true, message: 'Well seen' }),
      }),
    ),
  );
  // The message disappears because the success ends the kept form and a fresh one is mounted.
  await waitFor(() => expect(screen.queryByDisplayValue('Well seen')).toBeNull());
});
