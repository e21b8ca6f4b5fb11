import type { ReactNode } from 'react';
import { Text as NativeText, type StyleProp, type TextProps, type TextStyle } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';
import { getDefaultBoldnessForIsBold, TextClass, textClassStyles } from './textClasses';

export interface Props extends TextProps {
  type?: TextClass;
  boldness?: number;
  isBold?: boolean;
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

export const Text = ({ type = TextClass.p1, isBold = false, boldness, style, ...rest }: Props) => {
  const classStyle = textClassStyles(useTheme(), type, boldness ?? getDefaultBoldnessForIsBold(isBold));
  return <NativeText {...rest} style={[classStyle, style]} />;
};
