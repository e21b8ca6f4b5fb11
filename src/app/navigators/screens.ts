import { WelcomeScreen } from '@/features/signIn/view/WelcomeScreen';
import type { NAVIGATOR_ROUTE_NAMES, RouteName } from '@/navigation/routes';
import { EmptyBackgroundScreen, EmptyScreen, NullScreen } from './emptyScreens';
import { lazyScreen, type ScreenComponent } from './lazyScreen';
import { Placeholder } from './Placeholder';
import { TabPlaceholder } from './TabPlaceholder';

type Names = typeof NAVIGATOR_ROUTE_NAMES;

/** Drawn by the navigators themselves, or kept as names without a screen. */
type WithoutComponent = Names[
  | 'HOME_TAB_NAV_SCREEN'
  | 'SPLASH_SCREEN'
  | 'CREATE_TAB'
  | 'CREATE_CASE_SCREEN'
  | 'CREATE_CASE_SCREEN_MODAL'];

/**
 * What each route shows. Only the welcome screen comes with the first download; the code of every other screen
 * is fetched with its first use:
 * `CaseScreen: lazyScreen(async () => (await import('@/features/case/view/CaseScreen')).CaseScreen),`
 */
export const screens: Record<Exclude<RouteName, WithoutComponent>, ScreenComponent> = {
  EmptyScreen,
  EmptyBackgroundScreen,

  // Tabs
  InboxTab: TabPlaceholder,
  HomeTab: TabPlaceholder,
  TrainingTab: TabPlaceholder,
  ImpactTab: TabPlaceholder,
  ProfileTab: lazyScreen(
    async () => (await import('@/features/chrome/view/TabProfileScreen')).TabProfileScreen,
  ),
  SearchTab: NullScreen,
  CmeTab: TabPlaceholder,
  SettingsTab: lazyScreen(
    async () => (await import('@/features/chrome/view/TabSettingsScreen')).TabSettingsScreen,
  ),

  // Signing in
  WelcomeScreen,
  SignUpScreen: lazyScreen(async () => (await import('@/features/signIn/view/SignUpScreen')).SignUpScreen),
  SignInScreen: lazyScreen(async () => (await import('@/features/signIn/view/SignInScreen')).SignInScreen),
  VerificationCodeScreenSignUp: lazyScreen(
    async () => (await import('@/features/signIn/view/VerificationCodeScreen')).VerificationCodeScreen,
  ),
  VerificationCodeScreenSignIn: lazyScreen(
    async () => (await import('@/features/signIn/view/VerificationCodeScreen')).VerificationCodeScreen,
  ),

  // First steps
  NameScreen: lazyScreen(async () => (await import('@/features/onboarding/view/fieldSteps')).NameScreen),
  EmailScreen: lazyScreen(async () => (await import('@/features/onboarding/view/fieldSteps')).EmailScreen),
  PhoneScreen: lazyScreen(async () => (await import('@/features/onboarding/view/PhoneScreen')).PhoneScreen),
  ProfessionalBackgroundScreen: lazyScreen(
    async () =>
      (await import('@/features/onboarding/view/ProfessionalBackgroundScreen')).ProfessionalBackgroundScreen,
  ),
  AffiliationAssociationScreen: lazyScreen(
    async () => (await import('@/features/onboarding/view/fieldSteps')).AffiliationAssociationScreen,
  ),
  AffiliationRoleScreen: lazyScreen(
    async () => (await import('@/features/onboarding/view/fieldSteps')).AffiliationRoleScreen,
  ),
  SpecialtiesScreen: lazyScreen(
    async () => (await import('@/features/onboarding/view/SpecialtiesScreen')).SpecialtiesScreen,
  ),
  CommunityScreen: lazyScreen(
    async () => (await import('@/features/onboarding/view/fieldSteps')).CommunityScreen,
  ),
  ProfilePhotoScreen: lazyScreen(
    async () => (await import('@/features/onboarding/view/ProfilePhotoScreen')).ProfilePhotoScreen,
  ),
  AccountCreationConfirmScreen: lazyScreen(
    async () =>
      (await import('@/features/onboarding/view/AccountCreationConfirmScreen')).AccountCreationConfirmScreen,
  ),

  // Cases
  CaseScreen: Placeholder,
  CaseScreenReplace: Placeholder,
  CaseScreenModal: Placeholder,
  TeachingPointsScreen: Placeholder,
  ViewAnswersScreen: Placeholder,
  NewItemScreen: Placeholder,
  NewItemScreenModal: Placeholder,
  NewItemScreenTransparentModal: Placeholder,
  ItemMembersScreen: Placeholder,
  ItemMembersScreenModal: Placeholder,
  ItemMembersModalPopup: Placeholder,
  ItemOrderScreen: Placeholder,
  ItemOrderScreenModal: Placeholder,
  ItemOrderModalPopup: Placeholder,
  PackScreen: Placeholder,
  CmeScreen: Placeholder,
  CmeScreenModal: Placeholder,

  // People
  EditProfileScreen: Placeholder,
  EditProfileScreenModal: Placeholder,
  ProfileScreen: Placeholder,
  ProfileScreenModal: Placeholder,
  RedeemImpactScreenModal: Placeholder,

  // Pages and gates
  ExitAppScreen: lazyScreen(async () => (await import('@/features/gates/view/ExitAppScreen')).ExitAppScreen),
  ForceUpdateScreen: lazyScreen(
    async () => (await import('@/features/gates/view/ForceUpdateScreen')).ForceUpdateScreen,
  ),
  WebviewScreen: lazyScreen(async () => (await import('@/features/web/view/WebViewScreen')).WebViewScreen),
  WebviewScreenModal: lazyScreen(
    async () => (await import('@/features/web/view/WebViewScreen')).WebViewScreen,
  ),
  ComponentGalleryScreen: lazyScreen(
    async () => (await import('@/gallery/ComponentGalleryScreen')).ComponentGalleryScreen,
    false,
  ),

  // Dialogs
  RequestPilotModal: lazyScreen(
    async () => (await import('@/features/account/view/RequestPilotModal')).RequestPilotModal,
  ),
  JoinPilotModal: lazyScreen(
    async () => (await import('@/features/account/view/JoinPilotModal')).JoinPilotModal,
  ),
  ThankYouModal: lazyScreen(
    async () => (await import('@/features/account/view/ThankYouModal')).ThankYouModal,
  ),
  CaseRecommendationsModal: Placeholder,
  ViewMediaModal: Placeholder,
  DebugModal: Placeholder,
  MergeCollectiveModal: Placeholder,
  EnvironmentModal: Placeholder,
  DeviceModal: Placeholder,
  RateAppModal: Placeholder,
  CaseSolveSettingsModal: Placeholder,
  SolveCaseInformationModal: Placeholder,
  ImpactBalanceModal: lazyScreen(
    async () =>
      (await import('@/features/account/view/ImpactBalanceInformationModal')).ImpactBalanceInformationModal,
  ),
  LogoutModal: lazyScreen(
    async () => (await import('@/features/account/view/LogoutConfirmModal')).LogoutConfirmModal,
  ),
  NoteScreenModal: Placeholder,
  TosModal: lazyScreen(async () => (await import('@/features/account/view/ToSModal')).ToSModal),
  DeactivateModal: lazyScreen(
    async () => (await import('@/features/account/view/DeactivateAccountModal')).DeactivateAccountModal,
  ),
  DarkModePreferencesModal: lazyScreen(
    async () => (await import('@/features/account/view/DarkModePreferencesModal')).DarkModePreferencesModal,
  ),
  NotificationPreferencesModal: lazyScreen(
    async () =>
      (await import('@/features/account/view/NotificationPreferencesModal')).NotificationPreferencesModal,
  ),
  GoalsModal: Placeholder,
  AgentPanelModal: Placeholder,
  TagInputModal: Placeholder,
  AnonymityModal: Placeholder,
  WaitlistModal: lazyScreen(
    async () => (await import('@/features/account/view/WaitlistModal')).WaitlistModal,
  ),
  NewUserWelcomeModal: lazyScreen(
    async () => (await import('@/features/account/view/NewUserWelcomeModal')).NewUserWelcomeModal,
  ),
  VlmNotificationModal: lazyScreen(
    async () => (await import('@/features/account/view/VlmNotificationModal')).VlmNotificationModal,
  ),
  PermissionsModal: lazyScreen(
    async () =>
      (await import('@/features/account/view/NotificationPermissionsModal')).NotificationPermissionsModal,
  ),
  ChatItemReactionsModal: Placeholder,
  PostSolveZenloInfoModal: Placeholder,
};
