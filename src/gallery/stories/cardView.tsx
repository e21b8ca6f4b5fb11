/*
 * Draws a CardView in gallery preview mode around a plain block, inside a stack of its own.
 */
import { StyleSheet, View } from 'react-native';
import { CardView } from '@/ui/card/CardView';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';

export const cardView: StoryGroup = {
  kind: 'CardView',
  decorators: [storeAndCentring(), inOwnStack('CardView Story')],
  stories: {
    'with InnerView': () => (
      <CardView isGalleryPreview>
        <View style={styles.inner} />
      </CardView>
    ),
  },
};

/**
 * The block has no content, so the fixed height is what keeps it visible.
 */
const styles = StyleSheet.create({ inner: { height: 300, width: '100%', backgroundColor: 'green' } });
