import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useComponentHeight } from '@/ui/hooks/sizes';
import { Text } from '@/ui/text/Text';
import { ZERO_SPACE_WIDTH_CHAR } from '@/ui/text/textClasses';
import { DEFAULT_TEXT_CLASS, type TextInputProps } from './TextInput';

const topPadding = ({ paddingTop, paddingVertical, padding }: ViewStyle = {}) =>
  Number(paddingTop ?? paddingVertical ?? padding) || 0;

/**
 * How far below a field's top the line of its cursor begins. No field tells that, so two unseen copies are
 * measured, which the caller draws for as long as it wants to know.
 */
export const useCaretLine = (
  { style, textStyle, textType = DEFAULT_TEXT_CLASS }: TextInputProps,
  textBeforeCursor: string,
  fieldHeight: number,
) => {
  const [oneLine, onOneLine] = useComponentHeight();
  const [upToCursor, onUpToCursor] = useComponentHeight();
  const padding = topPadding(StyleSheet.flatten(style)) + topPadding(StyleSheet.flatten(textStyle));

  const copy = (text: string, onLayout: typeof onOneLine) => (
    <View style={[style, styles.copy]} onLayout={onLayout}>
      <Text type={textType} style={textStyle}>
        {text + ZERO_SPACE_WIDTH_CHAR}
      </Text>
    </View>
  );
  return {
    // A field that scrolls is lower than its text.
    top: Math.max(0, Math.min(upToCursor, fieldHeight) - oneLine) + padding,
    copies: (
      <View aria-hidden style={styles.holder}>
        {copy('', onOneLine)}
        {copy(textBeforeCursor, onUpToCursor)}
      </View>
    ),
  };
};

const styles = StyleSheet.create({
  holder: { height: 0, overflow: 'hidden', opacity: 0 },
  copy: { position: 'absolute', left: 0, right: 0 },
});
