import { Text as NativeText, StyleSheet, type TextProps } from 'react-native';

export interface LineCounterProps extends Pick<TextProps, 'children' | 'style'> {
  onCount(lines: number): void;
}

/** An unseen copy of a text that tells how many lines the text takes in full. */
export const LineCounter = ({ children, onCount, style }: LineCounterProps) => (
  <NativeText
    aria-hidden
    onTextLayout={({ nativeEvent }) => onCount(nativeEvent.lines.length)}
    style={[style, styles.unseen]}
  >
    {children}
  </NativeText>
);

const styles = StyleSheet.create({ unseen: { opacity: 0, height: 0 } });
