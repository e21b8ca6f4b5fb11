/*
 * Asks for the user's community under a plain heading, without a step count. OnboardingPrompt
 * saves the answer and dispatches the move to the next step; the handler here runs after that and
 * navigates to the affiliation screen. The secondary press has no handler of its own, so it leaves
 * just the dispatched move.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { t } from '@/base/strings';
import { AboveCard } from '@/features/signIn/AboveCard';
import { API_FIELDS } from '@/models/user';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { OnboardingPrompt } from './OnboardingPrompt';

const { AFFILIATION_ASSOCIATION_SCREEN, PROFESSIONAL_BACKGROUND_SCREEN } = NAVIGATOR_ROUTE_NAMES;

export const ProfessionalBackgroundScreen = ({
  navigation,
}: {
  navigation: NavigationProp<ParamListBase>;
}) => (
  <BackgroundScreen>
    <AboveCard>
      <Text type={TextClass.h4} role="heading">
        {t('medical_background_header')}
      </Text>
    </AboveCard>
    <OnboardingPrompt
      routeName={PROFESSIONAL_BACKGROUND_SCREEN}
      apiField={API_FIELDS.COMMUNITY}
      onPrimaryPress={() => navigation.navigate(AFFILIATION_ASSOCIATION_SCREEN)}
    />
  </BackgroundScreen>
);
