/*
 * Draws the upper part of an onboarding step and keeps the app's progress in line with it. The
 * route name and the feature flags decide the step's number, the count of steps and the
 * percentage. The percentage is dispatched when the screen gets the focus, and zero when it is
 * about to be removed.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { type ReactNode, useCallback, useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { getOnboardingRouteProgress } from '@/domain/onboarding/steps';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { AboveCard } from '@/features/signIn/AboveCard';
import type { RouteName } from '@/navigation/routes';
import { setFixedProgress } from '@/runtime/progress/actions';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  routeName: RouteName;
  title: string;
  /**
   * Each text is its own React key, so the texts of one step must differ.
   */
  bodyTextList?: string[];
  children?: ReactNode;
}

/** What a step asks, why, and how far along it is. */
export const OnboardingMainContent = ({ routeName, title, bodyTextList = [], children }: Props) => {
  const dispatch = useDispatch();
  const navigation = useNavigation();
  const { placeholder } = useTheme().colors;
  const { percent, curStep, maxStep } = getOnboardingRouteProgress(routeName, useFeatureFlags());

  useFocusEffect(
    useCallback(() => {
      // Focus and not mounting is what counts: a step that stayed mounted below another sets its
      // own progress again when the user comes back. useCallback keeps this from running on each
      // render.
      dispatch(setFixedProgress(percent));
    }, [dispatch, percent]),
  );
  // Told before the screen goes, so that the one below it can show its own progress.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        dispatch(setFixedProgress(0));
      }),
    [navigation, dispatch],
  );

  return (
    <AboveCard>
      <Text type={TextClass.p5} isBold style={{ color: placeholder, letterSpacing: 1 }}>
        {`${t('step')} ${curStep} / ${maxStep}`.toUpperCase()}
      </Text>
      <Text type={TextClass.h5} boldness={TEXT_BOLDNESS.MEDIUM} role="heading">
        {title}
      </Text>
      {bodyTextList.map((text) => (
        <Text key={text} type={TextClass.p3}>
          {text}
        </Text>
      ))}
      {children}
    </AboveCard>
  );
};
