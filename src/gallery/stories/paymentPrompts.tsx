import { StyleSheet } from 'react-native';
import { CreditCardPaymentPrompt } from '@/features/payments/CreditCardPaymentPrompt';
import { GiftPrompt } from '@/features/payments/GiftPrompt';
import { CardView } from '@/ui/card/CardView';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

export const giftPrompt: StoryGroup = {
  kind: 'Prompt - Gift',
  decorators: [storeAndCentring(), inOwnStack('GiftPrompt Story')],
  stories: {
    GiftPrompt: () => (
      <CardView isGalleryPreview contentContainerStyle={styles.edgeToEdge}>
        <GiftPrompt />
      </CardView>
    ),
  },
};

export const cardPaymentPrompt: StoryGroup = {
  kind: 'Prompt - CreditCardPaymentPrompt',
  decorators: [storeAndCentring(), inOwnStack('CreditCardPaymentPrompt Story')],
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
