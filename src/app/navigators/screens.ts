import { WelcomeScreen } from '@/features/signIn/WelcomeScreen';
import type { NAVIGATOR_ROUTE_NAMES, RouteName } from '@/navigation/routes';
import { EmptyBackgroundScreen, EmptyScreen, NullScreen } from './emptyScreens';
import { lazyScreen, type ScreenComponent } from './lazyScreen';

type Names = typeof NAVIGATOR_ROUTE_NAMES;

/** Drawn by the navigators themselves, or kept as names without a screen. */
type WithoutComponent = Names[
  | 'HOME_TAB_NAV_SCREEN'
  | 'SPLASH_SCREEN'
  | 'CREATE_TAB'
  | 'CREATE_CASE_SCREEN'
  | 'CREATE_CASE_SCREEN_MODAL'];

// Made first, and so fetched first: nearly every row of the tabs leads to it.
const CaseScreen = lazyScreen(async () => (await import('@/features/case/CaseScreen')).CaseScreen);
const ProfileScreen = lazyScreen(
  async () => (await import('@/features/profile/ProfileScreen')).ProfileScreen,
);
const EditProfileScreen = lazyScreen(
  async () => (await import('@/features/profile/EditProfileScreen')).EditProfileScreen,
);
const NewItemScreen = lazyScreen(
  async () => (await import('@/features/newItem/NewItemScreen')).NewItemScreen,
);

/**
 * What each route shows. Only the welcome screen comes with the first download; the code of every other screen
 * is fetched with its first use.
 */
export const screens: Record<Exclude<RouteName, WithoutComponent>, ScreenComponent> = {
  EmptyScreen,
  EmptyBackgroundScreen,

  // Tabs
  InboxTab: lazyScreen(async () => (await import('@/features/inbox/TabInboxScreen')).TabInboxScreen),
  HomeTab: lazyScreen(async () => (await import('@/features/home/TabHomeScreen')).TabHomeScreen),
  TrainingTab: lazyScreen(
    async () => (await import('@/features/training/TabTrainingScreen')).TabTrainingScreen,
  ),
  ImpactTab: lazyScreen(async () => (await import('@/features/impact/TabImpactScreen')).TabImpactScreen),
  ProfileTab: lazyScreen(async () => (await import('@/features/profile/TabProfileScreen')).TabProfileScreen),
  SearchTab: NullScreen,
  CmeTab: lazyScreen(async () => (await import('@/features/cme/CmeScreen')).TabCmeScreen, false),
  SettingsTab: lazyScreen(
    async () => (await import('@/features/chrome/TabSettingsScreen')).TabSettingsScreen,
  ),

  // Signing in
  WelcomeScreen,
  SignUpScreen: lazyScreen(async () => (await import('@/features/signIn/SignUpScreen')).SignUpScreen),
  SignInScreen: lazyScreen(async () => (await import('@/features/signIn/SignInScreen')).SignInScreen),
  VerificationCodeScreenSignUp: lazyScreen(
    async () => (await import('@/features/signIn/VerificationCodeScreen')).VerificationCodeScreen,
  ),
  VerificationCodeScreenSignIn: lazyScreen(
    async () => (await import('@/features/signIn/VerificationCodeScreen')).VerificationCodeScreen,
  ),

  // First steps
  NameScreen: lazyScreen(async () => (await import('@/features/onboarding/fieldSteps')).NameScreen),
  EmailScreen: lazyScreen(async () => (await import('@/features/onboarding/fieldSteps')).EmailScreen),
  PhoneScreen: lazyScreen(async () => (await import('@/features/onboarding/PhoneScreen')).PhoneScreen),
  ProfessionalBackgroundScreen: lazyScreen(
    async () =>
      (await import('@/features/onboarding/ProfessionalBackgroundScreen')).ProfessionalBackgroundScreen,
  ),
  AffiliationAssociationScreen: lazyScreen(
    async () => (await import('@/features/onboarding/fieldSteps')).AffiliationAssociationScreen,
  ),
  AffiliationRoleScreen: lazyScreen(
    async () => (await import('@/features/onboarding/fieldSteps')).AffiliationRoleScreen,
  ),
  SpecialtiesScreen: lazyScreen(
    async () => (await import('@/features/onboarding/SpecialtiesScreen')).SpecialtiesScreen,
  ),
  CommunityScreen: lazyScreen(async () => (await import('@/features/onboarding/fieldSteps')).CommunityScreen),
  ProfilePhotoScreen: lazyScreen(
    async () => (await import('@/features/onboarding/ProfilePhotoScreen')).ProfilePhotoScreen,
  ),
  AccountCreationConfirmScreen: lazyScreen(
    async () =>
      (await import('@/features/onboarding/AccountCreationConfirmScreen')).AccountCreationConfirmScreen,
  ),

  // Cases
  CaseScreen,
  CaseScreenReplace: CaseScreen,
  CaseScreenModal: CaseScreen,
  TeachingPointsScreen: lazyScreen(
    async () => (await import('@/features/summary/TeachingPointsScreen')).TeachingPointsScreen,
  ),
  ViewAnswersScreen: lazyScreen(
    async () => (await import('@/features/summary/ViewAnswersScreen')).ViewAnswersScreen,
  ),
  NewItemScreen,
  NewItemScreenModal: NewItemScreen,
  NewItemScreenTransparentModal: NewItemScreen,
  ItemMembersScreen: lazyScreen(
    async () => (await import('@/features/members/ItemMembersScreen')).ItemMembersScreen,
  ),
  ItemMembersScreenModal: lazyScreen(
    async () => (await import('@/features/members/ItemMembersScreen')).ItemMembersScreen,
  ),
  ItemMembersModalPopup: lazyScreen(
    async () => (await import('@/features/members/ItemMembersScreen')).ItemMembersModal,
  ),
  ItemOrderScreen: lazyScreen(
    async () => (await import('@/features/ordering/ItemOrderScreen')).ItemOrderScreen,
  ),
  ItemOrderScreenModal: lazyScreen(
    async () => (await import('@/features/ordering/ItemOrderScreen')).ItemOrderScreen,
  ),
  ItemOrderModalPopup: lazyScreen(
    async () => (await import('@/features/ordering/ItemOrderModal')).ItemOrderModal,
  ),
  PackScreen: lazyScreen(async () => (await import('@/features/training/PackScreen')).PackScreen),
  CmeScreen: lazyScreen(async () => (await import('@/features/cme/CmeScreen')).CmeScreen, false),
  CmeScreenModal: lazyScreen(async () => (await import('@/features/cme/CmeScreen')).CmeScreen, false),

  // People
  EditProfileScreen,
  EditProfileScreenModal: EditProfileScreen,
  ProfileScreen,
  ProfileScreenModal: ProfileScreen,
  RedeemImpactScreenModal: lazyScreen(
    async () => (await import('@/features/impact/RedeemImpactScreen')).RedeemImpactScreen,
  ),

  // Pages and gates
  ExitAppScreen: lazyScreen(async () => (await import('@/features/gates/ExitAppScreen')).ExitAppScreen),
  ForceUpdateScreen: lazyScreen(
    async () => (await import('@/features/gates/ForceUpdateScreen')).ForceUpdateScreen,
  ),
  WebviewScreen: lazyScreen(async () => (await import('@/features/web/WebViewScreen')).WebViewScreen),
  WebviewScreenModal: lazyScreen(async () => (await import('@/features/web/WebViewScreen')).WebViewScreen),
  ComponentGalleryScreen: lazyScreen(
    async () => (await import('@/gallery/ComponentGalleryScreen')).ComponentGalleryScreen,
    false,
  ),

  // Dialogs
  RequestPilotModal: lazyScreen(
    async () => (await import('@/features/account/RequestPilotModal')).RequestPilotModal,
  ),
  JoinPilotModal: lazyScreen(async () => (await import('@/features/account/JoinPilotModal')).JoinPilotModal),
  ThankYouModal: lazyScreen(async () => (await import('@/features/account/ThankYouModal')).ThankYouModal),
  CaseRecommendationsModal: lazyScreen(
    async () => (await import('@/features/home/CaseRecommendationsModal')).CaseRecommendationsModal,
  ),
  ViewMediaModal: lazyScreen(
    async () => (await import('@/features/media/viewer/MediaPreviewModal')).MediaPreviewModal,
  ),
  DebugModal: lazyScreen(
    async () => (await import('@/features/devTools/DebugModal')).WrappedDebugModal,
    false,
  ),
  MergeCollectiveModal: lazyScreen(
    async () => (await import('@/features/summary/MergeCollectiveModal')).MergeCollectiveModal,
  ),
  EnvironmentModal: lazyScreen(
    async () => (await import('@/features/devTools/EnvironmentModal')).EnvironmentModal,
    false,
  ),
  DeviceModal: lazyScreen(async () => (await import('@/features/devTools/DeviceModal')).DeviceModal, false),
  RateAppModal: lazyScreen(async () => (await import('@/features/account/RateAppModal')).RateAppModal),
  CaseSolveSettingsModal: lazyScreen(
    async () => (await import('@/features/answering/dialogs/CaseSolveSettingsModal')).CaseSolveSettingsModal,
    false,
  ),
  SolveCaseInformationModal: lazyScreen(
    async () =>
      (await import('@/features/answering/dialogs/SolveCaseInformationModal')).SolveCaseInformationModal,
    false,
  ),
  ImpactBalanceModal: lazyScreen(
    async () =>
      (await import('@/features/account/ImpactBalanceInformationModal')).ImpactBalanceInformationModal,
  ),
  LogoutModal: lazyScreen(
    async () => (await import('@/features/account/LogoutConfirmModal')).LogoutConfirmModal,
  ),
  NoteScreenModal: lazyScreen(async () => (await import('@/features/notes/NoteScreen')).NoteScreen),
  TosModal: lazyScreen(async () => (await import('@/features/account/ToSModal')).ToSModal),
  DeactivateModal: lazyScreen(
    async () => (await import('@/features/account/DeactivateAccountModal')).DeactivateAccountModal,
  ),
  DarkModePreferencesModal: lazyScreen(
    async () => (await import('@/features/account/DarkModePreferencesModal')).DarkModePreferencesModal,
  ),
  NotificationPreferencesModal: lazyScreen(
    async () =>
      (await import('@/features/account/NotificationPreferencesModal')).NotificationPreferencesModal,
  ),
  GoalsModal: lazyScreen(async () => (await import('@/features/goals/SetGoalModal')).SetGoalModal),
  AgentPanelModal: lazyScreen(
    async () => (await import('@/features/ordering/AgentPanelModal')).AgentPanelModal,
  ),
  TagInputModal: lazyScreen(async () => (await import('@/features/tags/TagInputModal')).TagInputModal),
  AnonymityModal: lazyScreen(async () => (await import('@/features/members/AnonymityModal')).AnonymityModal),
  WaitlistModal: lazyScreen(async () => (await import('@/features/account/WaitlistModal')).WaitlistModal),
  NewUserWelcomeModal: lazyScreen(
    async () => (await import('@/features/account/NewUserWelcomeModal')).NewUserWelcomeModal,
  ),
  VlmNotificationModal: lazyScreen(
    async () => (await import('@/features/account/VlmNotificationModal')).VlmNotificationModal,
  ),
  PermissionsModal: lazyScreen(
    async () =>
      (await import('@/features/account/NotificationPermissionsModal')).NotificationPermissionsModal,
  ),
  ChatItemReactionsModal: lazyScreen(
    async () => (await import('@/features/chatItems/reactions/ChatItemReactionModal')).ChatItemReactionModal,
  ),
  PostSolveZenloInfoModal: lazyScreen(
    async () =>
      (await import('@/features/answering/dialogs/PostSolveZenloInfoModal')).PostSolveZenloInfoModal,
    false,
  ),
};
