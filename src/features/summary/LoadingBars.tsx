import { type DimensionValue, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  heights: readonly number[];
  lastWidth?: DimensionValue;
}

/** Holds the place of lines that are on their way. */
export const LoadingBars = ({ heights, lastWidth = '100%' }: Props) => {
  const { divider } = useTheme().colors;
  return (
    <View role="progressbar" aria-label={t('loading')} style={{ gap: spacingScale[2] }}>
      {heights.map((height, at) => (
        <ShimmerBar
          // biome-ignore lint/suspicious/noArrayIndexKey: the bars are told apart only by their place
          key={at}
          color={divider}
          style={{ height, borderRadius: 6, width: at === heights.length - 1 ? lastWidth : '100%' }}
        />
      ))}
    </View>
  );
};
