import { type DimensionValue, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  heights: readonly number[];
  lastWidth?: DimensionValue;
  /** Nothing is on its way any more: the bars stand still, and say so. */
  hasFailed?: boolean;
}

export const NotLoaded = () => (
  <Text role="alert" type={TextClass.p4}>
    {t('section_not_loaded')}
  </Text>
);

/** Holds the place of lines that are on their way. */
export const LoadingBars = ({ heights, lastWidth = '100%', hasFailed }: Props) => {
  const { divider } = useTheme().colors;
  const Bar = hasFailed ? View : ShimmerBar;
  return (
    <View
      {...(!hasFailed && { role: 'progressbar', 'aria-label': t('loading') })}
      style={{ gap: spacingScale[2] }}
    >
      {hasFailed && <NotLoaded />}
      {heights.map((height, at) => (
        <Bar
          // biome-ignore lint/suspicious/noArrayIndexKey: the bars are told apart only by their place
          key={at}
          {...(!hasFailed && { color: divider })}
          style={{
            height,
            borderRadius: 6,
            backgroundColor: divider,
            width: at === heights.length - 1 ? lastWidth : '100%',
          }}
        />
      ))}
    </View>
  );
};
