import type { StyleProp, TextStyle } from 'react-native';
import { Link } from '@/ui/text/Link';
import { PlainText } from '@/ui/text/PlainText';
import type { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  /** Where a browser goes when it opens the link in another tab. */
  href: string;
  type: TextClass;
  isBold?: boolean;
  style?: StyleProp<TextStyle>;
  onPress(): void;
  children: string;
}

/** A few words in a sentence that lead to another screen. */
export const InlineLink = ({ href, type, isBold, style, onPress, children }: Props) => {
  const { blue } = useTheme().colors;
  return (
    <PlainText type={type} isBold={isBold} style={[{ color: blue }, style]}>
      <Link href={href} color={blue} onPress={onPress}>
        {/* Else a blank at the end of a line is underlined. */}
        {children.replaceAll(' ', '\u00a0')}
      </Link>
    </PlainText>
  );
};
