/*
 * Welcomes a new user with a short explanation of Impact, the amount on the account and the price
 * of buying more. The figures come from selectors: the net balance, the smallest credit card
 * purchase and the exchange rate between dollars and Impact. The button at the bottom tells the
 * listener in the route parameters, if there is one, and then closes the dialog.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { getImpactNet } from '@/domain/economy/selectors';
import { orderSelectors } from '@/domain/orders/selectors';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { DialogText } from '@/ui/dialog/DialogText';
import { PrimaryCTA } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Icon, IconType } from '@/ui/icons/Icon';
import { AnimatedImpactValue } from '@/ui/impact/AnimatedImpactValue';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { dialogStyles } from './dialogStyles';

interface Listener {
  onDone?(): void;
}

/**
 * Adds this route to the shared parameter types by declaration merging. Null allows opening it
 * without a listener.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    NewUserWelcomeModal: Listener | null;
  }
}

/**
 * Used both as the visible heading and as the dialog's accessible name, so the two cannot drift
 * apart.
 */
const TITLE = 'Getting started';

/** Greets a new user, and tells what Impact is. */
export const NewUserWelcomeModal = ({ navigation, route }: DialogRoute<Listener>) => {
  const { black, primaryGradient, yellowLightest } = useTheme().colors;
  // The gift shown is the present net balance; no separate amount is kept for it here. The
  // animated value counts to this number.
  const received = useSelector(getImpactNet);
  const dollars = useSelector(orderSelectors.minCreditCardPurchase);
  // Dollars for one Impact, so the text divides by it. With a smallest purchase of 10 dollars and
  // a rate of 0.5, it says that $10 buys 10 / 0.5 = 20. A rate that is 0 or not there yet is
  // replaced by 1, which avoids showing Infinity or NaN for a known purchase amount.
  const dollarsPerImpact = useSelector(orderSelectors.impactUsdExchange);
  const close = useClosing(navigation);
  const start = () => {
    // Called before close and not handed to it as a callback, so the listener has run by the time
    // closing starts.
    route?.params?.onDone?.();
    close();
  };

  // A press beside the card does not close it, so the user cannot skip past the listener that way.
  // The amount and the word after it sit in one inline row, joined by a non-breaking space.
  return (
    <CvnModal aria-label={TITLE} closeOnBackgroundPress={false} popupStyle={styles.card}>
      <DialogText>
        <View style={styles.title}>
          <Icon type={IconType.CVN_SYMBOL_DEMIBOLD} iconSize={24} />
          <Text type={TextClass.h5} isBold role="heading" style={styles.text}>
            {TITLE}
          </Text>
        </View>
        <Text type={TextClass.p3} style={dialogStyles.paragraph}>
          <Text type={TextClass.p3} isBold>
            Impact
          </Text>
          {' is an internal points system to request collective AI and expert responses.'}
        </Text>
        <View style={[styles.gift, { backgroundColor: yellowLightest }]}>
          <Icon type={IconType.GIFT_WITH_IMPACT_GRADIENT} iconSize={32} strokeWidth={1.5} />
          <Text type={TextClass.p3} style={[styles.text, { color: black }]}>
            {"You've received "}
            <View style={styles.amount}>
              <AnimatedImpactValue isBold endVal={received} textColor={black} symbolColor={black} />
              <Text type={TextClass.p3} isBold style={{ color: black }}>
                {'\u00A0Impact'}
              </Text>
            </View>
            {' from the system to start!'}
          </Text>
        </View>
        <Text type={TextClass.p3}>
          {`You can earn Impact by helping others in Corvana, or buy more as needed (currently $${dollars} buys `}
          <ImpactValue isBold val={dollars / (dollarsPerImpact || 1)} />
          {').'}
        </Text>
      </DialogText>
      <PrimaryCTA
        title="Let's go!"
        gradient={primaryGradient}
        containerStyle={dialogStyles.wideButton}
        outerStyle={dialogStyles.buttons}
        onPress={start}
      />
    </CvnModal>
  );
};

const styles = StyleSheet.create({
  card: { maxWidth: 400 },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  text: { flex: 1 },
  // One row, so that the amount and its unit stay together.
  amount: { flexDirection: 'row', alignItems: 'baseline' },
  gift: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[3],
    marginVertical: spacingScale.standard,
    padding: spacingScale[3],
    borderRadius: BORDER_RADIUS_MEDIUM,
  },
});
