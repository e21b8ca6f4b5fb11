import type { Reducer } from '@reduxjs/toolkit';
import { authorizationReducer } from '@/runtime/access/slice';
import { groupsReducer } from '@/runtime/agents/groupsSlice';
import { machinesReducer } from '@/runtime/agents/machinesSlice';
import { membershipReducer } from '@/runtime/agents/membershipSlice';
import { usersReducer } from '@/runtime/agents/usersSlice';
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
import { offerReducer } from '@/runtime/offers/slice';
import { onboardingReducer } from '@/runtime/onboarding/slice';
import { orderReducer } from '@/runtime/orders/slice';
import { ovhReducer } from '@/runtime/ovh/slice';
import { packReducer } from '@/runtime/packs/slice';
import { trainingReducer } from '@/runtime/packs/trainingSlice';
import { profileReducer } from '@/runtime/profile/slice';
import { progressReducer } from '@/runtime/progress/slice';
import { remindersReducer } from '@/runtime/reminders/slice';
import { AppStateFieldsIndex, type SliceKey } from '@/runtime/sliceKeys';
import { socketReducer } from '@/runtime/socket/slice';
import { networkReducer } from '@/runtime/store/connectivity';
import { tagsReducer } from '@/runtime/tags/slice';
import { tutorialReducer } from '@/runtime/tutorial/slice';

/** Every slice of the state. What survives a restart stands in `persistConfig`. */
export const slices = {
  [AppStateFieldsIndex.APP_INFO]: appInfoReducer,
  [AppStateFieldsIndex.APP_INFO_PERSISTED]: appInfoPersistedReducer,
  [AppStateFieldsIndex.AUTHORIZATION]: authorizationReducer,
  [AppStateFieldsIndex.BENEFIT]: benefitReducer,
  [AppStateFieldsIndex.ECONOMY]: economyReducer,
  [AppStateFieldsIndex.ERROR]: errorReducer,
  [AppStateFieldsIndex.GENERAL]: generalReducer,
  [AppStateFieldsIndex.GIFT]: giftReducer,
  [AppStateFieldsIndex.GOALS]: goalsReducer,
  [AppStateFieldsIndex.GROUPS]: groupsReducer,
  [AppStateFieldsIndex.IMAGES]: imagesReducer,
  [AppStateFieldsIndex.IMPACT]: impactReducer,
  [AppStateFieldsIndex.LEADERBOARD]: leaderboardReducer,
  [AppStateFieldsIndex.MACHINE]: machinesReducer,
  [AppStateFieldsIndex.MEMBERSHIP]: membershipReducer,
  [AppStateFieldsIndex.NETWORK]: networkReducer,
  [AppStateFieldsIndex.NOTE]: noteReducer,
  [AppStateFieldsIndex.OFFER]: offerReducer,
  [AppStateFieldsIndex.ONBOARDING]: onboardingReducer,
  [AppStateFieldsIndex.ORDER]: orderReducer,
  [AppStateFieldsIndex.OVH]: ovhReducer,
  [AppStateFieldsIndex.PACK]: packReducer,
  [AppStateFieldsIndex.PROFILE]: profileReducer,
  [AppStateFieldsIndex.PROGRESS]: progressReducer,
  [AppStateFieldsIndex.REMINDERS]: remindersReducer,
  [AppStateFieldsIndex.SOCKET]: socketReducer,
  [AppStateFieldsIndex.TAGS]: tagsReducer,
  [AppStateFieldsIndex.TRAINING]: trainingReducer,
  [AppStateFieldsIndex.TUTORIAL]: tutorialReducer,
  [AppStateFieldsIndex.USERS]: usersReducer,
  ...myAccountReducers,
} satisfies Partial<Record<SliceKey, Reducer>>;
