/**
 * Every route of the app. The names are also told to the outside: analytics counts each change of route under
 * its name, so a renamed route starts a new line there.
 */
export const NAVIGATOR_ROUTE_NAMES = {
  // Placeholders
  EMPTY_SCREEN: 'EmptyScreen',
  EMPTY_BACKGROUND_SCREEN: 'EmptyBackgroundScreen',
  SPLASH_SCREEN: 'SplashScreen',

  // Tabs
  HOME_TAB: 'HomeTab',
  TRAINING_TAB: 'TrainingTab',
  INBOX_TAB: 'InboxTab',
  PROFILE_TAB: 'ProfileTab',
  SETTINGS_TAB: 'SettingsTab',
  IMPACT_TAB: 'ImpactTab',
  CREATE_TAB: 'CreateTab',
  CME_TAB: 'CmeTab',
  SEARCH_TAB: 'SearchTab',
  HOME_TAB_NAV_SCREEN: 'HomeTabNavScreen',

  // Screens
  CASE_SCREEN: 'CaseScreen',
  CASE_SCREEN_REPLACE: 'CaseScreenReplace',
  CASE_SCREEN_MODAL: 'CaseScreenModal',
  CME_SCREEN: 'CmeScreen',
  CME_SCREEN_MODAL: 'CmeScreenModal',
  CREATE_CASE_SCREEN: 'CreateCaseScreen',
  CREATE_CASE_SCREEN_MODAL: 'CreateCaseScreenModal',
  PACK_SCREEN: 'PackScreen',
  EXIT_APP_SCREEN: 'ExitAppScreen',
  FORCE_UPDATE_SCREEN: 'ForceUpdateScreen',
  TEACHING_POINTS_SCREEN: 'TeachingPointsScreen',
  VIEW_ANSWERS_SCREEN: 'ViewAnswersScreen',
  WEBVIEW_SCREEN: 'WebviewScreen',
  WEBVIEW_SCREEN_MODAL: 'WebviewScreenModal',
  COMPONENT_GALLERY_SCREEN: 'ComponentGalleryScreen',
  EDIT_PROFILE_SCREEN: 'EditProfileScreen',
  EDIT_PROFILE_SCREEN_MODAL: 'EditProfileScreenModal',
  PROFILE_SCREEN: 'ProfileScreen',
  PROFILE_SCREEN_MODAL: 'ProfileScreenModal',
  REDEEM_IMPACT_SCREEN_MODAL: 'RedeemImpactScreenModal',
  NEW_ITEM_SCREEN: 'NewItemScreen',
  NEW_ITEM_SCREEN_MODAL: 'NewItemScreenModal',
  NEW_ITEM_SCREEN_TRANSPARENT_MODAL: 'NewItemScreenTransparentModal',
  ITEM_MEMBERS_SCREEN: 'ItemMembersScreen',
  ITEM_MEMBERS_SCREEN_MODAL: 'ItemMembersScreenModal',
  ITEM_MEMBERS_MODAL: 'ItemMembersModalPopup',
  ITEM_ORDER_SCREEN: 'ItemOrderScreen',
  ITEM_ORDER_SCREEN_MODAL: 'ItemOrderScreenModal',
  ITEM_ORDER_MODAL: 'ItemOrderModalPopup',

  // Sign-in and onboarding
  SIGNUP_SCREEN: 'SignUpScreen',
  VERIFICATION_CODE_SCREEN_SIGNIN: 'VerificationCodeScreenSignIn',
  VERIFICATION_CODE_SCREEN_SIGNUP: 'VerificationCodeScreenSignUp',
  NAME_SCREEN: 'NameScreen',
  EMAIL_SCREEN: 'EmailScreen',
  PHONE_SCREEN: 'PhoneScreen',
  PROFESSIONAL_BACKGROUND_SCREEN: 'ProfessionalBackgroundScreen',
  AFFILIATION_ASSOCIATION_SCREEN: 'AffiliationAssociationScreen',
  AFFILIATION_ROLE_SCREEN: 'AffiliationRoleScreen',
  PROFILE_PHOTO_SCREEN: 'ProfilePhotoScreen',
  ACCOUNT_CREATION_CONFIRM_SCREEN: 'AccountCreationConfirmScreen',
  SIGNIN_SCREEN: 'SignInScreen',
  WELCOME_SCREEN: 'WelcomeScreen',
  SPECIALTIES_SCREEN: 'SpecialtiesScreen',
  COMMUNITY_SCREEN: 'CommunityScreen',

  // Dialogs
  GOALS_MODAL: 'GoalsModal',
  CASE_RECOMMENDATIONS_MODAL: 'CaseRecommendationsModal',
  VIEW_MEDIA_MODAL: 'ViewMediaModal',
  NOTE_SCREEN_MODAL: 'NoteScreenModal',
  REQUEST_PILOT_MODAL: 'RequestPilotModal',
  JOIN_PILOT_MODAL: 'JoinPilotModal',
  THANK_YOU_MODAL: 'ThankYouModal',
  CASE_SOLVE_SETTINGS: 'CaseSolveSettingsModal',
  SOLVE_CASE_INFORMATION_MODAL: 'SolveCaseInformationModal',
  IMPACT_BALANCE_MODAL: 'ImpactBalanceModal',
  LOGOUT_MODAL: 'LogoutModal',
  DEACTIVATE_MODAL: 'DeactivateModal',
  DARK_MODE_PREFERENCES_MODAL: 'DarkModePreferencesModal',
  NOTIFICATION_PREFERENCES_MODAL: 'NotificationPreferencesModal',
  PERMISSIONS: 'PermissionsModal',
  TOS_MODAL: 'TosModal',
  DEBUG_MODAL: 'DebugModal',
  MERGE_COLLECTIVE_MODAL: 'MergeCollectiveModal',
  ENVIRONMENT_MODAL: 'EnvironmentModal',
  DEVICE_MODAL: 'DeviceModal',
  RATE_APP_MODAL: 'RateAppModal',
  VLM_NOTIFICATION_MODAL: 'VlmNotificationModal',
  CHAT_ITEM_REACTIONS_MODAL: 'ChatItemReactionsModal',
  AGENT_PANEL_MODAL: 'AgentPanelModal',
  TAG_INPUT_MODAL: 'TagInputModal',
  ANONYMITY_MODAL: 'AnonymityModal',
  WAITLIST_MODAL: 'WaitlistModal',
  NEW_USER_WELCOME_MODAL: 'NewUserWelcomeModal',
  POST_SOLVE_ZENLO_INFO_MODAL: 'PostSolveZenloInfoModal',
} as const;

/**
 * The union of the values, such as 'CaseScreen', not of the keys, such as 'CASE_SCREEN'. It rests
 * on `as const` above: without that it would widen to `string`, and a misspelt route would
 * compile. `ParamsOf` looks up `RouteParams` by these values, so a declaration left under an old
 * name no longer applies, and the parameters quietly become a loose record. The ending "Replace"
 * carries meaning as well: `openCase.ts` strips it to treat 'CaseScreenReplace' and 'CaseScreen'
 * as the same kind of screen.
 */
export type RouteName = (typeof NAVIGATOR_ROUTE_NAMES)[keyof typeof NAVIGATOR_ROUTE_NAMES];

/** Hosts the tabs; there only while somebody is signed in. */
export const DEFAULT_LOGGED_IN_ROUTE_NAME = NAVIGATOR_ROUTE_NAMES.HOME_TAB_NAV_SCREEN;
/**
 * The counterpart for somebody who is not signed in. While the main navigator holds this route
 * without the one that hosts the tabs, `openScreens` reports nothing as open, so `openAlone` has
 * no screens with typed text to keep and resets the pane. The constant is just the name
 * 'WelcomeScreen', and keeps that literal type, so it fits wherever a `RouteName` is asked for.
 */
export const DEFAULT_LOGGED_OUT_ROUTE_NAME = NAVIGATOR_ROUTE_NAMES.WELCOME_SCREEN;

/** "CaseScreenReplace" is counted as "case_screen_replace", with the action word "viewed" behind it. */
export const routeAnalyticsName = (name: string) => name.replace(/(?!^)([A-Z])/g, '_$1').toLowerCase();
