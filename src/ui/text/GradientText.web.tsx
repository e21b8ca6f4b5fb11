/*
 * Paints the gradient as the text's background and clips it to the letters, which are transparent
 * so that it shows through.
 */
import { Text as NativeText, StyleSheet, type TextProps, type TextStyle, View } from 'react-native';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Gradient } from '@/ui/theme/themes';

const clippedToLetters = { backgroundClip: 'text', color: 'transparent' } as TextStyle;

export const GradientText = ({ colors, style, ...rest }: TextProps & { colors: Gradient }) => (
  <View style={styles.asWideAsText}>
    <NativeText {...rest} style={[style, gradientStyle(colors), clippedToLetters]} />
  </View>
);

/**
 * Stretched to its container, a short text would show only part of the gradient.
 */
const styles = StyleSheet.create({ asWideAsText: { alignItems: 'flex-start' } });
