import type { Reducer } from '@reduxjs/toolkit';
import { authorizationReducer } from '@/domain/access/slice';
import { groupsReducer } from '@/domain/agents/groupsSlice';
import { machinesReducer } from '@/domain/agents/machinesSlice';
import { usersReducer } from '@/domain/agents/usersSlice';
import { chatsReducer } from '@/domain/chats/slice';
import { cmeReducer } from '@/domain/cme/slice';
import { benefitReducer } from '@/domain/economy/benefitSlice';
import { giftReducer } from '@/domain/economy/giftSlice';
import { goalsReducer } from '@/domain/economy/goalsSlice';
import { impactReducer } from '@/domain/economy/impactSlice';
import { leaderboardReducer } from '@/domain/economy/leaderboardSlice';
import { membershipReducer } from '@/domain/economy/membershipSlice';
import { economyReducer } from '@/domain/economy/transactionsSlice';
import { feedReducer } from '@/domain/feeds/slice';
import { homeReducer } from '@/domain/home/slice';
import { inboxReducer } from '@/domain/inbox/slice';
import { insightReportReducer } from '@/domain/insights/reportSlice';
import { scoringReducer } from '@/domain/insights/scoreSlice';
import { insightReducer } from '@/domain/insights/slice';
import { itemReducer } from '@/domain/items/slice';
import { imagesReducer } from '@/domain/media/slice';
import { noteReducer } from '@/domain/notes/slice';
import { offerReducer } from '@/domain/offers/slice';
import { onboardingReducer } from '@/domain/onboarding/slice';
import { orderReducer } from '@/domain/orders/slice';
import { packReducer } from '@/domain/packs/slice';
import { trainingReducer } from '@/domain/packs/trainingSlice';
import { profileReducer } from '@/domain/profile/slice';
import { recommendationReducer } from '@/domain/recommendations/slice';
import { remindersReducer } from '@/domain/reminders/slice';
import { ovhReducer } from '@/domain/shortLinks/slice';
import { tagsReducer } from '@/domain/tags/slice';
import { tutorialReducer } from '@/domain/tutorial/slice';
import { appInfoPersistedReducer } from '@/runtime/appInfo/persistedSlice';
import { appInfoReducer } from '@/runtime/appInfo/slice';
import { errorReducer } from '@/runtime/errorDialog/slice';
import { formsReducer } from '@/runtime/forms/slice';
import { generalReducer } from '@/runtime/general/slice';
import { progressReducer } from '@/runtime/progress/slice';
import { socketReducer } from '@/runtime/socket/slice';
import { ownStepsReducer } from '@/runtime/steps/slice';
import { networkReducer } from '@/runtime/store/connectivity';
import { AppStateFieldsIndex, type SliceKey } from '@/runtime/store/sliceKeys';
import { myAccountReducers } from './accountReducers';

/** Every slice of the state. What survives a restart stands in `persistConfig`. */
export const slices = {
  [AppStateFieldsIndex.APP_INFO]: appInfoReducer,
  [AppStateFieldsIndex.APP_INFO_PERSISTED]: appInfoPersistedReducer,
  [AppStateFieldsIndex.AUTHORIZATION]: authorizationReducer,
  [AppStateFieldsIndex.BENEFIT]: benefitReducer,
  [AppStateFieldsIndex.CME]: cmeReducer,
  [AppStateFieldsIndex.CHATS]: chatsReducer,
  [AppStateFieldsIndex.ECONOMY]: economyReducer,
  [AppStateFieldsIndex.ERROR]: errorReducer,
  [AppStateFieldsIndex.FEED]: feedReducer,
  [AppStateFieldsIndex.FORMS]: formsReducer,
  [AppStateFieldsIndex.GENERAL]: generalReducer,
  [AppStateFieldsIndex.GIFT]: giftReducer,
  [AppStateFieldsIndex.GOALS]: goalsReducer,
  [AppStateFieldsIndex.GROUPS]: groupsReducer,
  [AppStateFieldsIndex.HOME]: homeReducer,
  [AppStateFieldsIndex.IMAGES]: imagesReducer,
  [AppStateFieldsIndex.IMPACT]: impactReducer,
  [AppStateFieldsIndex.INSIGHT]: insightReducer,
  [AppStateFieldsIndex.INSIGHT_REPORT]: insightReportReducer,
  [AppStateFieldsIndex.INBOX]: inboxReducer,
  [AppStateFieldsIndex.ITEM]: itemReducer,
  [AppStateFieldsIndex.LEADERBOARD]: leaderboardReducer,
  [AppStateFieldsIndex.MACHINE]: machinesReducer,
  [AppStateFieldsIndex.MEMBERSHIP]: membershipReducer,
  [AppStateFieldsIndex.NETWORK]: networkReducer,
  [AppStateFieldsIndex.NOTE]: noteReducer,
  [AppStateFieldsIndex.OFFER]: offerReducer,
  [AppStateFieldsIndex.ONBOARDING]: onboardingReducer,
  [AppStateFieldsIndex.ORDER]: orderReducer,
  [AppStateFieldsIndex.OVH]: ovhReducer,
  [AppStateFieldsIndex.OWN_STEPS]: ownStepsReducer,
  [AppStateFieldsIndex.PACK]: packReducer,
  [AppStateFieldsIndex.PROFILE]: profileReducer,
  [AppStateFieldsIndex.PROGRESS]: progressReducer,
  [AppStateFieldsIndex.RECOMMENDATION]: recommendationReducer,
  [AppStateFieldsIndex.REMINDERS]: remindersReducer,
  [AppStateFieldsIndex.SCORING]: scoringReducer,
  [AppStateFieldsIndex.SOCKET]: socketReducer,
  [AppStateFieldsIndex.TAGS]: tagsReducer,
  [AppStateFieldsIndex.TRAINING]: trainingReducer,
  [AppStateFieldsIndex.TUTORIAL]: tutorialReducer,
  [AppStateFieldsIndex.USERS]: usersReducer,
  ...myAccountReducers,
} satisfies Partial<Record<SliceKey, Reducer>>;
