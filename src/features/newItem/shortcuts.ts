/*
 * Builds the list of shortcuts to the app's main places, in a fixed order and for the given
 * feature flags. Texts are looked up while the list is built, so a change of flags or language
 * shows only in a new list.
 */
import { type StringKey, t } from '@/base/strings';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import type { RouteName } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { IconType } from '@/ui/icons/Icon';

interface Shortcut {
  icon: IconType;
  text: string;
  onPress(): void;
}

const tab = (icon: IconType, text: StringKey, name: RouteName): Shortcut => ({
  icon,
  text: t(text),
  onPress: () => void MainNavigationService.navigate(name),
});

export const SHORTCUTS_DATA = ({ featureFlags }: { featureFlags: FeatureFlags }): Shortcut[] => {
  // There is no flag for clinicians: whoever lacks the consumer flag counts as one.
  const isClinician = !featureFlags.APP_CONSUMER;
  const settings: Shortcut = {
    icon: IconType.SETTINGS,
    text: t('settings_title'),
    onPress: () => void MainNavigationService.openDrawer(),
  };
  // An entry whose condition fails is `false`, which `flatMap` turns into an empty array and so
  // drops. A consumer gets four entries; a clinician with the CME flag gets all seven.
  return [
    tab(IconType.HOME, 'inbox_title', 'InboxTab'),
    tab(IconType.GLOBE, 'home_title', 'HomeTab'),
    isClinician && tab(IconType.TRAINING, 'training_title', 'TrainingTab'),
    isClinician && tab(IconType.IMPACT_WITH_CIRCLE, 'impact_title', 'ImpactTab'),
    tab(IconType.PROFILE, 'profile_title', 'ProfileTab'),
    isClinician && featureFlags.CME && tab(IconType.CERTIFICATE, 'cme_title', 'CmeTab'),
    settings,
  ].flatMap((shortcut) => shortcut || []);
};
