import type { ReactNode } from 'react';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { generalSelectors } from '@/runtime/general/selectors';
import { columnStyle } from '@/ui/card/column';
import { useScrollStop } from '@/ui/hooks/useScrollStop';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';

/** What a screen says above its card. The last line can always be scrolled out from behind the card. */
export const AboveCard = ({ children }: { children: ReactNode }) => {
  const cardHeight = useSelector(generalSelectors.cardHeight);
  const keyboardHeight = useKeyboardHeight();
  // On Android the whole screen ends above the keyboard.
  const covered = cardHeight + (Platform.OS === 'android' ? 0 : keyboardHeight);
  return (
    <ScrollView
      {...useScrollStop('height')}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.column}
    >
      {children}
      {/* Not a padding: a browser tells of no new size when only that changes. */}
      <View style={{ height: covered, marginTop: -spacingScale.small }} />
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  column: {
    ...columnStyle,
    padding: spacingScale.standard,
    gap: spacingScale.small,
  },
});
