import { captureException } from '@/base/reports';
import type { FeatureFlags } from '@/domain/myUser/featureFlags';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { NAVIGATOR_ROUTE_NAMES, type RouteName } from '@/navigation/routes';
import type { AppState } from '@/runtime/store/state';

interface OnboardingStep {
  route: RouteName;
  /** What the step asks for; the last one asks for nothing. */
  selector?: (state: AppState) => unknown;
  /** Nobody gets past the first steps without it. */
  required?: boolean;
  /** Changed only by a code that is sent to it, so there is no way back to it. */
  isIdentifier?: boolean;
}

const routes = NAVIGATOR_ROUTE_NAMES;
const my = myUserSelectors;

type Flags = Pick<FeatureFlags, 'APP_CONSUMER'>;

/** The first steps in their order. Only professionals are asked where they work. */
export const ONBOARDING_PROP_ROUTE_LIST = ({ APP_CONSUMER }: Flags): OnboardingStep[] => [
  { route: routes.PHONE_SCREEN, selector: my.verifiedPhoneNumber, required: true, isIdentifier: true },
  { route: routes.NAME_SCREEN, selector: my.fullName, required: true },
  { route: routes.EMAIL_SCREEN, selector: my.email, required: true, isIdentifier: true },
  { route: routes.COMMUNITY_SCREEN, selector: my.community, required: true },
  { route: routes.SPECIALTIES_SCREEN, selector: my.specialties },
  ...(APP_CONSUMER
    ? []
    : [
        { route: routes.AFFILIATION_ASSOCIATION_SCREEN, selector: my.currentAssociation, required: true },
        { route: routes.AFFILIATION_ROLE_SCREEN, selector: my.currentRole, required: true },
      ]),
  { route: routes.PROFILE_PHOTO_SCREEN, selector: my.photoUrl },
  { route: routes.ACCOUNT_CREATION_CONFIRM_SCREEN },
];

/** Nothing, or a list or record that holds nothing. */
const isEmptyValue = (value: unknown): boolean =>
  !value || (typeof value === 'object' && Object.keys(value).length === 0);

/** A value that can't be read has to be asked for again. */
export const readStepValue = (state: AppState, { route, selector }: OnboardingStep): unknown => {
  try {
    return selector?.(state);
  } catch (error) {
    captureException(error, { route });
    return undefined;
  }
};

interface OnboardingProgress {
  curStep: number;
  maxStep: number;
  percent: number;
}

/** How far a step is on the way. The phone number is asked for before the counting begins. */
export const getOnboardingRouteProgress = (route: string, flags: Flags): OnboardingProgress => {
  const counted = ONBOARDING_PROP_ROUTE_LIST(flags).filter((step) => step.route !== routes.PHONE_SCREEN);
  const curStep = counted.findIndex((step) => step.route === route) + 1;
  const maxStep = Math.max(counted.filter(({ selector }) => selector).length, 1);
  return { curStep, maxStep, percent: curStep / maxStep };
};

/** The step before, for the way back; nothing at the beginning and for other routes. */
export const getPrevOnboardingRoute = (route: string, flags: Flags): RouteName | undefined => {
  const steps = ONBOARDING_PROP_ROUTE_LIST(flags);
  const position = steps.findIndex((step) => step.route === route);
  return steps.slice(0, Math.max(position, 0)).findLast(({ isIdentifier }) => !isIdentifier)?.route;
};

/** Newcomers see every step; others only those that still lack something. */
export const getNextOnboardingRoute = (
  state: AppState,
  currentRoute: string,
  flags: Flags,
  isNewRegistration: boolean,
): RouteName | undefined => {
  const steps = ONBOARDING_PROP_ROUTE_LIST(flags);
  const later = steps.slice(steps.findIndex((step) => step.route === currentRoute) + 1);
  if (isNewRegistration) return later[0]?.route;
  return later.find((step) => !step.selector || isEmptyValue(readStepValue(state, step)))?.route;
};
