import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { useTheme } from '@/ui/theme/useTheme';
import { CREATOR_PHOTO_SIZE } from './FeedItemHeader';
import { SIMPLE_PHOTO_SIZE } from './FeedItemSimple';

interface BarProps {
  height: number;
  width?: ViewStyle['width'];
}

/** Stands for a line of text; as wide as high, for a photo. */
export const RoundBar = ({ height, width = '100%' }: BarProps) => (
  <ShimmerBar style={{ height, width, borderRadius: height / 2 }} />
);

export const FeedItemShimmer = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.card, { backgroundColor: useTheme().colors.primaryBackground }, style]}>
    <View style={styles.creator}>
      <RoundBar height={CREATOR_PHOTO_SIZE} width={CREATOR_PHOTO_SIZE} />
      <View style={styles.column}>
        <RoundBar height={CREATOR_PHOTO_SIZE / 2.5} width="40%" />
        <RoundBar height={CREATOR_PHOTO_SIZE / 3.5} width="60%" />
      </View>
    </View>
    <RoundBar height={16} />
    <RoundBar height={16} />
    <RoundBar height={16} />
  </View>
);

interface SimpleProps extends ViewProps {
  showBodyTextShimmers?: boolean;
  showTagShimmers?: boolean;
}

export const FeedItemSimpleShimmer = ({
  showBodyTextShimmers = true,
  showTagShimmers = true,
  style,
  ...rest
}: SimpleProps) => (
  <View {...rest} style={[styles.simple, style]}>
    <View style={styles.row}>
      <RoundBar height={SIMPLE_PHOTO_SIZE} width={SIMPLE_PHOTO_SIZE} />
      <RoundBar height={16} width="30%" />
    </View>
    <RoundBar height={24} />
    {showBodyTextShimmers && <RoundBar height={18} />}
    {showTagShimmers && (
      <View style={styles.row}>
        <RoundBar height={16} width="25%" />
        <RoundBar height={16} width="25%" />
        <RoundBar height={16} width="25%" />
      </View>
    )}
  </View>
);

const gap = spacingScale[2];

const styles = StyleSheet.create({
  card: { paddingHorizontal: spacingScale.standard, paddingVertical: spacingScale[5], gap },
  creator: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3], marginBottom: gap },
  column: { flex: 1, gap },
  simple: { gap },
  row: { flexDirection: 'row', alignItems: 'center', gap },
});
