import type { Reducer } from '@reduxjs/toolkit';
import { appInfoPersistedReducer } from '@/runtime/appInfo/persistedSlice';
import { appInfoReducer } from '@/runtime/appInfo/slice';
import { myAccountReducers } from '@/runtime/auth/reducers';
import { benefitReducer } from '@/runtime/economy/benefitSlice';
import { giftReducer } from '@/runtime/economy/giftSlice';
import { goalsReducer } from '@/runtime/economy/goalsSlice';
import { impactReducer } from '@/runtime/economy/impactSlice';
import { leaderboardReducer } from '@/runtime/economy/leaderboardSlice';
import { economyReducer } from '@/runtime/economy/transactionsSlice';
import { errorReducer } from '@/runtime/errorDialog/slice';
import { generalReducer } from '@/runtime/general/slice';
import { imagesReducer } from '@/runtime/media/slice';
import { noteReducer } from '@/runtime/notes/slice';
import { progressReducer } from '@/runtime/progress/slice';
import { AppStateFieldsIndex, type SliceKey } from '@/runtime/sliceKeys';
import { socketReducer } from '@/runtime/socket/slice';
import { networkReducer } from '@/runtime/store/connectivity';

/** Every slice of the state. What survives a restart stands in `persistConfig`. */
export const slices = {
  [AppStateFieldsIndex.APP_INFO]: appInfoReducer,
  [AppStateFieldsIndex.APP_INFO_PERSISTED]: appInfoPersistedReducer,
  [AppStateFieldsIndex.BENEFIT]: benefitReducer,
  [AppStateFieldsIndex.ECONOMY]: economyReducer,
  [AppStateFieldsIndex.ERROR]: errorReducer,
  [AppStateFieldsIndex.GENERAL]: generalReducer,
  [AppStateFieldsIndex.GIFT]: giftReducer,
  [AppStateFieldsIndex.GOALS]: goalsReducer,
  [AppStateFieldsIndex.IMAGES]: imagesReducer,
  [AppStateFieldsIndex.IMPACT]: impactReducer,
  [AppStateFieldsIndex.LEADERBOARD]: leaderboardReducer,
  [AppStateFieldsIndex.NETWORK]: networkReducer,
  [AppStateFieldsIndex.NOTE]: noteReducer,
  [AppStateFieldsIndex.PROGRESS]: progressReducer,
  [AppStateFieldsIndex.SOCKET]: socketReducer,
  ...myAccountReducers,
} satisfies Partial<Record<SliceKey, Reducer>>;
