/*
 * Shows an offer in three guises: as a card, as a reward tracker and as the notch of a draggable
 * card. The offers are fixed objects made at load, one still to be accepted and one already being
 * fulfilled, and the stories hand them straight to the components.
 */
import { StyleSheet, View } from 'react-native';
import { CardViewOfferNotch } from '@/features/answering/offer/CardViewOfferNotch';
import { OfferCard } from '@/features/answering/offer/OfferCard';
import { OfferRewardTracker } from '@/features/answering/offer/OfferRewardTracker';
import type { Offer } from '@/models/offer';
import { CardView } from '@/ui/card/CardView';
import { CenterView } from '../kit/CenterView';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';
import { contextIsrl } from '../mocks/identifiers';

const offered: Offer = { id: 0, amount: 100, timeToAccept: 20, timeToFulfill: 60 };
/**
 * Differs from the offer above in having no time left to accept and in carrying timeToFulfillLeft,
 * which the other leaves out.
 */
const accepted: Offer = { id: 0, amount: 25, timeToAccept: 0, timeToFulfill: 180, timeToFulfillLeft: 60_000 };
/**
 * Kept outside the story so that a redraw passes the same object rather than a new one.
 */
const drain = { from: 100, duration: 10_000 };

export const offerCard: StoryGroup = {
  kind: 'OfferCard',
  decorators: [storeAndCentring(), inOwnStack('OfferCard Story')],
  stories: {
    'Bare OfferCard': () => <OfferCard activeOffer={offered} contextIsrl={contextIsrl} style={styles.wide} />,
  },
};

export const offerRewardTracker: StoryGroup = {
  kind: 'OfferRewardTracker',
  decorators: [CenterView],
  stories: {
    'OfferRewardTracker (animated)': () => (
      <OfferRewardTracker contextIsrl={contextIsrl} size={90} drain={drain} />
    ),
  },
};

/**
 * CardView takes its notch as a function, so the offer is bound here and the story only has to
 * return this element.
 */
const OfferNotch = () => <CardViewOfferNotch activeOffer={accepted} contextIsrl={contextIsrl} />;

export const offerNotch: StoryGroup = {
  kind: 'CardViewOfferNotch',
  decorators: [storeAndCentring(), inOwnStack('CardView Offer Story')],
  stories: {
    'with InnerView': () => (
      <CardView isDraggable isGalleryPreview notch={() => <OfferNotch />}>
        <View style={styles.inner} />
      </CardView>
    ),
  },
};

const styles = StyleSheet.create({
  wide: { width: '100%' },
  inner: { height: 300, width: '100%', backgroundColor: 'green' },
});
