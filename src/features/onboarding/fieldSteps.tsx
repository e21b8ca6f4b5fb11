/*
 * Builds the onboarding screens that differ only in field, texts and focus. One factory takes a
 * route name and a step description and returns a component; the exported screens are its results,
 * made once when the module loads. The same route name goes to the content and to the prompt.
 */
import { type StringKey, t } from '@/base/strings';
import type { ApiField } from '@/features/profileEditor/fields';
import { API_FIELDS } from '@/models/user';
import { NAVIGATOR_ROUTE_NAMES, type RouteName } from '@/navigation/routes';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { OnboardingMainContent } from './OnboardingMainContent';
import { OnboardingPrompt } from './OnboardingPrompt';

/**
 * Holds string keys, not texts: t runs inside the returned component, so the lookup happens at
 * render and not at module load.
 */
interface Step {
  apiField: ApiField;
  title: StringKey;
  paragraphs?: StringKey[];
  /** The keyboard comes up together with the card. */
  autoFocus?: boolean;
}

/** A screen that asks for one field of the profile. */
const fieldStep =
  (routeName: RouteName, { apiField, title, paragraphs = [], autoFocus = false }: Step) =>
  () => (
    <BackgroundScreen>
      <OnboardingMainContent routeName={routeName} title={t(title)} bodyTextList={paragraphs.map(t)} />
      <OnboardingPrompt routeName={routeName} apiField={apiField} inputProps={{ autoFocus }} />
    </BackgroundScreen>
  );

const routes = NAVIGATOR_ROUTE_NAMES;

/**
 * Call the factory at module level only: a call during rendering would give a new component type
 * each time, and React would remount the screen.
 */
export const NameScreen = fieldStep(routes.NAME_SCREEN, {
  apiField: API_FIELDS.FULL_NAME,
  title: 'name_header',
  autoFocus: true,
});

export const EmailScreen = fieldStep(routes.EMAIL_SCREEN, {
  apiField: API_FIELDS.EMAIL,
  title: 'email_header',
  paragraphs: ['email_first_para', 'email_second_para'],
  autoFocus: true,
});

export const CommunityScreen = fieldStep(routes.COMMUNITY_SCREEN, {
  apiField: API_FIELDS.COMMUNITY,
  title: 'community_screen_header',
  paragraphs: ['community_screen_body'],
});

export const AffiliationAssociationScreen = fieldStep(routes.AFFILIATION_ASSOCIATION_SCREEN, {
  apiField: API_FIELDS.ASSOCIATION,
  title: 'institutional_affiliation_header',
});

export const AffiliationRoleScreen = fieldStep(routes.AFFILIATION_ROLE_SCREEN, {
  apiField: API_FIELDS.ROLE,
  title: 'institutional_role_header',
});
