/*
 * Names the menu's entries as constant strings and sets which are off unless a host asks for them.
 * The defaults are the middle step of a lookup in isSwitchedOn: a host's toggle comes before them,
 * and an entry missing from both is on.
 */
import { IS_DEV } from '@/base/settings';

/** Every entry of the side menu, by the name under which its hosts can switch it on and off. */
export const MenuItem = {
  USER_PHOTO: 'UserPhoto',
  USER_FULL_NAME: 'UserFullName',
  USER_IMPACT: 'UserImpact',
  ROUTING_AVAILABILITY: 'RoutingAvailability',
  DEV_DEBUG: 'DevDebug',
  ENVIRONMENT_DEBUG: 'EnvironmentDebug',
  DEVICE_DEBUG: 'DeviceDebug',
  DEV_COMPONENT_GALLERY: 'DevComponentGallery',
  STAFF_LOG_IN_AS: 'StaffLogInAs',
  STAFF_SIGN_UP_AS: 'StaffSignUpAs',
  HOME: 'Home',
  TRAINING: 'Training',
  INBOX: 'Inbox',
  PROFILE: 'Profile',
  CME: 'CME',
  LEADERBOARD: 'Leaderboard',
  PREFERENCES_DARK_MODE: 'PreferencesDarkMode',
  PREFERENCES_NOTIFICATION: 'PreferencesNotification',
  PREFERENCES_CASE: 'PreferencesCase',
  CREATE_TRAINING_VLM_CASE: 'CreateTrainingVlmCase',
  REDEEM_IMPACT: 'RedeemImpact',
  CONNECT_WALLET: 'ConnectWallet',
  ADD_FUNDS: 'AddFunds',
  SHARE_APP: 'ShareApp',
  SEND_FEEDBACK: 'SendFeedback',
  REPORT_ISSUE: 'ReportIssue',
  LOG_OUT: 'LogOut',
} as const;
/**
 * The union of the string values, under the same name as the object, so a new entry above extends
 * the type by itself.
 */
export type MenuItem = (typeof MenuItem)[keyof typeof MenuItem];

/**
 * A missing key means "no opinion" and falls through to the default, whereas false switches the
 * entry off.
 */
export type MenuToggles = Partial<Record<MenuItem, boolean>>;

/** Entries that nothing is said about are on. */
export const DEFAULT_TOGGLES: MenuToggles = {
  [MenuItem.DEV_DEBUG]: IS_DEV,
  [MenuItem.DEV_COMPONENT_GALLERY]: IS_DEV,
  [MenuItem.HOME]: false,
  [MenuItem.TRAINING]: false,
  [MenuItem.INBOX]: false,
  [MenuItem.PROFILE]: false,
  [MenuItem.CME]: false,
  [MenuItem.LEADERBOARD]: false,
  [MenuItem.CONNECT_WALLET]: false,
};
