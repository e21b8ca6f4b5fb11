/*
 * Wraps the Stripe field of the native SDK in the app's colours and passes on only whether the
 * entry is complete. The loader sets up the SDK before it hands out the component, so the field
 * cannot mount ahead of its key.
 */
import { CardField, createToken, initStripe } from '@stripe/stripe-react-native';
import { useImperativeHandle } from 'react';
import { STRIPE_API_KEY } from '@/base/settings';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { CARD_FIELD_HEIGHT, type CardFieldProps } from './kit';

const ProviderCardField = ({ ref, onCardChange }: CardFieldProps) => {
  const { inputBackground, placeholder, primaryText } = useTheme().colors;
  // The SDK's own function serves as the handle; it takes the card from the mounted field, so none
  // is passed.
  useImperativeHandle(ref, () => ({ createToken }));
  return (
    <CardField
      postalCodeEnabled={false}
      onCardChange={({ complete }) => onCardChange({ complete })}
      cardStyle={{
        backgroundColor: inputBackground,
        textColor: primaryText,
        placeholderColor: placeholder,
        borderRadius: BORDER_RADIUS_DEFAULT,
      }}
      style={{ height: CARD_FIELD_HEIGHT }}
    />
  );
};

/** The payment provider's own field, once its kit is set up. */
export const loadProviderCardField = async () => {
  await initStripe({ publishableKey: STRIPE_API_KEY });
  return ProviderCardField;
};
