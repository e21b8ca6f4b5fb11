import type { TextProps } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';
import { BlockText } from './BlockText';
import { getDefaultBoldnessForIsBold, TextClass, textClassStyles } from './textClasses';

interface Props extends TextProps {
  type?: TextClass;
  isBold?: boolean;
}

/** For words of the app itself: it looks like `Text`, and brings none of what reads messages. */
export const PlainText = ({ type = TextClass.p1, isBold, style, ...rest }: Props) => {
  const classStyle = textClassStyles(useTheme(), type, getDefaultBoldnessForIsBold(isBold));
  return <BlockText selectable={false} {...rest} style={[classStyle, style]} />;
};
