import { Text as NativeText, type TextStyle } from 'react-native';

export interface RunProps {
  style: TextStyle;
  children: string;
}

/** A stretch of a text that differs from it in a few styles and takes all others from it. */
export const Run = ({ style, children }: RunProps) => <NativeText style={style}>{children}</NativeText>;
