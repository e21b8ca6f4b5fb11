/*
 * Works out a card's heights and resting places by plain arithmetic, with no state of its own. The
 * surroundings become one set of heights, from which the room for the content at a position
 * follows. Apart from that, the height at which a card is let go, or the direction of a fling, is
 * turned into the position to move to.
 */
import { NOTCH_CONTAINER_HEIGHT } from './CardViewNotch';

/** Where a card rests. */
export enum CardPosition {
  /** As high as its content. */
  Auto = 0,
  Middle = 0.5,
  /** At its least height. */
  Bottom = 1,
}

/** What the notch takes above the content. */
const NOTCH_ALLOWANCE = 24 - NOTCH_CONTAINER_HEIGHT / 2 + 12;
const LEAST_PART_OF_SCREEN = 0.17;

interface Surroundings {
  /** Without the header. */
  screenFull: number;
  bottomInset: number;
  keyboardHeight: number;
  cardMaxHeightMarginTop: number;
  hideOnCardPositionBottom?: boolean;
}

export interface CardHeights {
  screenFull: number;
  min: number;
  half: number;
  max: number;
}

export const getCardHeights = ({
  screenFull,
  bottomInset,
  keyboardHeight,
  cardMaxHeightMarginTop,
  hideOnCardPositionBottom,
}: Surroundings): CardHeights => {
  const min = hideOnCardPositionBottom ? 0 : LEAST_PART_OF_SCREEN * screenFull;
  // The keyboard covers the bottom inset, so only one of them is taken off: 800 - 300 = 500, not
  // 480 with an inset of 20.
  const free = screenFull - cardMaxHeightMarginTop - (keyboardHeight > 0 ? keyboardHeight : bottomInset);
  // Never below `min`, so that a height can be clamped between the two even when the keyboard
  // leaves hardly any room.
  return { screenFull, min, half: screenFull / 2, max: Math.max(min, free) };
};

/** The height that the content may use. */
export const getContentHeight = (
  { min, half, max }: CardHeights,
  position: CardPosition,
  hasNotch: boolean,
) => {
  const heights = { [CardPosition.Auto]: max, [CardPosition.Middle]: half, [CardPosition.Bottom]: min };
  return heights[position] - (hasNotch ? NOTCH_ALLOWANCE : 0);
};

export const getCardPositionForHeight = (
  height: number,
  { screenFull, canSnapToMiddlePos }: { screenFull: number; canSnapToMiddlePos: boolean },
): CardPosition => {
  if (height <= screenFull / 4) return CardPosition.Bottom;
  return canSnapToMiddlePos && height < (screenFull * 3) / 4 ? CardPosition.Middle : CardPosition.Auto;
};

interface Fling {
  from: CardPosition;
  direction: 'up' | 'down';
  canSnapToMiddlePos: boolean;
  hideKeyboardOnSwipe: boolean;
}

export const getCardPositionAfterFling = (fling: Fling): CardPosition => {
  const { from, direction, canSnapToMiddlePos, hideKeyboardOnSwipe } = fling;
  // Without a middle stop, a fling up from Bottom goes straight to Auto, and a fling down from
  // Auto leaves the card at Auto.
  const middle = canSnapToMiddlePos ? CardPosition.Middle : CardPosition.Auto;
  if (direction === 'up') return from === CardPosition.Bottom ? middle : CardPosition.Auto;
  if (from === CardPosition.Auto) return middle;
  // A fling that closed the keyboard has done its work.
  return hideKeyboardOnSwipe ? from : CardPosition.Bottom;
};
