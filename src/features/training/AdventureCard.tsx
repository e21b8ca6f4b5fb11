/*
 * Shows a short text with a dice and a button that asks for the next case to solve. A press
 * dispatches the request first and then logs the click together with the `source` that the parent
 * named.
 */
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { TRAINING_SOLVE_ITEM } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { solveActions } from '@/domain/solving/actions';
import { activeNavigationService } from '@/navigation/service';
import { Button } from '@/ui/button/Button';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/** Offers a case that the system chooses. */
export const AdventureCard = ({ source }: { source: string }) => {
  const dispatch = useDispatch();
  const go = () => {
    // Handed to the action and not called here, so the screen changes only if the action calls it.
    const onNone = () => activeNavigationService.navigate('ExitAppScreen');
    dispatch(solveActions.goToNextCase(null, false, null, onNone, null, false));
    // Logs the press itself, without waiting to learn whether a case was found.
    track(TRAINING_SOLVE_ITEM, ANALYTICS_ACTION_EVENTS.CLICKED, { source });
  };
  // `useTheme` is called inside the JSX below. That is a hook too, so no early return or condition
  // may come before it.
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Icon type={IconType.DICE} iconSize={36} />
        <View style={styles.texts}>
          <Text type={TextClass.p3} isBold>
            {t('training_solve_case_title')}
          </Text>
          <Text type={TextClass.p3}>{t('training_solve_case_desc')}</Text>
        </View>
      </View>
      <Button
        title={t('go')}
        gradient={useTheme().colors.secondaryGradient}
        onPress={go}
        containerStyle={styles.wide}
      />
    </View>
  );
};

/**
 * `texts` takes the width that the icon leaves, so long texts wrap beside it.
 */
const styles = StyleSheet.create({
  card: { gap: spacingScale[3] },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3] },
  texts: { flex: 1 },
  wide: { width: '100%' },
});
