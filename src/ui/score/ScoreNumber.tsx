import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { getColor } from './scoreColor';

/** One decimal in every locale, so that the number keeps its width while it runs. */
export const ScoreNumber = ({ value, maxScore }: { value: number; maxScore: number }) => (
  <Text type={TextClass.p5} isBold style={{ color: getColor(useTheme(), value, maxScore) }}>
    {value.toFixed(1)}
  </Text>
);
