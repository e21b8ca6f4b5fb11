import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, type Ref, useContext, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { useSyncedRef } from '@/ui/hooks/refs';
import { CardView } from './CardView';
import type { CardViewHandle } from './cardProps';
import { columnStyle } from './column';
import { KEYBOARD_BEGIN_ANIMATION_DELAY_DURATION } from './useCardSlide';

interface Props {
  ref?: Ref<CardViewHandle>;
  /** Puts the cursor where one types next: as the card comes in, and when its screen comes back into view. */
  onFocus?(): void;
  shouldShowOnMount?: boolean;
  children: ReactNode;
}

/** The card with the fields of a screen. */
export const PromptCard = ({ ref, onFocus, shouldShowOnMount, children }: Props) => {
  const navigation = useContext(NavigationContext);
  const isShown = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const latestOnFocus = useSyncedRef(onFocus);

  useEffect(() => {
    const unsubscribe = navigation?.addListener('focus', () => {
      if (isShown.current) latestOnFocus.current?.();
    });
    return () => {
      unsubscribe?.();
      clearTimeout(timer.current);
    };
  }, [navigation, latestOnFocus]);

  return (
    <CardView
      ref={ref}
      shouldShowOnMount={shouldShowOnMount}
      startAnimatingIn={() => {
        isShown.current = true;
        // The keyboard rises together with the card.
        timer.current = setTimeout(() => latestOnFocus.current?.(), KEYBOARD_BEGIN_ANIMATION_DELAY_DURATION);
      }}
      onClose={() => {
        isShown.current = false;
      }}
      style={columnStyle}
    >
      <View style={styles.content}>{children}</View>
    </CardView>
  );
};

const styles = StyleSheet.create({ content: { gap: spacingScale.small } });
