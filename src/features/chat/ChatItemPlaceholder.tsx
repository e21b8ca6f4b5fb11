/*
 * Draws shimmering shapes in place of a row: a round one for the photo, a short bar for the name
 * and two bars for the text. It takes no props and keeps no state.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { CHAT_ITEM_AGENT_PHOTO_SIZE } from '@/features/chatItems/sizes';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';

/** The outline of a row that is still loading. */
export const ChatItemPlaceholder = () => (
  <View style={styles.row}>
    <ShimmerBar style={styles.photo} />
    <View style={styles.column}>
      <ShimmerBar style={[styles.bar, styles.name]} />
      <ShimmerBar style={styles.bar} />
      <ShimmerBar style={styles.bar} />
    </View>
  </View>
);

/**
 * Half the size as radius makes the photo a circle. `name` follows `bar` in its style list, so its
 * width of 120 replaces the full width.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacingScale[3] },
  photo: {
    width: CHAT_ITEM_AGENT_PHOTO_SIZE,
    height: CHAT_ITEM_AGENT_PHOTO_SIZE,
    borderRadius: CHAT_ITEM_AGENT_PHOTO_SIZE / 2,
  },
  column: { flex: 1, gap: spacingScale.tiny },
  bar: { width: '100%', height: 10, borderRadius: BORDER_RADIUS_SMALL },
  name: { width: 120, marginBottom: spacingScale.tiny },
});
