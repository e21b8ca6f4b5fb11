/*
 * Sets a small component into a line of text, inside a nested text on iOS and inside plain views
 * elsewhere. Both branches move it by the same shift, once as a negative margin and once as an
 * offset.
 */
import type { ReactNode } from 'react';
import { Text as NativeText, Platform, StyleSheet, View } from 'react-native';
import { useTheme } from '@/ui/theme/useTheme';
import {
  NESTED_TEXT_COMPONENT_SHIFT,
  TEXT_BOLDNESS,
  TextClass,
  textClassStyles,
  ZERO_SPACE_WIDTH_CHAR,
} from './textClasses';

/** Places a small component on the line of the text around it. */
export const InlineImpactValueRenderWrapper = ({
  type = TextClass.p1,
  children,
}: {
  type?: TextClass;
  children: ReactNode;
}) => {
  // Only the iOS branch uses the theme, but a hook has to run before any early return.
  const theme = useTheme();
  if (Platform.OS === 'ios') {
    return (
      <NativeText style={textClassStyles(theme, type, TEXT_BOLDNESS.DEMI_BOLD)}>
        {ZERO_SPACE_WIDTH_CHAR}
        <View style={styles.raised}>{children}</View>
      </NativeText>
    );
  }
  return (
    <View>
      <View />
      <View style={styles.lowered}>{children}</View>
    </View>
  );
};

const styles = StyleSheet.create({
  raised: { marginBottom: -NESTED_TEXT_COMPONENT_SHIFT },
  lowered: { position: 'relative', top: NESTED_TEXT_COMPONENT_SHIFT },
});
