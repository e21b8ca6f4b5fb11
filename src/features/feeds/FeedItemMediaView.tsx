import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { ProgressiveImage } from '@/features/media/ProgressiveImage';
import { useAccessUrl } from '@/features/media/useAccessUrl';
import type { FeedItemMedia } from '@/models/feedItem';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';

interface Props {
  feedItemMedia?: readonly FeedItemMedia[];
  style?: StyleProp<ViewStyle>;
}

/** The first picture of a case. It has its height before it has loaded, so nothing below it jumps. */
export const FeedItemMediaView = ({ feedItemMedia, style }: Props) => {
  const first = feedItemMedia?.[0];
  const origUrl = useAccessUrl(first?.origUrl);
  const thumbUrl = useAccessUrl(first?.thumbUrl);
  return first && <ProgressiveImage origUrl={origUrl} thumbUrl={thumbUrl} style={[styles.frame, style]} />;
};

const styles = StyleSheet.create({
  frame: { width: '100%', aspectRatio: 16 / 9, borderRadius: BORDER_RADIUS_DEFAULT, overflow: 'hidden' },
});
