import { randomUUID } from 'node:crypto';
import { isrlText } from '../../isrl';
import { Refusal } from '../../refusal';
import type { State } from '../../state';

/** Pays solvers, sells Impact, and holds what was paid for experts. */
export const SYSTEM_ID = 1;
/** Is paid for the work of the AIs and for CME credit. */
export const INSTITUTION_ID = 2;

const TOO_LITTLE_IMPACT = 'CVN-MARKET-ERR-13';

interface Movement {
  from: number;
  to: number;
  amount: number;
  reason: string;
  /** Impact, unless it says dollars. */
  asset?: 'I' | 'C_USD';
  caseUuid?: string;
  /** Those of the two whom the other one is not told of. */
  unnamed?: number[];
  /** In milliseconds since 1970; now, when not given. */
  at?: number;
}

interface Transaction extends Movement {
  id: number;
  uuid: string;
  at: number;
}

interface Account {
  earned: number;
  spent: number;
  /** The oldest first. */
  transactions: Transaction[];
}

declare module '../../state' {
  interface State {
    ledger: { accounts: Map<number, Account>; count: number };
  }
}

/** Sums of fractions would drift otherwise. */
export const toCents = (amount: number) => Math.round(amount * 100) / 100;

function accountOf({ ledger }: State, userId: number): Account {
  const account = ledger.accounts.get(userId) ?? { earned: 0, spent: 0, transactions: [] };
  ledger.accounts.set(userId, account);
  return account;
}

const amountsOf = ({ earned, spent }: Pick<Account, 'earned' | 'spent'>) => ({
  net: toCents(earned - spent),
  sum: toCents(earned + spent),
  earned: toCents(earned),
  spent: toCents(spent),
});

export const totalsOf = (state: State, userId: number) => amountsOf(accountOf(state, userId));
export const balanceOf = (state: State, userId: number) => totalsOf(state, userId).net;

/** Where a time stands in a list that is sorted by time. */
function placeOf(transactions: Transaction[], time: number): number {
  let [low, high] = [0, transactions.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((transactions[middle]?.at ?? 0) < time) low = middle + 1;
    else high = middle;
  }
  return low;
}

/** From `start` on and before `end`, the oldest first. */
export function transactionsOf(state: State, userId: number, start = 0, end = Infinity): Transaction[] {
  const { transactions } = accountOf(state, userId);
  return transactions.slice(placeOf(transactions, start), placeOf(transactions, end));
}

/** The Impact that a user has moved in a period. */
export function sumUp(state: State, userId: number, start: number, end?: number) {
  const moved = { earned: 0, spent: 0 };
  for (const { asset, to, amount } of transactionsOf(state, userId, start, end)) {
    if (asset !== 'C_USD') moved[to === userId ? 'earned' : 'spent'] += amount;
  }
  return amountsOf(moved);
}

/** Moves the amount, whatever the balance. What is free leaves no trace. */
export function book(state: State, movement: Movement): Transaction | undefined {
  const amount = toCents(movement.amount);
  if (amount === 0) return undefined;
  state.ledger.count += 1;
  const at = movement.at ?? Date.now();
  const transaction = { ...movement, amount, at, id: state.ledger.count, uuid: randomUUID() };
  for (const [userId, side] of [
    [movement.from, 'spent'],
    [movement.to, 'earned'],
  ] as const) {
    const account = accountOf(state, userId);
    if (movement.asset !== 'C_USD') account[side] += amount;
    account.transactions.splice(placeOf(account.transactions, at + 1), 0, transaction);
  }
  return transaction;
}

/** Moves the amount if the payer has it. */
export function charge(state: State, movement: Movement, code = TOO_LITTLE_IMPACT) {
  if (movement.amount > 0 && balanceOf(state, movement.from) < toCents(movement.amount))
    throw new Refusal('Insufficient Impact', 'Please purchase more Impact to continue.', code);
  return book(state, movement);
}

/** What a new member starts with. */
export function giveSignUpBonus(state: State, { id }: { id: number }, at?: number): void {
  book(state, { from: SYSTEM_ID, to: id, amount: 50, reason: 'SB', at });
}

export const showTransaction = (transaction: Transaction, viewerId: number) => {
  const { id, uuid, from, to, amount, asset = 'I', reason, caseUuid, unnamed, at } = transaction;
  const shown = (userId: number) =>
    isrlText('user', userId !== viewerId && unnamed?.includes(userId) ? SYSTEM_ID : userId);
  return {
    id,
    reference_uuid: uuid,
    amount,
    asset_type: asset,
    agent_orig: shown(from),
    agent_dest: shown(to),
    reason,
    context_isrl: caseUuid ? isrlText('case', caseUuid) : null,
    economic_period_id: null,
    created_at: new Date(at).toISOString(),
  };
};
