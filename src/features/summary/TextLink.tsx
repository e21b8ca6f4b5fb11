/*
 * Renders blue text as a pressable with an enlarged touch area.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  title: string;
  onPress(): void;
  type?: TextClass;
  isBold?: boolean;
  testID?: string;
  style?: StyleProp<ViewStyle>;
}

/** A button that lines up with the text around it. */
export const TextLink = ({ title, type = TextClass.p3, isBold, style, ...rest }: Props) => {
  const { blue } = useTheme().colors;
  // `rest` carries `onPress` and `testID`. The caller's style comes after `alignSelf`, so it can
  // override it, as the centred retry link of the score card does.
  return (
    <CvnPressableOpacity {...rest} hitSlop={LARGE_HIT_SLOP} style={[{ alignSelf: 'flex-start' }, style]}>
      <Text type={type} isBold={isBold} style={{ color: blue }}>
        {title}
      </Text>
    </CvnPressableOpacity>
  );
};
