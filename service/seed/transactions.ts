/*
 * Builds a made-up ledger from the seeded users. Each member gets one opening bonus and a run of
 * recurring movements whose spacing and amounts follow from the user's id. Every entry passes
 * through makeTransaction, which fills in the service agent on whichever side the member does not
 * take. The combined list is sorted and numbered last, because ids depend on the final order.
 */
import { randomUUID } from 'node:crypto';
import type { User } from '../areas/users';
import { isrlText } from '../isrl';

export interface Transaction {
  id: number;
  amount: number;
  asset_type: string;
  agent_orig: string;
  agent_dest: string;
  reason: string;
  context_isrl: string | null;
  economic_period_id: number | null;
  reference_uuid: string;
  created_at: string;
}

const SYSTEM = 1;

/**
 * Later keys win, so `fields` overrides the defaults, even with an explicit undefined.
 */
export function makeTransaction(fields: Partial<Transaction>): Omit<Transaction, 'id'> {
  return {
    amount: 0,
    asset_type: 'I',
    agent_orig: isrlText('user', SYSTEM),
    agent_dest: isrlText('user', SYSTEM),
    reason: 'SIM',
    context_isrl: null,
    economic_period_id: null,
    reference_uuid: randomUUID(),
    created_at: new Date().toISOString(),
    ...fields,
  };
}

const DAY = 24 * 60 * 60 * 1000;

// What happens in the life of a member, as often as the days between say: solving brings in, asking costs.
const HABITS = [
  { reason: 'SIS', everyDays: 4, amount: 6, earns: true },
  { reason: 'DIPE', everyDays: 9, amount: 2, earns: false },
  { reason: 'G', everyDays: 31, amount: 5, earns: true },
];

/** A year of movements for everybody who is a member, different from person to person and the same each time. */
export function seedTransactions(users: Map<number, User>): Transaction[] {
  // Users whose `date_joined` is null, as emptyUser leaves it, get no entries at all.
  const members = [...users.values()].filter(({ date_joined }) => date_joined);
  const all = members.flatMap(({ id, isrl }) => {
    const bonus = makeTransaction({
      amount: 50,
      agent_dest: isrl,
      reason: 'SB',
      created_at: new Date(Date.now() - 360 * DAY).toISOString(),
    });
    const movements = HABITS.flatMap(({ reason, everyDays, amount, earns }) => {
      const gap = everyDays + (id % 5);
      // For id 7 and a habit of 4 days, the gap is 4 + 2 = 6, giving floor(350 / 6) = 58 entries.
      // The oldest lies 57 * 6 + 1.5 = 343.5 days back, so it stays younger than the bonus at 360.
      return Array.from({ length: Math.floor(350 / gap) }, (_, index) =>
        makeTransaction({
          amount: amount + ((id + index) % 4),
          [earns ? 'agent_dest' : 'agent_orig']: isrl,
          reason,
          created_at: new Date(Date.now() - (index * gap + (id % 3) + 0.5) * DAY).toISOString(),
        }),
      );
    });
    return [bonus, ...movements];
  });
  // ISO strings in UTC sort as text in time order. The newest comes first and takes the highest
  // id, the oldest takes 1.
  return all
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .map((transaction, index) => ({ id: all.length - index, ...transaction }));
}
