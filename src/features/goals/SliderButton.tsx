/*
 * Draws a slider's thumb as a bordered circle with an optional inner circle and the value on top.
 * Callers can restyle each layer, but the text's colour, size and line height are set last and win
 * over `textStyle`.
 */
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { Text } from '@/ui/text/Text';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useTheme } from '@/ui/theme/useTheme';

const FONT_SIZE = 36;
const BORDER_WIDTH = 2;

interface Props extends ViewProps {
  text?: string | number;
  showInnerCircle?: boolean;
  textStyle?: StyleProp<TextStyle>;
  outsideButtonStyle?: StyleProp<ViewStyle>;
  insideButtonStyle?: StyleProp<ViewStyle>;
}

/** A round thumb that shows a slider's value. */
export const SliderButton = ({
  text,
  showInnerCircle,
  textStyle,
  outsideButtonStyle,
  insideButtonStyle,
  style,
  ...rest
}: Props) => {
  const { black, blue, white } = useTheme().colors;
  // The styles may be nested arrays, so they are flattened before a single number is read from
  // them.
  const { fontSize: wanted = FONT_SIZE } = StyleSheet.flatten(textStyle) ?? {};
  const { borderWidth = BORDER_WIDTH } = StyleSheet.flatten(outsideButtonStyle) ?? {};
  // The text shrinks by the border on both sides: 36 - 2 * 2 = 32, with a line height of 1.3 * 32
  // = 41.6.
  const fontSize = wanted - 2 * borderWidth;
  return (
    <View
      {...rest}
      style={[
        styles.outside,
        { backgroundColor: white, borderColor: black },
        outsideButtonStyle,
        commonStyles.blackDropShadow,
        style,
      ]}
    >
      {showInnerCircle ? (
        <View style={[styles.inside, { backgroundColor: blue }, insideButtonStyle]} />
      ) : null}
      <Text style={[styles.text, textStyle, { color: white, fontSize, lineHeight: 1.3 * fontSize }]}>
        {text}
      </Text>
    </View>
  );
};

/**
 * A smaller size needs no radius of its own: at a width of 52, a radius of 40 is more than half,
 * so the shape stays round.
 */
const styles = StyleSheet.create({
  outside: {
    width: 80,
    height: 80,
    borderRadius: 40,
    borderWidth: BORDER_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  inside: { position: 'absolute', width: 60, height: 60, borderRadius: 30 },
  text: { textAlign: 'center' },
});
