import { Text as NativeText } from 'react-native';

export interface LinkProps {
  href: string;
  color: string;
  children: string;
  onPress(): void;
  onLongPress?(): void;
}

/** An address inside a text. */
export const Link = ({ href: _, color, ...rest }: LinkProps) => (
  <NativeText role="link" style={{ color }} {...rest} />
);
