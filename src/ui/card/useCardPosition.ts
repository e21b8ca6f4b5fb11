import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { animateHeight } from '@/ui/motion/animateHeight';
import type { MoveToPositionArgs } from './cardProps';
import { CustomPresets } from './customPresets';
import {
  type CardHeights,
  CardPosition,
  getCardPositionAfterFling,
  getCardPositionForHeight,
  getContentHeight,
} from './position';
import type { CardReports } from './useCardReports';
import type { FlingDirection } from './useFling';

interface Options {
  heights: CardHeights;
  hasNotch: boolean;
  isDraggable: boolean;
  hideKeyboardOnSwipe: boolean;
  frame: RefObject<View | null>;
  reports: CardReports;
  onPositionChange?(position: CardPosition, desiredMaxHeight: number): void;
  onHeightFinishedChanging?(height: number): void;
}

const clamp = (value: number, { min, max }: CardHeights) => Math.max(min, Math.min(value, max));

/** Where a card rests, and how it gets from one height to another. */
export const useCardPosition = (options: Options) => {
  const latest = useSyncedRef(options);
  // A new record at every move: also one that changes nothing is drawn, and so comes to its end.
  const [place, setPlace, placeRef] = useStateAndRef({ position: CardPosition.Auto });
  const [dragHeight, setDragHeight, dragHeightRef] = useStateAndRef<number | undefined>(undefined);
  const [card] = useState(() => ({
    height: 0,
    previousPosition: CardPosition.Auto as CardPosition,
    isAnimating: false,
    isOut: true,
    /** It has come in. Its height says nothing of that: under another screen every card measures 0. */
    hasArrived: false,
    /** As its content wants it: what the card is stretched or dragged to does not count. */
    naturalHeight: 0,
    areaHeight: 0,
    /** From the finger up to the card's top edge. */
    dragOffset: 0,
  }));

  const afterDrawing = useRef<() => void>(undefined);
  useLayoutEffect(() => {
    const run = afterDrawing.current;
    afterDrawing.current = undefined;
    run?.();
  });

  const [operations] = useState(() => {
    const canSnapToMiddle = () => card.naturalHeight >= card.areaHeight / 2 - 1;

    const getDesiredMaxHeight = () =>
      getContentHeight(latest.current.heights, placeRef.current.position, latest.current.hasNotch);

    const finishMove = (position: CardPosition) => {
      const { frame, reports } = latest.current;
      latest.current.onPositionChange?.(position, getDesiredMaxHeight());
      frame.current?.measure((_x, _y, _width, height) => {
        card.height = height;
        card.hasArrived = true;
        card.isAnimating = false;
        if (position === CardPosition.Auto) card.naturalHeight = height;
        latest.current.onHeightFinishedChanging?.(height);
        reports.height(height);
      });
    };

    const moveToPosition = ({
      cardPosition,
      animate = true,
      callOnFinishMovingToPosition = true,
    }: MoveToPositionArgs) => {
      const next = { position: cardPosition };
      const finish = () => {
        // A later move reports for both.
        if (placeRef.current !== next) return;
        card.isAnimating = false;
        if (callOnFinishMovingToPosition) finishMove(cardPosition);
      };
      card.isAnimating = animate;
      if (animate) {
        afterDrawing.current = animateHeight(latest.current.frame.current, CustomPresets.cardSpring, finish);
      }
      card.previousPosition = placeRef.current.position;
      setPlace(next);
      if (!animate) finish();
    };

    const moveBySwipe = (direction: FlingDirection, hideKeyboardOnSwipe: boolean) => {
      const from = placeRef.current.position;
      const canSnapToMiddlePos = canSnapToMiddle();
      moveToPosition({
        cardPosition: getCardPositionAfterFling({ from, direction, canSnapToMiddlePos, hideKeyboardOnSwipe }),
      });
    };

    /** The distance of the finger from the top of the screen gives the height of the card below it. */
    const heightAt = (y: number) => {
      const { heights } = latest.current;
      return clamp(heights.screenFull - y + card.dragOffset, heights);
    };

    // While the card moves, a browser reports every height on the way.
    const isAtRest = () => !card.isAnimating && dragHeightRef.current === undefined;

    const leaveMiddleWhenLow = () => {
      const isStretched = placeRef.current.position === CardPosition.Middle && !canSnapToMiddle();
      if (isStretched && isAtRest() && !card.isOut && latest.current.isDraggable)
        moveToPosition({ cardPosition: CardPosition.Auto });
    };

    return {
      getDesiredMaxHeight,
      finishMove,
      moveToPosition,
      animateToPreviousPosition: () => moveToPosition({ cardPosition: card.previousPosition }),

      startDrag: (y: number) => {
        card.dragOffset = card.height === 0 ? 0 : card.height - (latest.current.heights.screenFull - y);
        setDragHeight(heightAt(y));
      },
      drag: (y: number) => setDragHeight(heightAt(y)),
      endDrag: () => {
        const height = dragHeightRef.current ?? card.height;
        const { screenFull } = latest.current.heights;
        moveToPosition({
          cardPosition: getCardPositionForHeight(height, {
            screenFull,
            canSnapToMiddlePos: canSnapToMiddle(),
          }),
        });
        setDragHeight(undefined);
        card.dragOffset = 0;
      },

      fling: (direction: FlingDirection) => {
        const { hideKeyboardOnSwipe, isDraggable } = latest.current;
        const closesKeyboard = direction === 'down' && hideKeyboardOnSwipe;
        if (closesKeyboard) Keyboard.dismiss();
        if (closesKeyboard || isDraggable) moveBySwipe(direction, hideKeyboardOnSwipe);
      },
      step: (direction: FlingDirection) => moveBySwipe(direction, false),

      onAreaLayout: ({ nativeEvent }: LayoutChangeEvent) => {
        card.areaHeight = nativeEvent.layout.height;
        leaveMiddleWhenLow();
      },
      onNaturalHeight: (height: number) => {
        if (!isAtRest()) return;
        card.naturalHeight = height;
        if (card.isOut) return;
        if (Math.abs(height - card.height) > 1) {
          // A card that is only coming in tells its height when it has arrived.
          if (card.hasArrived) latest.current.onHeightFinishedChanging?.(height);
          card.height = height;
          latest.current.reports.height(height);
        }
        leaveMiddleWhenLow();
      },
    };
  });

  return { card, position: place.position, positionRef: placeRef, setPlace, dragHeight, ...operations };
};
