/*
 * Decides when the privacy hint may be seen and supplies its content. The hook returns a ref for
 * the caller's tooltip and a dismiss function; an effect shows the tooltip after a delay and hides
 * it as soon as a condition fails. Dismissing is recorded in the store, so the hint's end comes
 * from there and not from local state.
 */
import { DrawerStatusContext } from '@react-navigation/drawer';
import { useIsFocused } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { TutorialKey, tutorialActions } from '@/domain/tutorial/actions';
import { tutorialSelectors } from '@/domain/tutorial/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { DrawerStatus } from '@/navigation/service';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { Icon, IconType } from '@/ui/icons/Icon';
import { useIsWindowOpen } from '@/ui/overlay/openWindows';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';

/**
 * The inner Text is nested so that the bold part and the rest wrap as one paragraph.
 */
export const PrivacyHint = ({ onClose }: { onClose(): void }) => (
  <View style={styles.row}>
    <Text type={TextClass.p4} style={styles.text}>
      <Text type={TextClass.p4} isBold style={styles.text}>
        {t('private_to_you')}
      </Text>
      {` ${t('unless_you_share')}`}
    </Text>
    <CvnPressableOpacity aria-label={t('close')} hitSlop={EXTRA_LARGE_HIT_SLOP} onPress={onClose}>
      <Icon type={IconType.CLOSE} iconSize={14} />
    </CvnPressableOpacity>
  </View>
);

/**
 * Tells professionals once that their questions are their own. It points at the action bar, and so is only there
 * while that bar is seen in full.
 */
export const usePrivacyHint = (isBarInFull: boolean, tabName: string) => {
  // The caller has to attach this to the tooltip; until then show and hide do nothing.
  const tooltip = useRef<CvnTooltipHandle>(null);
  const dispatch = useDispatch();
  const { APP_CONSUMER } = useFeatureFlags();
  const wasDismissed = useSelector(tutorialSelectors.hasShownPrivateAskTutorialTooltip);
  const isScreenInView = useIsFocused();
  // Reading the context directly gives undefined outside a drawer, which counts as not open, where
  // the library's own hook would throw.
  const isMenuOpen = useContext(DrawerStatusContext) === DrawerStatus.OPEN;
  const isWindowOpen = useIsWindowOpen();
  const isFree = isScreenInView && !isMenuOpen && !isWindowOpen;
  // In Training a card with a button of its own stands above the bar.
  const isDue =
    !APP_CONSUMER && !wasDismissed && isFree && isBarInFull && tabName !== NAVIGATOR_ROUTE_NAMES.TRAINING_TAB;
  // The bubble does not move by itself.
  const windowWidth = useWindowWidth();

  // biome-ignore lint/correctness/useExhaustiveDependencies: placed anew in a window of another width
  useEffect(() => {
    // While the hint isn't due nothing is started, and the cleanup of the last run has already
    // hidden it.
    if (!isDue) return;
    // The wait lets a transition of the default length end first, so that the bubble is placed
    // against a bar at rest.
    const timer = setTimeout(() => tooltip.current?.show(), DEFAULT_TRANSITION_ANIMATION_DURATION);
    // Runs when isDue or the width changes and on unmount. A hint that is still waiting is
    // cancelled, a visible one is hidden, and after a change of width the next run shows it again.
    return () => {
      clearTimeout(timer);
      tooltip.current?.hide();
    };
  }, [isDue, windowWidth]);

  // Doesn't hide the tooltip itself: once wasDismissed is true, isDue turns false and the cleanup
  // above hides it.
  const dismiss = () =>
    dispatch(tutorialActions.setTutorialViewed(TutorialKey.HAS_SHOWN_PRIVATE_ASK_TUTORIAL_TOOLTIP, true));
  return { tooltip, dismiss };
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale.small },
  text: { fontStyle: 'italic', flexShrink: 1 },
});
