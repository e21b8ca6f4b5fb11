import type { ReactNode } from 'react';
import { Platform, ScrollView, View } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { generalSelectors } from '@/runtime/general/selectors';
import { useScrollStop } from '@/ui/hooks/useScrollStop';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import { aboveCardStyle } from './aboveCardStyle';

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
      contentContainerStyle={aboveCardStyle}
    >
      {children}
      {/* Not a padding: a browser tells of no new size when only that changes. */}
      <View style={{ height: covered, marginTop: -spacingScale.small }} />
    </ScrollView>
  );
};
