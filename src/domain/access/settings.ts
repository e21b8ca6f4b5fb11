import { createSelector } from '@reduxjs/toolkit';
import { stepsOfCase } from '@/domain/items/ownSteps';
import { getTopLevelItemId, type OfCase } from '@/domain/items/selectors';
import type { AuthData } from '@/models/authData';
import type { ISRL } from '@/models/isrl';
import { ItemSetting } from '@/models/itemSetting';
import type { Tag } from '@/models/tag';
import { withOwnEdit } from '@/runtime/steps/slice';
import type { AppState } from '@/runtime/store/state';
import { type AuthorizationState, getAuthKey } from './slice';

export const getAuthorizationState = (state: AppState): AuthorizationState | undefined => state.AUTHORIZATION;

export const getAuthorizationData = (state: AppState, of: OfCase): AuthData | undefined => {
  const uuid = getTopLevelItemId(state, of);
  return uuid ? getAuthorizationState(state)?.[getAuthKey(uuid)] : undefined;
};

export const itemSetting = (state: AppState, of: OfCase): ItemSetting | undefined =>
  getAuthorizationData(state, of)?.itemSetting ?? undefined;

export const ownTags = (itemId?: string | null) => ({
  of: stepsOfCase(itemId),
  key: 'tags',
  identify: ({ id, name }: Tag) => id || name,
});

/** Each is false for a case whose setting isn't known. */
const is =
  (test: (setting?: ItemSetting) => boolean) =>
  (state: AppState, of: OfCase): boolean =>
    test(itemSetting(state, of));

const creatorId = (state: AppState, of: OfCase): number | undefined => itemSetting(state, of)?.createdById;

export const settingSelectors = {
  getAuthorizationState,
  getAuthorizationData,
  itemSetting,
  /** With those that were entered here. */
  itemTags: (state: AppState, of: OfCase): Tag[] | undefined => {
    const tags = itemSetting(state, of)?.tags;
    return tags && withOwnEdit(state, ownTags(getTopLevelItemId(state, of)), tags);
  },
  /** The service's code. `itemSelectors.itemType` tells the kinds apart that the screens know. */
  itemType: (state: AppState, of: OfCase): string | null | undefined => itemSetting(state, of)?.itemType,
  creatorId,
  creatorIsrl: createSelector([creatorId], (createdById): ISRL | undefined =>
    ItemSetting.createdByIsrl({ createdById }),
  ),
  getStatusString: (state: AppState, of: OfCase): string =>
    ItemSetting.getStatusString(itemSetting(state, of)),

  isDraft: is(ItemSetting.isDraft),
  isSubmitted: is(ItemSetting.isSubmitted),
  isInReview: is(ItemSetting.isInReview),
  isDisputed: is(ItemSetting.isDisputed),
  isApproved: is(ItemSetting.isApproved),
  isPublished: is(ItemSetting.isPublished),
  isOpen: is(ItemSetting.isOpen),
  isOpenOrPublished: is(ItemSetting.isOpenOrPublished),
  isClosed: is(ItemSetting.isClosed),

  isPatientCase: is(ItemSetting.isPatientCase),
  isCommunityCase: is(ItemSetting.isCommunityCase),
  isInsightCase: is(ItemSetting.isInsightCase),
  isTeachingCase: is(ItemSetting.isTeachingCase),
  isMorningReportCase: is(ItemSetting.isMorningReportCase),
  isTrainingCase: is(ItemSetting.isTrainingCase),
  isDiscussion: is(ItemSetting.isDiscussion),

  shouldGetContextInsights: is(ItemSetting.shouldGetContextInsights),
  shouldHaveQuestions: is(ItemSetting.shouldHaveQuestions),
  allowMultipleQuestions: is(ItemSetting.allowMultipleQuestions),
  requireRationaleForAnswers: is(ItemSetting.requireRationaleForAnswers),
  revealAllFindingsInitially: is(ItemSetting.revealAllFindingsInitially),
  showRating: is(ItemSetting.showRating),
  showScore: is(ItemSetting.showScore),
  showGoals: is(ItemSetting.showGoals),

  sharedPublicly: is(ItemSetting.sharedPublicly),
  isCreatorAnonymous: is(ItemSetting.isAnonymous),
};
