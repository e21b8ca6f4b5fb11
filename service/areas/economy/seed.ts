import type { State } from '../../state';
import { bookPastPurchase } from './cards';
import { book, giveSignUpBonus, INSTITUTION_ID, SYSTEM_ID } from './ledger';

const DAY = 24 * 60 * 60 * 1000;
const DAYS = 360;

/** Numbers from 0 to 1 that look like chance and are the same at every start. */
const dice = (seed: number) => {
  let value = seed * 7919;
  return () => {
    value = (value * 48271) % 2147483647;
    return value / 2147483647;
  };
};

/** A year in the life of every member: solving brings in, asking costs, and some weeks are spent elsewhere. */
export function seedLedger(state: State): void {
  const now = Date.now();
  const members = [...state.users.values()].filter(({ date_joined }) => date_joined).map(({ id }) => id);
  const lives = members.map((id) => ({ id, roll: dice(id), zeal: 0.12 + ((id * 5) % 13) / 50 }));
  for (const id of members) giveSignUpBonus(state, { id }, now - (DAYS + 1) * DAY);

  for (let daysAgo = DAYS; daysAgo >= 0; daysAgo -= 1) {
    for (const { id, roll, zeal } of lives) {
      const isAway = daysAgo > 14 && (Math.floor(daysAgo / 14) + id) % 11 === 0;
      if (isAway) continue;
      const at = Math.round(now - (daysAgo + 0.01 + roll() / 4) * DAY);
      const upTo = (most: number) => 1 + Math.floor(roll() * most);
      const colleague = members[upTo(members.length) - 1] ?? id;
      if (roll() < zeal) book(state, { from: SYSTEM_ID, to: id, amount: 3 + upTo(7), reason: 'SIS', at });
      if (roll() < 0.11)
        book(state, { from: id, to: INSTITUTION_ID, amount: 2 * upTo(3), reason: 'DIPE', at });
      if (roll() < 0.03 && colleague !== id)
        book(state, { from: id, to: colleague, amount: upTo(5), reason: 'G', at });
      if (daysAgo === 150 + id) bookPastPurchase(state, id, 50, at);
    }
  }
}
