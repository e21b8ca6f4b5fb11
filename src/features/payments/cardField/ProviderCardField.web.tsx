/*
 * Puts Stripe's card element for the web behind the same props and handle as the native field. The
 * loader fetches the kit, then returns a component that provides it through Elements, which
 * useElements in the inner field depends on.
 */
import { CardElement, Elements, useElements } from '@stripe/react-stripe-js';
import type { Stripe } from '@stripe/stripe-js';
import { loadStripe } from '@stripe/stripe-js/pure';
import { useImperativeHandle } from 'react';
import { StyleSheet, View } from 'react-native';
import { STRIPE_API_KEY } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { CARD_FIELD_HEIGHT, type CardFieldProps } from './kit';

const Field = ({ ref, onCardChange, kit }: CardFieldProps & { kit: Stripe }) => {
  const { inputBackground, placeholder, primaryText } = useTheme().colors;
  const elements = useElements();
  // Without a dependency list the handle is renewed on each render, so it sees the elements of the
  // latest one.
  useImperativeHandle(ref, () => ({
    createToken: async ({ name, currency }) => {
      // While no card element is mounted, the answer is an empty object with neither token nor
      // error, which callers must expect.
      const card = elements?.getElement(CardElement);
      return card ? await kit.createToken(card, { name, currency }) : {};
    },
  }));
  return (
    <View style={[styles.box, { backgroundColor: inputBackground }]}>
      <CardElement
        onChange={({ complete }) => onCardChange({ complete })}
        options={{
          hidePostalCode: true,
          style: { base: { color: primaryText, fontSize: '16px', '::placeholder': { color: placeholder } } },
        }}
      />
    </View>
  );
};

/** The payment provider's own field: a frame of its page, into which ours cannot look. Rejects without a network. */
export const loadProviderCardField = async () => {
  // The pure entry point adds Stripe's script on this call and not on import. It gives null where
  // there is no browser window, which becomes an error below.
  const kit = await loadStripe(STRIPE_API_KEY);
  if (!kit) throw new Error('The payment kit did not load');
  return (props: CardFieldProps) => (
    <Elements stripe={kit}>
      <Field {...props} kit={kit} />
    </Elements>
  );
};

const styles = StyleSheet.create({
  box: {
    height: CARD_FIELD_HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: spacingScale[3],
    borderRadius: BORDER_RADIUS_DEFAULT,
  },
});
