import type { ReactNode, Ref } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { DEFAULT_HIT_SLOP_SIZE } from '@/ui/dimensions';

export interface PillStripProps extends ScrollViewProps {
  listHeaderComponent?: ReactNode;
  listFooterComponent?: ReactNode;
  ref?: Ref<ScrollView>;
}

/** Pills side by side; a press on one leaves the keyboard up. */
export const PillStrip = ({
  listHeaderComponent,
  listFooterComponent,
  children,
  style,
  contentContainerStyle,
  ...rest
}: PillStripProps) => (
  <ScrollView
    horizontal
    keyboardShouldPersistTaps="always"
    showsHorizontalScrollIndicator={false}
    {...rest}
    style={[styles.strip, style]}
    contentContainerStyle={[styles.content, contentContainerStyle]}
  >
    {listHeaderComponent}
    {children}
    {listFooterComponent}
  </ScrollView>
);

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  // The pills are small: what takes their touches reaches beyond them, and must not be cut off.
  content: { alignItems: 'center', gap: spacingScale.tiny, paddingVertical: DEFAULT_HIT_SLOP_SIZE },
});
