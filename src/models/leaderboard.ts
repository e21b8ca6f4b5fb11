import { BaseModel } from './baseModel';
import {
  preProcess,
  UserSummaryData,
  UserSummaryDataFieldConstructors,
  UserSummaryDataFields,
} from './userSummary';

export interface LeaderboardUserSummaryData extends UserSummaryData {
  rank?: number | null;
  /** For users without a rank. */
  percentile?: number | null;
  /** Impact on this leaderboard. */
  amount?: number;
}

export const LeaderboardUserSummaryData = {
  ...UserSummaryData,
  ...BaseModel<LeaderboardUserSummaryData>(
    UserSummaryDataFieldConstructors,
    { ...UserSummaryDataFields, rank: null, percentile: null },
    'LeaderboardUserSummaryData',
    { preProcess },
  ),
};

/** The community ranked by Impact over one period. */
export interface Leaderboard {
  modelName?: string;
  /** The period's name. */
  name?: string;
  impact?: number;
  /** A period in which nobody has a place may come without any. */
  agents?: LeaderboardUserSummaryData[] | null;
}

export const Leaderboard = BaseModel<Leaderboard>(
  { agents: LeaderboardUserSummaryData.fromJSList },
  { name: undefined, impact: undefined, agents: undefined },
  'Leaderboard',
);
