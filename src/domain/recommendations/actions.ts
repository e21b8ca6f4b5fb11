import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { AnyIsrl } from '@/models/isrl';
import type { FilterPreference, Recommendation } from '@/models/recommendation';
import type { Tag } from '@/models/tag';
import { type Callbacks, nameSuccessFirst, type SuccessFirst } from '@/runtime/callbacks';

export const recommendationActionTypes = {
  ACTION_TYPE_SET_RECOMMENDATIONS: 'ACTION_TYPE:RECOMMENDATION:SET_RECOMMENDATIONS',
  ACTION_TYPE_SET_FILTER_PREFERENCE: 'ACTION_TYPE:RECOMMENDATION:SET_FILTER_PREFERENCE',
  GET_RECOMMENDATIONS: createRequestTypes('RECOMMENDATION:GET_RECOMMENDATIONS'),
  GET_OR_CREATE_ACTIVE_FILTER_PREF: createRequestTypes('RECOMMENDATION:GET_OR_CREATE_ACTIVE_FILTER_PREF'),
  SEND_FILTER_PREF_UPDATES: createRequestTypes('RECOMMENDATION:SEND_FILTER_PREF_UPDATES'),
} as const;

interface SendFilterPreferenceUpdates extends Callbacks<void, ServiceError[]> {
  /** As it stood before the choice. */
  filterPreference?: Pick<FilterPreference, 'tagUuids'> | null;
  /** None to send what an earlier request has left. */
  tags?: readonly Pick<Tag, 'id'>[];
}

const types = recommendationActionTypes;
const withList = (recommendations: Recommendation[]) => ({ payload: { recommendations } });
const withPreference = (filterPreference?: FilterPreference | null) => ({ payload: { filterPreference } });

export const recommendationActions = {
  /** What comes after the given case and its recommendation; `skip` says that the user does not want that one. */
  getNextRecommendations: createAction(
    types.GET_RECOMMENDATIONS.REQUEST,
    (
      itemIsrl?: AnyIsrl,
      currentId?: number | string | null,
      skip: boolean = false,
      ...callbacks: SuccessFirst<Recommendation[]>
    ) => ({ payload: { itemIsrl, currentId, skip, ...nameSuccessFirst(...callbacks) } }),
  ),
  getNextRecommendationsSuccess: createAction(types.GET_RECOMMENDATIONS.SUCCESS, withList),
  getOrCreateActiveFilterPreference: createAction(
    types.GET_OR_CREATE_ACTIVE_FILTER_PREF.REQUEST,
    withPreference,
  ),
  sendFilterPreferenceUpdates: createAction<SendFilterPreferenceUpdates>(
    types.SEND_FILTER_PREF_UPDATES.REQUEST,
  ),
  setRecommendations: createAction(types.ACTION_TYPE_SET_RECOMMENDATIONS, withList),
  setFilterPreference: createAction(types.ACTION_TYPE_SET_FILTER_PREFERENCE, withPreference),
};
