/*
 * Pays through the app's own store against a test service and compares what the user is told, and
 * the balance on screen, with what the service has booked. A gift, a purchase or an order for
 * experts is wrapped as a `Wish`, which can be asked for repeatedly and can count its own
 * movements in the books. `ask` dispatches it and turns the callbacks into one outcome, while
 * `meet` makes calls go wrong. The tests before the last play one situation each; the last mixes
 * payments, faults and restarts by seeded dice. For that, `disturb` must have replaced `fetch`,
 * since holding back a payment and cutting off an old app both happen there.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { type Found, giftActions, impactSummaryActions } from '@/domain/economy/actions';
import { getImpactNet } from '@/domain/economy/selectors';
import { orderActions } from '@/domain/orders/actions';
import { isrlUtils } from '@/models/isrl';
import { authActions } from '@/runtime/auth/actions';
import type { Callbacks } from '@/runtime/callbacks';
import { connectionChange } from '@/runtime/store/connectivity';
import { StoreSingletons } from '@/runtime/store/handles';
import { shownAs } from '../../service/areas/cases/members';
import { balanceOf, book, SYSTEM_ID, transactionsOf } from '../../service/areas/economy/ledger';
import { isrlText } from '../../service/isrl';
import type { JsonRecord } from '../../service/shape';
import { serveApp, startSignedIn, startWholeStore } from '../../service/testApp';

const service = await serveApp();
let store: Awaited<ReturnType<typeof startSignedIn>>;

const ME = 7;
const [KOFI, EXPERT, OTHER_EXPERT] = [12, 43, 46];

beforeEach(async () => {
  // What the store of the test before still has to write is not for this one to restore.
  StoreSingletons.persistor?.pause();
  await service.control('POST', 'players', { do: 'hold' });
  // At 40 at most for each payment, the 500 steps of the last test can spend no more than 20,000
  // of this.
  await service.control('POST', 'impact', { user_id: ME, net: 100_000 });
  store = await startSignedIn(service);
});

interface Wish {
  name: string;
  /** The beginning of its call. */
  call: string;
  /**
   * Builds a new action each time, so asking again for the same wish is a second request and not a
   * replay of the first.
   */
  request(callbacks: Callbacks<Found>): UnknownAction;
  /** By how much it changes the balance. */
  amount: number;
  /** How often it stands in the service's books. */
  count(): number;
  /** Wishes of one sort can't be told apart in the user's books. */
  sort?: string;
}

const makeCase = async (fields: JsonRecord = {}) => {
  const made: Record<'uuid' | 'isrl', string> = await service.control('POST', 'cases', {
    title: 'Chest pain',
    members: [KOFI, EXPERT, OTHER_EXPERT].map((user_id) => ({ user_id, role: user_id === KOFI ? 'M' : 'S' })),
    ...fields,
  });
  const item = service.getState().cases.get(made.uuid);
  if (!item) throw new Error('No case');
  // Set directly on the service's own item, which is also what `gift` later hands to `shownAs`:
  // Kofi is known by name, the two experts are not.
  for (const member of item.members) member.is_anonymous = [EXPERT, OTHER_EXPERT].includes(member.agent_id);
  return { ...made, item };
};
type Made = Awaited<ReturnType<typeof makeCase>>;

/** From now on. */
const countOf = (isMeant: (movement: ReturnType<typeof transactionsOf>[number]) => boolean) => {
  const count = () => transactionsOf(service.getState(), ME).filter(isMeant).length;
  // Taken when the wish is made, because the service lives on from test to test. With a purchase
  // of 50 already booked, a new `purchase(50)` starts at 0 and stands at 1 after it has gone
  // through.
  const earlier = count();
  return () => count() - earlier;
};

const gift = ({ uuid, isrl, item }: Made, to: number, amount: number): Wish => ({
  name: `${amount} for ${to} in ${uuid.slice(0, 4)}`,
  call: 'POST /market/api/v1/gift/',
  // The gift is addressed to the member as this user is shown them, while `count` looks for the
  // real id in the books.
  request: (callbacks) =>
    giftActions.postGift({
      amount,
      gifteeIsrl: shownAs(service.getState(), item, { id: ME }, isrlText('user', to)).isrl,
      contextIsrl: isrl,
      message: '',
      ...callbacks,
    }),
  amount: -amount,
  count: countOf(
    (movement) =>
      movement.reason === 'G' &&
      movement.caseUuid === uuid &&
      movement.to === to &&
      movement.amount === amount,
  ),
  sort: `${amount} ${uuid}`,
});

const purchase = (amount: number): Wish => ({
  name: `a purchase of ${amount}`,
  call: 'POST /market/api/v1/impact/order',
  // A new source token for each request, so two attempts at one purchase have no token in common.
  // The price follows the amount: 50 is expected to cost 5.
  request: (callbacks) =>
    orderActions.purchaseImpact({
      amount,
      expectedPrice: amount / 10,
      stripeSourceToken: `tok_${crypto.randomUUID()}`,
      ...callbacks,
    }),
  amount,
  count: countOf((movement) => movement.reason === 'DIPO' && movement.amount === amount),
});

const order = ({ uuid, isrl }: Made): Wish => ({
  name: `experts for ${uuid.slice(0, 4)}`,
  call: `POST /market/api/v1/context/${isrl}/order`,
  request: (callbacks) =>
    orderActions.initializeOrder({
      contextIsrl: isrlUtils.fromString(isrl),
      price: 40,
      numFulfilledOffersRequested: 2,
      finalizeOrder: true,
      ...callbacks,
    }),
  amount: -40,
  count: countOf((movement) => movement.reason === 'DIPE' && movement.caseUuid === uuid),
});

const makeDraft = () =>
  makeCase({ item_type: 'CC', status: 'DR', creator_id: ME, questions: [{ title: 'Why?' }] });

/**
 * Goes straight to the service, past the store, on the same terms as the user's own order (40 for
 * two offers). Only the payer tells the two apart.
 */
const orderAsKofi = async ({ isrl }: Made) => {
  await service.control('POST', 'impact', { user_id: KOFI, net: 1000 });
  const terms = { expected_price: 40, num_fulfilled_offers_requested: 2 };
  const path = `/market/api/v1/context/${isrl}/order`;
  const body = { order_parameters: terms, finalize_order: true };
  return service.call('POST', path, body, await service.signIn({ id: KOFI }));
};

type Outcome = 'done' | 'found' | 'told' | 'untold';

/** The screen takes what was paid now off the shown balance at once. */
const ask = ({ request, amount }: Wish) =>
  new Promise<Outcome>((resolve) => {
    // Stays so if `alwaysCallback` comes without either of the others. The promise settles in
    // `alwaysCallback` alone, so the outcome must be set before that.
    let outcome: Outcome = 'untold';
    store.dispatch(
      request({
        successCallback: ({ wasFound }) => {
          outcome = wasFound ? 'found' : 'done';
          // The amount carries its sign: a gift of 5 adds -5, a purchase of 50 adds 50. A payment
          // that was merely found leaves the shown number as it is.
          if (!wasFound) store.dispatch(impactSummaryActions.incrementImpactSummaryData(amount));
        },
        failureCallback: () => {
          outcome = 'told';
        },
        alwaysCallback: () => resolve(outcome),
      }),
    );
  });

const meet = (match: string, how: JsonRecord) => service.control('POST', 'fault', { match, ...how });
const CUT = { drop: true };
const BOOKS = 'GET /economy/api/v1/transaction/agent/';

test.each([
  ['another anonymous expert', [EXPERT, OTHER_EXPERT], false],
  ["the same expert's answer to another question", [EXPERT, EXPERT], true],
])('a gift that never left is not told as given because of one for %s', async (_, people, isForAnswer) => {
  const questions = [{ title: 'Why?' }, { title: 'Since when?' }];
  const made = await makeCase({ questions });
  const asked = [...service.getState().questions.values()].filter(({ item }) => item === made.item);
  const [own, other] = people.map((to, place) => {
    const isrl = isForAnswer ? isrlText('question', asked[place]?.id ?? 0) : made.isrl;
    return gift({ ...made, isrl }, to, 5);
  }) as [Wish, Wish];
  await meet(own.call, CUT);
  // The first call is cut, so nothing is booked for `own`. Its second attempt must be `done`:
  // `found` would mean that the gift to `other`, booked in between, was taken for it.
  expect([await ask(own), await ask(other), await ask(own)]).toEqual(['told', 'done', 'done']);
  // Counting goes by case, person and amount, not by question. Two gifts to the same expert are
  // therefore seen by both wishes, 2 + 2 = 4; with different experts each sees its own, 1 + 1 = 2.
  expect(own.count() + other.count()).toBe(isForAnswer ? 4 : 2);
});

test("a colleague's order is not taken for one's own that never left", async () => {
  const made = await makeDraft();
  const own = order(made);
  await meet(own.call, CUT);
  expect(await ask(own)).toBe('told');
  await orderAsKofi(made);
  expect([await ask(own), own.count()]).toEqual(['told', 0]);
});

test('a purchase goes through while the books hang', async () => {
  await meet(BOOKS, { hang: true });
  expect(await ask(purchase(50))).toBe('done');
});

test('a purchase that a dead line kept back is not told as made because of one of another day', async () => {
  const yesterday = Date.now() - 24 * 60 * 60 * 1000;
  book(service.getState(), { from: SYSTEM_ID, to: ME, amount: 50, reason: 'DIPO', at: yesterday });
  // Made only after yesterday's purchase is in the books, so that its count leaves that one out.
  const own = purchase(50);
  for (const call of [BOOKS, own.call]) await meet(call, CUT);
  expect([await ask(own), await ask(own), own.count()]).toEqual(['told', 'done', 1]);
});

/** The next payment that leaves the device reaches the service only when `letArrive` is called. */
let tellHeld: (() => void) | undefined;
let held: (() => void)[] = [];
let arrivals: Promise<unknown>[] = [];
const letArrive = () => {
  for (const goOn of held) goOn();
  const all = Promise.allSettled(arrivals);
  // `all` already covers the old arrivals, so the lists can be emptied at once, and payments held
  // from now on belong to the next call.
  [held, arrivals] = [[], []];
  return all;
};

let starts = 0;
let calls = 0;

/** In the middle of whatever it does: what was on its way arrives, but its answer finds no app any more. */
const restart = async () => {
  await StoreSingletons.persistor?.flush();
  StoreSingletons.persistor?.pause();
  // Must come before the held calls are let go: their answers then belong to an earlier start, and
  // `disturb` never hands them over. Flushing and pausing come earlier still, so the new store
  // finds the state of this moment and nothing of how the old one ends.
  starts += 1;
  await letArrive();
  // All that the old one still waits for ends with its login, and with news of the line the rest.
  const token = storage.getString(STORAGE_KEYS.AUTH_TOKEN) ?? '';
  store.dispatch(authActions.setToken('ended'));
  storage.setString(STORAGE_KEYS.AUTH_TOKEN, token);
  store.dispatch(connectionChange(true));
  await vi.waitFor(() => expect(calls).toBe(0));
  const { restored, ...app } = startWholeStore();
  await restored;
  store = app.store;
  store.dispatch(impactSummaryActions.getImpactSummaryData());
};

const disturb = () => {
  const send = fetch;
  vi.stubGlobal('fetch', async (url: string, options: RequestInit = {}) => {
    const start = starts;
    // No service has to know a call again by its key: the books alone must tell.
    const { 'Idempotency-Key': _, ...headers } = { ...(options.headers as Record<string, string>) };
    const isPayment = options.method === 'POST' && url.includes('/market/');
    // The executor runs at once, so the release is in `held` before `tellHeld` reports it.
    // Clearing `tellHeld` afterwards limits the holding to one payment.
    const wait = tellHeld && isPayment && new Promise<void>((goOn) => held.push(goOn));
    if (wait) tellHeld?.();
    if (wait) tellHeld = undefined;
    const answer = Promise.resolve(wait).then(() => send(url, { ...options, headers }));
    if (wait) arrivals.push(answer);
    calls += 1;
    await answer.catch(() => undefined);
    calls -= 1;
    return start === starts ? answer : new Promise(() => undefined);
  });
  onTestFinished(() => void vi.stubGlobal('fetch', send));
};

/** The same numbers for the same seed. */
const createDice = (seed: number) => {
  let state = seed;
  return <Side>(sides: readonly Side[]): Side => {
    // Stays below 2 ** 31, so the index stays below the number of sides. Seed 1 gives 1103527590,
    // about 0.51 of the range, and so the second of two sides. An empty list gives undefined.
    state = (state * 1103515245 + 12345) % 2 ** 31;
    return sides[Math.floor((state / 2 ** 31) * sides.length)] as Side;
  };
};

/**
 * Repeating an entry makes it likelier: two in nine each for `well`, `late` and `lost`, one in
 * nine for each of the rest. `late` has no fault, as it is held back in `fetch`.
 */
const WAYS: [string, JsonRecord?][] = [
  ['well'],
  ['well'],
  ['late'],
  ['late'],
  ['lost', { lose_answer: true }],
  ['lost', { lose_answer: true }],
  ['cut', CUT],
  ['refused', { errors: [{ title: 'Refused', desc: 'Not now.', level: 'error' }] }],
  ['answered by a gateway', { body: { message: 'Bad gateway' } }],
];

const STEPS = 500;
/** The same for everybody, so that a failure comes from what has changed. Others are there to be tried. */
const SEED = Number(process.env.SEED ?? 1);

test(`${STEPS} steps with many payments open at once: books and screen agree (SEED=${SEED})`, async () => {
  disturb();
  const throwDice = createDice(SEED);
  const cases = [await makeCase(), await makeCase()];
  const gifts = cases.flatMap((made) =>
    [KOFI, EXPERT, OTHER_EXPERT].flatMap((to) => [gift(made, to, 1), gift(made, to, 5)]),
  );
  const others = [...gifts, purchase(50), purchase(60)];
  let drafts: [Made, Wish][] = [];

  const story: string[] = [];
  const told = new Map<Wish, number>();
  const inDoubt = new Set<Wish>();
  const underWay = new Map<Wish, Promise<void>>();
  // Two wishes that the books can't tell apart must not be open together: 5 for Kofi blocks 5 for
  // an expert in the same case, but not 1. Purchases exclude each other whatever their amounts.
  const isBusy = (wish: Wish) =>
    [...underWay.keys()].some(
      (one) => one === wish || (one.sort && one.sort === wish.sort) || (one.amount > 0 && wish.amount > 0),
    );

  const begin = async (wish: Wish) => {
    const outcome = await ask(wish);
    underWay.delete(wish);
    story.push(`${wish.name}: ${outcome}`);
    const isPaid = outcome === 'done' || outcome === 'found';
    const before = told.get(wish) ?? 0;
    if (isPaid) told.set(wish, before + 1);
    if (isPaid) inDoubt.delete(wish);
    else inDoubt.add(wish);
    // After a success the books must hold exactly one more than before. After a failure one more
    // is allowed, as the answer may have been lost: told 0, booked 1. The next attempt must then
    // find that payment, since paying again would make 2.
    expect(isPaid ? [before + 1] : [before, before + 1], story.slice(-200).join('\n')).toContain(
      wish.count(),
    );
  };

  const tryOne = async () => {
    const wishes = [...others, ...drafts.map(([, wish]) => wish)].filter((wish) => !isBusy(wish));
    const again = wishes.filter((wish) => inDoubt.has(wish));
    const wish = throwDice(again.length > 0 && throwDice([true, false]) ? again : wishes);
    const [way, fault] = throwDice(WAYS);
    const hasBooks = throwDice([true, true, true, true, false]);
    story.push(`${wish.name} … ${way}${hasBooks ? '' : ', without the books'}`);
    if (fault) await meet(wish.call, fault);
    if (!hasBooks) await meet(BOOKS, CUT);
    const isHeld = new Promise<void>((resolve) => {
      if (way === 'late') tellHeld = resolve;
    });
    // `begin` can't get past its first `await` before the next line runs, so the wish is entered
    // in `underWay` before it can be deleted from it.
    const end = begin(wish);
    underWay.set(wish, end);
    // A held payment ends the step while its wish stays open, which is how several come to be open
    // at once.
    await Promise.race([end, isHeld]);
    tellHeld = undefined;
  };

  const STEPS_BESIDE: Record<string, () => Promise<unknown>> = {
    async 'all arrives'() {
      await letArrive();
      await Promise.all(underWay.values());
    },
    async 'the app starts anew'() {
      await restart();
      await Promise.all(underWay.values());
    },
    async 'a new draft'() {
      const made = await makeDraft();
      drafts = [...drafts.slice(-3), [made, order(made)]];
    },
    async 'Kofi orders'() {
      const [made] = throwDice(drafts) ?? [];
      // What was to befall another call may befall his.
      if (made) await orderAsKofi(made).catch(() => undefined);
    },
  };

  await restart();
  for (let number = 1; number <= STEPS; number += 1) {
    // Five blanks against four names: a blank has no entry in `STEPS_BESIDE`, so five steps in
    // nine on average try a payment.
    const name = throwDice(['', '', '', '', '', ...Object.keys(STEPS_BESIDE)]);
    if (name) story.push(name);
    await (STEPS_BESIDE[name] ?? tryOne)();
    // While a payment is open, the books may already have moved without the screen having been
    // told, so balances are compared only when none is.
    if (underWay.size > 0) continue;
    await vi.waitFor(() =>
      expect(getImpactNet(store.getState()), story.slice(-200).join('\n')).toBe(
        balanceOf(service.getState(), ME),
      ),
    );
  }
}, 600_000);
