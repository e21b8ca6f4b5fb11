import { Text as NativeText, type TextProps } from 'react-native';

export interface PressableTextProps extends TextProps {
  /** Where a link leads; browsers show it, and open it in a new tab when asked to. */
  href?: string;
}

/** A run of text that can be pressed. */
export const PressableText = ({ href, role = href ? 'link' : undefined, ...rest }: PressableTextProps) => (
  <NativeText role={role} {...rest} />
);
