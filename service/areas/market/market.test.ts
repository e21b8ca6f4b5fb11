/*
 * Drives the market through a running test service: refusals, orders and card purchases, anonymous
 * gifts, and the pay for solving a case. Before each test the state is reset, user 7 gets 100
 * Impact and a case with user 12 as a member, so every expected balance is reckoned from 100. The
 * helpers reduce a reply to its result or to the title of its refusal, and `undefined` from send
 * therefore means that the call went through.
 */
import { isrlText } from '../../isrl';
import { startTestService } from '../../testing';

const service = await startTestService();
afterAll(() => service.close());

let tokens: Record<number, string>;
let isrl: string;
const DRAFT = { title: 'Fever', item_type: 'CC', status: 'DR', creator_id: 7 };

beforeEach(async () => {
  // Comes first, so that the grant, the sign-ins and the case below all land in a fresh state.
  await service.control('POST', 'reset');
  await service.control('POST', 'players', { do: 'hold' });
  await service.control('POST', 'impact', { user_id: 7, net: 100 });
  tokens = { 7: await service.signIn({ id: 7 }), 12: await service.signIn({ id: 12 }) };
  const members = [{ user_id: 12, role: 'COM' }];
  // The orders need it: a case without a proper question is refused with 'Experts need a
  // question'.
  const questions = [{ title: 'Which tests?' }];
  ({ isrl } = await service.control('POST', 'cases', { ...DRAFT, members, questions }));
});

const read = async (userId: number, path: string) =>
  (await service.call('GET', path, undefined, tokens[userId])).result;
const transactionsOf = (userId: number, query: string) =>
  read(userId, `/economy/api/v1/transaction/agent/?${query}`);
const balance = async () => (await read(7, '/membership/api/v1/agent/')).impact;

/** The title of the refusal, if there is one. */
const send = async (path: string, body: object, userId = 7) =>
  (await service.call('POST', `/market/api/v1/${path}`, body, tokens[userId])).errors[0]?.title;

/**
 * The default for `of` is evaluated at each call, so it names the case that beforeEach made for
 * the current test.
 */
const order = (expected_price: number, userId = 7, of = isrl) =>
  send(
    `context/${of}/order`,
    { order_parameters: { expected_price, num_fulfilled_offers_requested: 2 }, finalize_order: true },
    userId,
  );
/**
 * Without a token the purchase depends on a card that an earlier one left on file.
 */
const buy = (amount: number, expected_price: string, stripe_source_token?: string) =>
  send('impact/order', { amount, expected_price, stripe_source_token });
const give = (amount: number, to = 12, is_anonymous = false) =>
  send(`gift/agent/${isrlText('user', to)}/`, { amount, context_isrl: isrl, is_anonymous });

// The rows hold functions instead of promises, so that each call is made only after beforeEach has
// run. The index in the title tells apart the two rows that share 'Insufficient Impact'. Both of
// those ask for 101, just one more than the balance.
test.each([
  ['Insufficient Impact', () => order(101)],
  ['Offer too low', () => order(-40)],
  ['Not authorized', () => order(40, 12)],
  [
    'Experts need a question',
    async () => {
      const questions = [{ title: '' }];
      return order(40, 7, (await service.control('POST', 'cases', { ...DRAFT, questions })).isrl);
    },
  ],
  ['No card on file', () => buy(50, '5.00')],
  ['The price has changed', () => buy(500, '5.00', 'tok_1')],
  ['Amount too small', () => buy(-50, '-5.00', 'tok_1')],
  ['Amount too large', () => buy(1e308, 'Infinity', 'tok_1')],
  ['Your card was declined', () => buy(50, '5.00', 'tok_test_Visa_0002_12_2099_x')],
  ['Insufficient Impact', () => give(101)],
  ['Gift too small', () => give(-1)],
  ['Gift not possible', () => give(1, 7)],
])('"%s" moves nothing (%#)', async (refusal, act) => {
  expect(await act()).toBe(refusal);
  // The title alone would not show whether something was charged before the refusal, so the
  // balance is read as well.
  expect(await balance()).toBe(100);
});

test('a case is paid for once and a token used once, and the balance is the sum of the transactions', async () => {
  // The awaits in the array run one after the other, so the second order meets a case that is
  // already paid for.
  expect([await order(40), await order(40)]).toEqual([undefined, 'Experts were requested already']);
  // The second purchase fails because its token was used before. The third brings no token and
  // goes through on the card kept from the first. At a tenth of a dollar each, 50 cost 5.00 and 60
  // cost 6.00.
  expect([await buy(50, '5.00', 'tok_1'), await buy(50, '5.00', 'tok_1'), await buy(60, '6.00')]).toEqual([
    undefined,
    'Card not accepted',
    undefined,
  ]);
  // The limit is set far above what the test creates, since a history cut short would make the sum
  // wrong.
  const all: { asset_type: string; agent_dest: string; amount: number }[] = await transactionsOf(
    7,
    'limit=9999',
  );
  // Adds what came to user 7 and subtracts what went out, leaving aside transactions in any other
  // asset.
  const sum = all
    .filter(({ asset_type }) => asset_type === 'I')
    .reduce(
      (total, { agent_dest, amount }) => total + (agent_dest === isrlText('user', 7) ? amount : -amount),
      0,
    );
  // 100 - 40 + 50 + 60 = 170; the refused order and the refused purchase must leave no trace in
  // either figure.
  expect([sum, await balance()]).toEqual([170, 170]);
});

test('who gives anonymously is not named in the books of the one who receives', async () => {
  await give(3, 12, true);
  const query = `context_isrl=${encodeURIComponent(isrl)}`;
  // The receiver sees user 1 as the origin in place of user 7, while the giver's own books below
  // still name user 7.
  expect(await transactionsOf(12, query)).toMatchObject([{ amount: 3, agent_orig: isrlText('user', 1) }]);
  expect(await transactionsOf(7, query)).toMatchObject([{ amount: 3, agent_orig: isrlText('user', 7) }]);
  // An anonymous gift counts towards the total of the case like any other, and the receiver may
  // read it.
  expect(await read(12, `/market/api/v1/gift/context/${isrl}/total/`)).toBe(3);
});

test('a case pays its solver once, also one who takes the solve back', async () => {
  const { isrl: own } = await service.control('POST', 'cases', { title: 'No questions' });
  const call = (method: 'POST' | 'PUT' | 'DELETE', path: string, body?: object) =>
    service.call(method, path, body, tokens[7]);
  const [offer, solve] = [`/market/api/v1/item/${own}/offer`, `/api/v1/context/${own}/`];
  // The second round repeats every step after the solve was taken back, which is where a second
  // payment would show.
  for (let round = 0; round < 2; round += 1) {
    // There may be no offer to read, hence the optional id; the round goes on regardless.
    const id = (await read(7, offer))?.id;
    // A plain read would return the preview, with id -1 and no solve behind it, and finalizing
    // would have nothing to hand in.
    const contextInsightId = (await read(7, `${solve}?allow_preview=false`)).id;
    // Goes through without any answers, as a case with no questions has none open.
    await call('POST', `${solve}finalize/`, {});
    await call('PUT', offer, { id, contextInsightId });
    await call('DELETE', solve);
    await service.control('POST', 'expire-offer', { user_id: 7, isrl: own });
  }
  // One payment of 10 on top of the 100; paying in both rounds would give 120.
  expect(await balance()).toBe(110);
});
