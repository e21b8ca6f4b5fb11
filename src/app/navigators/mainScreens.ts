import { t } from '@/base/strings';
import { CvnNavOption } from '@/navigation/options';
import type { RouteName } from '@/navigation/routes';
import { subjectOf } from '@/navigation/subject';
import { profileName } from './modals';
import { onboardingScreenOptions, type ScreenOptions } from './options';

export type Params = Record<string, unknown> | undefined;
type OptionsOf = (screen: Parameters<typeof onboardingScreenOptions>[0]) => ScreenOptions;

export interface StackRoute {
  name: RouteName;
  options?: ScreenOptions | OptionsOf;
  /** Opening a route that is open already under the same identity goes back to it. */
  getId?: (params: Params) => string;
}

const bare: ScreenOptions = { headerShown: false, animation: 'none' };
const noMenu: ScreenOptions = { [CvnNavOption.SHOW_RIGHT]: false };

/** The first of the main stack: what is left when a logout takes away all that was open. */
export const startRoutes: StackRoute[] = [{ name: 'WelcomeScreen', options: bare }];

export const emptyRoutes: StackRoute[] = [
  { name: 'EmptyScreen', options: bare },
  { name: 'EmptyBackgroundScreen', options: bare },
];

export const splashOptions = bare;
export const tabsOptions = bare;

const steps: RouteName[] = [
  'NameScreen',
  'EmailScreen',
  'PhoneScreen',
  'ProfessionalBackgroundScreen',
  'AffiliationAssociationScreen',
  'AffiliationRoleScreen',
  'SpecialtiesScreen',
  'CommunityScreen',
  'ProfilePhotoScreen',
];

/** What the main stack holds behind the tabs, on every layout. */
export const mainRoutes: StackRoute[] = [
  { name: 'ComponentGalleryScreen', options: { title: t('component_gallery') } },
  { name: 'SignUpScreen', options: { title: t('signup_title'), ...noMenu } },
  { name: 'SignInScreen', options: { title: t('login_title'), ...noMenu } },
  { name: 'VerificationCodeScreenSignUp', options: { title: t('signup_title'), ...noMenu } },
  { name: 'VerificationCodeScreenSignIn', options: { title: t('login_title'), ...noMenu } },
  ...steps.map((name) => ({ name, options: onboardingScreenOptions })),
  { name: 'AccountCreationConfirmScreen', options: { headerShown: false } },
  { name: 'PackScreen', getId: subjectOf },
  { name: 'CmeScreen', options: { title: t('cme_title') } },
];

const caseIdentity = (params: Params) => [subjectOf(params), params?.forceRenavigationUuidKey].join();

/** Where there are two panes these stand in the right one, else in the main stack. */
export const layoutRoutes: StackRoute[] = [
  { name: 'EditProfileScreen', options: { title: t('edit_profile_nav_header_title') } },
  { name: 'ExitAppScreen' },
  { name: 'WebviewScreen' },
  { name: 'CaseScreen', getId: caseIdentity, options: noMenu },
  { name: 'CaseScreenReplace', getId: caseIdentity, options: { ...noMenu, animation: 'fade' } },
  { name: 'TeachingPointsScreen' },
  { name: 'ViewAnswersScreen' },
  { name: 'ItemMembersScreen' },
  { name: 'ItemOrderScreen' },
  { name: 'NewItemScreen' },
];

export const detailRoutes: StackRoute[] = [
  {
    name: 'ProfileScreen',
    getId: (params) => String(params?.userId),
    options: ({ route }) => ({ title: profileName(route.params) }),
  },
];
