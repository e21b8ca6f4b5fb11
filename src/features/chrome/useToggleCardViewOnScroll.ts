import type { RefObject } from 'react';
import type { CardViewHandle } from '@/ui/card/cardProps';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { BARS_ROOM, useToggleOnScroll } from './useToggleOnScroll';

/** The list ends that much sooner at most without the card, whose place it keeps free. */
const CARD_ROOM = 160;

type Card = Pick<CardViewHandle, 'show' | 'hide'>;

/** Takes a bottom card out of the way while the list behind it is scrolled down. */
export const useToggleCardViewOnScroll = ({ cardViewRef }: { cardViewRef: RefObject<Card | null> }) =>
  useToggleOnScroll({
    toggleFn: useStableCallback(({ toggled }) =>
      toggled ? cardViewRef.current?.show() : cardViewRef.current?.hide(),
    ),
    // The bars go together with the card.
    roomGained: BARS_ROOM + CARD_ROOM,
  });
