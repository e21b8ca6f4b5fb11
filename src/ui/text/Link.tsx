import { Text as NativeText } from 'react-native';

export interface LinkProps {
  href: string;
  color: string;
  children: string;
  onPress(): void;
  onLongPress?(): void;
}

/** An address inside a text, underlined because its colour alone doesn't stand out everywhere. */
export const Link = ({ href: _, color, ...rest }: LinkProps) => (
  <NativeText role="link" style={{ color, textDecorationLine: 'underline' }} {...rest} />
);
