/*
 * Puts the gift prompt and the credit card prompt on preview cards, each inside a stack of its
 * own. The gift story runs on the default store, while the card story seeds the user's slice with
 * an empty customer.
 */
import { StyleSheet } from 'react-native';
import { INITIAL_STATE as INITIAL_MY_USER_STATE } from '@/domain/myUser/slice';
import { CreditCardPaymentPrompt } from '@/features/payments/CreditCardPaymentPrompt';
import { GiftPrompt } from '@/features/payments/GiftPrompt';
import { Customer } from '@/models/customer';
import { CardView } from '@/ui/card/CardView';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

export const giftPrompt: StoryGroup = {
  kind: 'Prompt - Gift',
  decorators: [storeAndCentring(), inOwnStack('GiftPrompt Story')],
  stories: {
    // The style removes the card's side and bottom padding so that the prompt can reach those
    // edges; the top padding is left alone.
    GiftPrompt: () => (
      <CardView isGalleryPreview contentContainerStyle={styles.edgeToEdge}>
        <GiftPrompt />
      </CardView>
    ),
  },
};

/** The card's fields wait until it is known that no card is saved, and nothing answers in a story. */
const withoutSavedCard = { MY_USER: { ...INITIAL_MY_USER_STATE, CUSTOMER: Customer.fromJS({}) } };

/**
 * The seeded slice starts from its initial state and replaces CUSTOMER alone, so the other user
 * fields keep their starting values.
 */
export const cardPaymentPrompt: StoryGroup = {
  kind: 'Prompt - CreditCardPaymentPrompt',
  decorators: [storeAndCentring(withoutSavedCard), inOwnStack('CreditCardPaymentPrompt Story')],
  stories: {
    'Mock CreditCardPaymentPrompt': () => (
      <CardView isGalleryPreview>
        <CreditCardPaymentPrompt
          title="Mock Credit Card Payment"
          subtitle="Mock Credit Card Payment Subtitle"
        />
      </CardView>
    ),
  },
};

const styles = StyleSheet.create({ edgeToEdge: { paddingHorizontal: 0, paddingBottom: 0 } });
