import { t } from '@/base/strings';
import type { LeaderboardUserSummaryData as Entry, Leaderboard } from '@/models/leaderboard';

export const ROWS_PER_STEP = 5;
const TOP_HALF = 50;

type Id = number | null | undefined;

const placeOf = (agents: readonly Entry[], userId: Id) => agents.findIndex(({ id }) => id === userId);

/** Where the user stands highest; of equal places the later one. */
export const bestPeriod = (leaderboards: readonly Leaderboard[], userId: Id): number => {
  const places = leaderboards.map(({ agents }) => placeOf(agents ?? [], userId));
  const best = Math.min(...places.filter((place) => place >= 0));
  return Math.max(places.lastIndexOf(best), 0);
};

/** The first `count` rows, and the user's own one below them if it is none of these. */
export const visibleRows = (agents: readonly Entry[], count: number, userId: Id) => {
  const place = placeOf(agents, userId);
  return {
    top: agents.slice(0, count),
    hasGap: place > count,
    own: place >= count ? agents[place] : undefined,
    hasMore: count < agents.length,
  };
};

/** Nothing for somebody who has neither a rank nor a percentile. */
export const placeLabel = ({ rank, percentile }: Entry): string | undefined => {
  if (typeof rank === 'number') return `${rank}.`;
  if (typeof percentile !== 'number') return undefined;
  const share = Math.round((100 - percentile) * 100) / 100;
  return `${t('top').toUpperCase()}\n${share > TOP_HALF ? `${TOP_HALF}+` : share}%`;
};
