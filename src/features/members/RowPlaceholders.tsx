/*
 * Draws a number of shimmering rows, each a round photo with two bars beside it; when compact, the
 * bars go below the photo and the placeholders stand side by side.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';

interface Props {
  photoSize: number;
  compact?: boolean;
}

/**
 * The upper end is excluded: percent(30, 20) gives 30% to 49%.
 */
const percent = (from: number, count: number) => `${from + Math.floor(Math.random() * count)}%` as const;

const RowPlaceholder = ({ photoSize, compact }: Props) => {
  // Drawn once per row, so that a new render does not make the bars jump. The ranges, 30 to 49 and
  // 60 to 99, never meet, which keeps the widths distinct as keys.
  const [widths] = useState(() => [percent(30, 20), percent(60, 40)]);
  return (
    <View style={[styles.placeholder, !compact && styles.row]}>
      <ShimmerBar style={{ width: photoSize, height: photoSize, borderRadius: photoSize / 2 }} />
      <View style={[styles.bars, !compact && styles.grows]}>
        {widths.map((width) => (
          <ShimmerBar key={width} style={[styles.bar, { width: compact ? photoSize * 1.4 : width }]} />
        ))}
      </View>
    </View>
  );
};

/** Stand where people are about to be listed. */
export const RowPlaceholders = ({ count, ...row }: Props & { count: number }) => (
  <View style={row.compact && styles.row}>
    {Array.from({ length: count }, (_, place) => place).map((place) => (
      <RowPlaceholder key={place} {...row} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  placeholder: { alignItems: 'center', gap: spacingScale[2], padding: spacingScale.tiny },
  row: { flexDirection: 'row' },
  bars: { gap: spacingScale.tiny },
  grows: { flex: 1 },
  bar: { height: 8, borderRadius: 4 },
});
