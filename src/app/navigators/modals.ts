import { IS_PLATFORM_ANDROID } from '@/base/settings';
import { t } from '@/base/strings';
import type { RouteName } from '@/navigation/routes';
import { subjectOf } from '@/navigation/subject';
import { getModalTransitionPreset, type ScreenOptions, type ScreenRoute } from './options';

type Params = Record<string, unknown> | undefined;

export interface ModalRoute {
  name: RouteName;
  /** Whether the app's header stands above the screen; its options are those of a modal then. */
  isModal?: boolean;
  options: ScreenOptions | ((route: ScreenRoute) => ScreenOptions);
  /** Opening a route that is open already under the same identity goes back to it. */
  getId?: (params: Params) => string;
}

/** The screens below stay visible around it. Its content dims them, and closes itself. */
const dialogOptions: ScreenOptions = {
  presentation: 'transparentModal',
  animation: 'fade',
  headerShown: false,
};

const dialog = (name: RouteName): ModalRoute => ({ name, options: dialogOptions });

const modal = (name: RouteName, options: ModalRoute['options'] = {}): ModalRoute => ({
  name,
  isModal: true,
  options,
});

const withoutHeader: ScreenOptions = { headerShown: false };

/** Everything that may lie over the whole app, in the order of the root stack. */
export const modals: ModalRoute[] = [
  dialog('RequestPilotModal'),
  dialog('JoinPilotModal'),
  dialog('ThankYouModal'),
  dialog('CaseRecommendationsModal'),
  dialog('ViewMediaModal'),
  dialog('DebugModal'),
  dialog('MergeCollectiveModal'),
  dialog('EnvironmentModal'),
  dialog('DeviceModal'),
  dialog('RateAppModal'),
  dialog('CaseSolveSettingsModal'),
  dialog('SolveCaseInformationModal'),
  dialog('ImpactBalanceModal'),
  dialog('LogoutModal'),
  modal('NoteScreenModal'),
  dialog('TosModal'),
  dialog('DeactivateModal'),
  dialog('DarkModePreferencesModal'),
  dialog('NotificationPreferencesModal'),
  dialog('GoalsModal'),
  dialog('AgentPanelModal'),
  dialog('TagInputModal'),
  dialog('AnonymityModal'),
  dialog('WaitlistModal'),
  dialog('NewUserWelcomeModal'),
  dialog('VlmNotificationModal'),
  dialog('PermissionsModal'),
  dialog('ChatItemReactionsModal'),
  modal('CmeScreenModal', { title: t('cme_title') }),
  modal('RedeemImpactScreenModal', { title: t('redeem_impact_title') }),
  modal('WebviewScreenModal'),
  modal('EditProfileScreenModal', { title: t('edit_profile_nav_header_title') }),
  {
    ...modal('ProfileScreenModal', ({ params }) => ({ title: profileName(params) })),
    getId: (params) => String(params?.userId),
  },
  { ...modal('CaseScreenModal'), getId: subjectOf },
  // What a case leads to. It may lie over a message that is being written.
  modal('TeachingPointsScreen'),
  modal('ViewAnswersScreen'),
  modal('ExitAppScreen'),
  modal('WebviewScreen'),
  modal('EditProfileScreen', { title: t('edit_profile_nav_header_title') }),
  modal('NewItemScreenModal', { headerShown: IS_PLATFORM_ANDROID }),
  {
    name: 'NewItemScreenTransparentModal',
    options: { ...dialogOptions, ...getModalTransitionPreset() },
  },
  { name: 'NewItemScreen', options: { headerShown: false, animation: 'fade' } },
  modal('ItemMembersScreenModal', withoutHeader),
  dialog('ItemMembersModalPopup'),
  modal('ItemOrderScreenModal', withoutHeader),
  dialog('ItemOrderModalPopup'),
  dialog('PostSolveZenloInfoModal'),
];

/** Callers name the person by either parameter. */
export function profileName(params: unknown) {
  const { userName, agentName } = (params ?? {}) as Record<string, string | undefined>;
  return userName ?? agentName;
}
