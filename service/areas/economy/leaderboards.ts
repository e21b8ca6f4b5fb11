/*
 * Ranks the members by the Impact that they have moved, earned and spent together. The boards are
 * built anew from the ledger on each call, so the week and the month move on by themselves.
 */
import type { State } from '../../state';
import { sumUp, toCents, totalsOf } from './ledger';
import { startOfPeriod } from './periods';

/** Further down, only the percentile is told. */
const RANKED_PLACES = 15;

/**
 * Without a start the account's running totals serve, which spares a pass over its transactions.
 */
function leaderboard(state: State, name: string, start?: number) {
  const ranked = [...state.users.values()]
    .filter(({ date_joined }) => date_joined)
    .map((user) => ({ user, amount: (start ? sumUp(state, user.id, start) : totalsOf(state, user.id)).sum }))
    .sort((a, b) => b.amount - a.amount);
  // With 20 members the first has percentile 95 and the last 0; the sixteenth has 20 and a null
  // rank.
  return {
    name,
    impact: toCents(ranked.reduce((sum, { amount }) => sum + amount, 0)),
    agents: ranked.map(({ user, amount }, index) => ({
      id: user.id,
      full_name: user.full_name,
      image_url: user.profile_photo?.url ?? '',
      image_alt_text: `${user.first_name.charAt(0)}${user.last_name.charAt(0)}`,
      role: user.current_affiliation?.role ?? null,
      association: user.current_affiliation?.association.name ?? '',
      specialty: user.specialty,
      has_joined_pilot: user.cvn_pilot_status === 'J',
      rank: index < RANKED_PLACES ? index + 1 : null,
      percentile: Math.floor((100 * (ranked.length - index - 1)) / ranked.length),
      amount,
    })),
  };
}

export const leaderboards = (state: State) => [
  leaderboard(state, 'This week', startOfPeriod('W')),
  leaderboard(state, 'This month', startOfPeriod('M')),
  leaderboard(state, 'All time'),
];
