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
  /** It stands there at once, and whoever types goes on typing. */
  isInPlace?: boolean;
  children: ReactNode;
}

/** The card with the fields of a screen. */
export const PromptCard = ({ ref, onFocus, shouldShowOnMount, isInPlace = false, children }: Props) => {
  const navigation = useContext(NavigationContext);
  const isShown = useRef(false);
  const isTypedInto = useRef(isInPlace);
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
      isInPlace={isInPlace}
      startAnimatingIn={() => {
        // The keyboard rises together with the card.
        timer.current = setTimeout(() => {
          isShown.current = true;
          if (!isTypedInto.current) latestOnFocus.current?.();
          isTypedInto.current = false;
        }, KEYBOARD_BEGIN_ANIMATION_DELAY_DURATION);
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
