/*
 * Onboarding step that pairs a heading and body text with a prompt for the specialties field. Two
 * independent flags shape it: one picks the consumer wording, the other decides whether the
 * question may be skipped. Where it may not, a check goes to the prompt as its pre-press hook and
 * shows an error for an empty choice.
 */
import { t } from '@/base/strings';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import type { FieldValue } from '@/features/profileEditor/fields';
import { API_FIELDS } from '@/models/user';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { TertiaryCTA } from '@/ui/dialog/PrimarySecondaryCTARow';
import { showError } from '@/ui/overlay/failures';
import { OnboardingMainContent } from './OnboardingMainContent';
import { OnboardingPrompt } from './OnboardingPrompt';

const ROUTE = NAVIGATOR_ROUTE_NAMES.SPECIALTIES_SCREEN;

/**
 * A value that isn't an array, undefined included, counts as nothing chosen, just like [].
 */
const isChosen = (value: FieldValue) => Array.isArray(value) && value.length > 0;

/**
 * One or more entries give true without side effects; otherwise the error shows and the answer is
 * false.
 */
const requireOne = (value: FieldValue) => {
  if (isChosen(value)) return true;
  showError(t('specialty_screen_none_selected'));
  return false;
};

/** Asks what somebody knows about; most may leave it open. */
export const SpecialtiesScreen = () => {
  const { APP_CONSUMER, PROFILE_EDIT_COMMUNITY: isOptional } = useFeatureFlags();
  return (
    <BackgroundScreen>
      <OnboardingMainContent
        routeName={ROUTE}
        title={t(APP_CONSUMER ? 'specialty_screen_header_consumer' : 'specialty_screen_header')}
        bodyTextList={[t(APP_CONSUMER ? 'specialty_screen_body_consumer' : 'specialty_screen_body')]}
      />
      <OnboardingPrompt
        routeName={ROUTE}
        apiField={API_FIELDS.SPECIALTIES}
        CTAProps={isOptional ? { SecondaryButton: TertiaryCTA, secondaryProps: { title: t('skip') } } : {}}
        onPrimaryPrePressHook={isOptional ? undefined : requireOne}
      />
    </BackgroundScreen>
  );
};
