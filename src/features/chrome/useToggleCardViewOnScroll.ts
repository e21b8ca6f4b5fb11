import type { RefObject } from 'react';
import type { CardViewHandle } from '@/ui/card/cardProps';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { useToggleOnScroll } from './useToggleOnScroll';

type Card = Pick<CardViewHandle, 'show' | 'hide'>;

/** Takes a bottom card out of the way while the list behind it is scrolled down. */
export const useToggleCardViewOnScroll = ({ cardViewRef }: { cardViewRef: RefObject<Card | null> }) =>
  useToggleOnScroll({
    toggleFn: useStableCallback(({ toggled }) =>
      toggled ? cardViewRef.current?.show() : cardViewRef.current?.hide(),
    ),
  });
