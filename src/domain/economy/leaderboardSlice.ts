/*
 * Holds the leaderboards as last delivered: each new list replaces the former one entirely,
 * without merging, and any other action returns the same state object, starting from an empty
 * list.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import type { Leaderboard } from '@/models/leaderboard';
import { leaderboardActions } from './actions';

interface LeaderboardState {
  leaderboards: Leaderboard[];
}

declare module '@/runtime/store/state' {
  interface AppState {
    LEADERBOARD?: LeaderboardState;
  }
}

export const INITIAL_LEADERBOARD_STATE: LeaderboardState = { leaderboards: [] };

export const leaderboardReducer = (
  state = INITIAL_LEADERBOARD_STATE,
  action: UnknownAction,
): LeaderboardState =>
  leaderboardActions.setLeaderboards.match(action) ? { leaderboards: action.payload.leaderboards } : state;
