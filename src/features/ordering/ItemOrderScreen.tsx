/*
 * Shows the order form as a full screen, with an introduction over it for users who haven't seen
 * that yet. Unlike the popup, the screen doesn't close itself after an order: it calls letGoOfText
 * with its route key and then the opener's callback. At first an invisible view covers everything,
 * so the second tap of a double press on the previous screen hits nothing.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { tutorialSelectors } from '@/domain/tutorial/selectors';
import { letGoOfText } from '@/navigation/typedText';
import { getDetailPanel } from '@/runtime/progress/actions';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { columnStyle } from '@/ui/card/column';
import { KeyboardAvoidingView } from '@/ui/dialog/KeyboardAvoidingView';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { useInsets } from '@/ui/hooks/useInsets';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { useIsPastDoublePress } from '@/ui/press/doublePress';
import { useThemeOptionIsDark } from '@/ui/theme/useTheme';
import { CreateScreenInformationModal } from './CreateScreenInformationModal';
import { ItemOrder } from './ItemOrder';
import { type OrderParams, propsOfRoute } from './orderRoute';

/** The order form as a screen of its own. Where it leads after the order is the opener's business. */
export const ItemOrderScreen = ({ navigation, route }: DialogRoute<OrderParams>) => {
  // The selector runs on every render, but only its first value seeds the state. Afterwards the
  // overlay's onDismiss flips it, so later changes in the store don't matter here.
  const [isIntroduced, setIsIntroduced] = useState(
    useSelector(tutorialSelectors.hasShownCreateInformationModal),
  );
  // In a dark theme the introduction is left out and so not marked as seen; a later opening in a
  // light theme can still show it.
  const isDark = useThemeOptionIsDark();
  // Used as bottom padding only while the keyboard is hidden: an inset of 34 gives 34, and 0 once
  // the keyboard is up.
  const { bottom } = useInsets();
  const { isKeyboardShowing } = useIsKeyboardShowing();
  const close = useClosing(navigation);
  const { key } = useRoute();
  const { onOrderSuccess, ...props } = propsOfRoute(route?.params);
  // "Post" stands where the editor's "Request" stood.
  const takesPresses = useIsPastDoublePress();

  return (
    <BackgroundScreen showBackgroundImage={false} panel={getDetailPanel()}>
      <KeyboardAvoidingView style={styles.fill}>
        <ItemOrder
          {...props}
          onCancel={() => close()}
          onOrderSuccess={(ordered) => {
            // Comes before the opener's callback, which may navigate away.
            letGoOfText(key);
            onOrderSuccess?.(ordered);
          }}
          analyticsLocation="ItemOrderScreen"
          style={[styles.fill, styles.form, columnStyle, { paddingBottom: isKeyboardShowing ? 0 : bottom }]}
        />
      </KeyboardAvoidingView>
      {!takesPresses && <View style={StyleSheet.absoluteFill} />}
      {isIntroduced || isDark ? null : (
        <CreateScreenInformationModal onDismiss={() => setIsIntroduced(true)} />
      )}
    </BackgroundScreen>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 }, form: { paddingTop: spacingScale.standard } });
