/*
 * Shows a loading indicator for two seconds and then finishes the onboarding. On arrival it also
 * sets the progress back to zero, so the bar of the steps does not stay on.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { finishOnboarding } from '@/domain/onboarding/actions';
import { setFixedProgress } from '@/runtime/progress/actions';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { LoadingIndicatorOvals } from '@/ui/progress/LoadingIndicatorOvals';

/** In ms. */
const SHOWN_FOR = 2000;

/** A breath between the last question and the app. */
export const AccountCreationConfirmScreen = () => {
  const dispatch = useDispatch();
  useEffect(() => {
    dispatch(setFixedProgress(0));
    const timer = setTimeout(() => dispatch(finishOnboarding()), SHOWN_FOR);
    // If the screen goes before the two seconds are over, the timer goes with it and
    // finishOnboarding is not dispatched from here.
    return () => clearTimeout(timer);
  }, [dispatch]);
  return (
    <BackgroundScreen>
      <View style={styles.centre}>
        <LoadingIndicatorOvals text={t('onboarding_create_confirm')} />
      </View>
    </BackgroundScreen>
  );
};

const styles = StyleSheet.create({ centre: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
