import { select } from 'typed-redux-saga';
import { RESTRICTED_USER_ID, USER_ID_APP_STORE } from '@/base/constants';
import { onDeviceEvent } from '@/base/device/events';
import { ItemType_Client } from '@/base/enums';
import { COMMUNITY } from '@/models/roles';
import { myUserSelectors } from './selectors';

/** What the flags depend on. Whatever is missing counts as no. */
export interface FeatureFacts {
  userId?: number | null;
  isPilotUser?: boolean;
  isStaff?: boolean;
  community?: string | null;
  /** The kind of the case on screen. */
  itemType?: string | null;
}

const FIXED_FLAGS = {
  CHAT_AUTO_THREAD_UNREAD: true,
  CHAT_BODY_PULL_UP_REFRESH: true,
  CHAT_ITEM_MORE: true,
  CHAT_ITEM_REPORT: true,
  CHAT_ITEM_SWIPE_REPLY: true,
  CHAT_SORT_BY_EDITED_AT: true,
  CHAT_SORT_BY_SUBTREE_SORT_DATE: true,
  CODE_PUSH: true,
  IMPACT_GIFTING: true,
  IMPACT_LEADERBOARD: true,
  NOTE_EDITOR_INLINE_TOOLBAR: true,
  OPEN_ITEM_AUTO_BYPASS: true,
  PROFILE_EDIT_COMMUNITY: true,
  PROFILE_SHOW_COMBINED_IMPACT: true,
  SOLVE_ANONYMITY: true,
  SOLVE_FREEFORM: true,
  TAB_BAR_RESET_TO_QUESTION_AFTER_ACTION: true,

  CHAT_INPUT_NOTE_EDITOR: false,
  CHAT_ITEM_COLLAPSE: false,
  CHAT_ITEM_CONVERT_TO_ITEM: false,
  CHAT_ITEM_AUTO_ARCHIVE: false,
  CHAT_ITEM_DEFAULT_SMART_HIDE_CHILDREN_ON_INIT: false,
  CHAT_ITEM_EDIT_FINDING_USE_MAX_HEIGHT: false,
  CHAT_ITEM_MESSAGE_ITEM_SHOW_QUESTION_AND_SYNTHESIS: false,
  CHAT_ITEM_INLINE_EDITING: false,
  CHAT_ITEM_RESPONSE_PLACEHOLDERS: false,
  CHAT_ITEM_RICH_TEXT_LISTS: false,
  CME: false,
  COLLECTIVE_TOP_VS_OTHER: false,
  COLLECTIVE_RANK_IN_SUMMARY_SECTION: false,
  FEED_ITEM_MENU_SKIP: false,
  HEADER_SHOW_PROFILE: false,
  IMPACT_REDEMPTION: false,
  IMPACT_WALLET: false,
  INBOX_ITEM_SHOW_TAGS: false,
  ITEM_COPY: false,
  ITEM_ORDER_TARGET_GROUPS: false,
  ITEM_ORDER_IMPACT_INCREMENT_BUTTONS: false,
  ITEM_ORDER_VIA_CREATE_EDIT: false,
  ORDER_PRICE_POLLING: false,
  ROUTING_AVAILABILITY: false,
  SEARCH_CREATE_NAV_SHOW_SUGGESTED_TIPS: false,
  TAB_BAR_SHOW_CAROUSEL: false,
};

const PROFESSIONALS: readonly unknown[] = [COMMUNITY.HP, COMMUNITY.PM];

let simulated: Record<string, boolean> = {};
onDeviceEvent('flags', (flags) => {
  simulated = flags;
});

/** What the device simulator has set; released builds have none. */
export const getSimulatedFlags = () => simulated;

export const getFeatureFlags = (
  { userId, isPilotUser, isStaff, community, itemType }: FeatureFacts = {},
  overrides: object = simulated,
) => {
  const staff = Boolean(isStaff);
  const pilot = Boolean(isPilotUser);
  const consumer = !PROFESSIONALS.includes(community);
  const [_EXPERIMENTAL, _WIP] = [staff, staff];
  const unfinished = _EXPERIMENTAL && _WIP;
  return {
    ...FIXED_FLAGS,
    _EXPERIMENTAL,
    _WIP,
    APP_CONSUMER: consumer,
    CHAT_SHOW_CONNECTIVITY_BANNER: staff,
    CHAT_INPUT_NOTE: unfinished,
    CHAT_INPUT_RICH_TEXT_FORMATTING: unfinished,
    INTERNAL_SHARE: unfinished,
    TAB_BAR_ACTION_CHAT: unfinished,
    TAB_BAR_ACTION_NOTE: unfinished,
    IMPACT_PURCHASE: userId !== USER_ID_APP_STORE,
    ITEM_EDIT: (staff || pilot) && userId !== RESTRICTED_USER_ID,
    ITEM_ORDER_REQUEST_EXPERTS: pilot || !consumer,
    ITEM_ORDER_VIA_CREATE_CHAT: itemType === ItemType_Client.INSIGHT_CASE,
    SHOW_HOME_IF_NO_UNREADS: !consumer,
    ...overrides,
  };
};

export type FeatureFlags = ReturnType<typeof getFeatureFlags>;

export const BASE_FEATURE_FLAGS = getFeatureFlags();

/** For workflows, which look at no particular case. */
export function* getFeatureFlagsSaga() {
  return getFeatureFlags({
    userId: yield* select(myUserSelectors.id),
    isPilotUser: yield* select(myUserSelectors.isPilotUser),
    isStaff: yield* select(myUserSelectors.isStaff),
    community: yield* select(myUserSelectors.community),
  });
}
