import type { StringKey } from '@/base/strings';
import type { RouteName } from '@/navigation/routes';
import { IconType as Icons, type IconType } from '@/ui/icons/Icon';
import { TestId } from '@/ui/testId';

export interface TabSpec {
  testID: TestId;
  label: StringKey;
  icon: IconType;
  iconInView: IconType;
  /** The filled drawing of some icons is smaller in its frame than the open one. */
  sizeInView?: number;
  forProfessionalsOnly?: boolean;
}

/** The tabs that have a button and an address, in their order. All others are reached from elsewhere. */
export const tabSpecs: Partial<Record<string, TabSpec>> = {
  InboxTab: {
    testID: TestId.NAV_INBOX,
    label: 'side_menu_inbox',
    icon: Icons.HOME,
    iconInView: Icons.HOME_FILLED,
  },
  HomeTab: {
    testID: TestId.NAV_HOME,
    label: 'side_menu_home',
    icon: Icons.GLOBE,
    iconInView: Icons.GLOBE_FILLED,
    sizeInView: 26,
  },
  TrainingTab: {
    testID: TestId.NAV_TRAINING,
    label: 'side_menu_training',
    icon: Icons.TRAINING,
    iconInView: Icons.TRAINING_FILLED,
    forProfessionalsOnly: true,
  },
  ImpactTab: {
    testID: TestId.NAV_IMPACT,
    label: 'tab_impact_title',
    icon: Icons.IMPACT_WITH_CIRCLE,
    iconInView: Icons.IMPACT_WITH_CIRCLE_FILLED,
    forProfessionalsOnly: true,
  },
  ProfileTab: {
    testID: TestId.NAV_PROFILE,
    label: 'side_menu_profile',
    icon: Icons.PROFILE,
    iconInView: Icons.PROFILE_FILLED,
  },
};

export const TABS_WITH_BUTTON = Object.keys(tabSpecs) as RouteName[];
