import { CyclingEllipsesText } from '@/ui/progress/CyclingEllipsesText';
import { Text } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';
import { useStyles } from '@/ui/theme/useTheme';
import { itemStyles } from './itemStyles';

/** Says what is being waited for, with dots that keep moving. */
export const Waiting = ({ type, children }: { type: TextClass; children: string }) => {
  const { pending } = useStyles(itemStyles);
  return (
    <Text type={type} style={pending}>
      {children}
      <CyclingEllipsesText type={type} style={pending} />
    </Text>
  );
};
