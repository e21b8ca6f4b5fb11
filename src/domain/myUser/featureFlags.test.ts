import { RESTRICTED_USER_ID, USER_ID_APP_STORE } from '@/base/constants';
import { BASE_FEATURE_FLAGS, type FeatureFacts, type FeatureFlags, getFeatureFlags } from './featureFlags';

test.each<[string, FeatureFacts, Partial<FeatureFlags>]>([
  ['nobody', {}, { ...BASE_FEATURE_FLAGS, APP_CONSUMER: true, IMPACT_PURCHASE: true, ITEM_EDIT: false }],
  ['staff', { isStaff: true }, { ITEM_EDIT: true, TAB_BAR_ACTION_NOTE: true, CHAT_INPUT_NOTE_EDITOR: false }],
  [
    'a consumer of the pilot',
    { isPilotUser: true, community: 'O' },
    { APP_CONSUMER: true, ITEM_ORDER_REQUEST_EXPERTS: true, SHOW_HOME_IF_NO_UNREADS: false },
  ],
  [
    'a professional',
    { community: 'HP' },
    { APP_CONSUMER: false, ITEM_ORDER_REQUEST_EXPERTS: true, ITEM_EDIT: false },
  ],
  ['the reviewers of the app stores', { userId: USER_ID_APP_STORE }, { IMPACT_PURCHASE: false }],
  ['the restricted account', { userId: RESTRICTED_USER_ID, isStaff: true }, { ITEM_EDIT: false }],
  ['an insight case', { itemType: 'INSIGHT_CASE' }, { ITEM_ORDER_VIA_CREATE_CHAT: true }],
])('flags for %s', (_who, facts, expected) => {
  expect(getFeatureFlags(facts)).toMatchObject(expected);
});
