import type { RefObject } from 'react';
import { Platform } from 'react-native';
import type { CardViewHandle } from '@/ui/card/cardProps';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { BARS_ROOM, useToggleOnScroll } from './useToggleOnScroll';

/** The list ends that much sooner at most without the card, whose place it keeps free. */
const CARD_ROOM = 160;

type Card = Pick<CardViewHandle, 'show' | 'hide'>;

/** Each step through a list may scroll it, and a card that is out of the way can't be reached. */
const isByKeyboard = () => Platform.OS === 'web' && document.activeElement?.matches(':focus-visible');

/** Takes a bottom card out of the way while the list behind it is scrolled down, though not by the keyboard. */
export const useToggleCardViewOnScroll = ({ cardViewRef }: { cardViewRef: RefObject<Card | null> }) =>
  useToggleOnScroll({
    toggleFn: useStableCallback(({ toggled }) =>
      toggled || isByKeyboard() ? cardViewRef.current?.show() : cardViewRef.current?.hide(),
    ),
    // The bars go together with the card.
    roomGained: BARS_ROOM + CARD_ROOM,
  });
