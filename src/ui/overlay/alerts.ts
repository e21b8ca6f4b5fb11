import type { RefObject } from 'react';
import { hasTwoPanes } from '@/base/device/panes';
import { spacingScale } from '@/base/spacing';
import { HEADER_HEIGHT } from '@/ui/dimensions';
import type { Size } from '@/ui/hooks/sizes';
import { CVN_SUPERIMPOSER_REF, type CvnSuperimposerHandle } from './CvnSuperimposer';
import {
  SuperimposedViewAnimation,
  SuperimposedViewHideTrigger,
  type SuperimposedViewOffset,
} from './vocabulary';

export const AlertType = {
  CUSTOM: 'CUSTOM',
  INFO: 'INFO',
  SUCCESS: 'SUCCESS',
  WARNING: 'WARNING',
  ERROR: 'ERROR',
} as const;
export type AlertType = keyof typeof AlertType;

export const AlertPosition = { TOP: 'TOP', BOTTOM: 'BOTTOM' } as const;
export type AlertPosition = keyof typeof AlertPosition;

export const AlertAnimation = { FADE: 'FADE', SLIDE: 'SLIDE' } as const;
export type AlertAnimation = keyof typeof AlertAnimation;

export const MAX_SUPERIMPOSED_VIEW_HIDE_TRIGGER_VAL = SuperimposedViewHideTrigger.VIEW_SWIPE_RIGHT;

/** The last two lie above every trigger of the host's views, which know neither. */
export enum AlertHideTrigger {
  NONE = 0,
  DEFAULT = 1,
  TAP = 4,
  /** Towards the card's own edge. */
  SWIPE = 128,
  /** A close button on the card. */
  BUTTON = 256,
}

export const getSuperimposedViewAnimationForAlert = ({
  animation,
  pos,
}: {
  animation?: AlertAnimation;
  pos?: AlertPosition;
}): SuperimposedViewAnimation | undefined => {
  if (animation === AlertAnimation.FADE) return SuperimposedViewAnimation.FADE;
  if (animation !== AlertAnimation.SLIDE) return undefined;
  if (pos === AlertPosition.TOP) return SuperimposedViewAnimation.SLIDE_TOP;
  return pos === AlertPosition.BOTTOM ? SuperimposedViewAnimation.SLIDE_BOTTOM : undefined;
};

const swipeTriggers: Record<AlertPosition, SuperimposedViewHideTrigger> = {
  TOP: SuperimposedViewHideTrigger.VIEW_SWIPE_UP,
  BOTTOM: SuperimposedViewHideTrigger.VIEW_SWIPE_DOWN,
};

/** Combined triggers have no counterpart: they hide the card only by its button or its owner. */
export const getSuperimposedViewHideTriggerForAlert = ({
  hideTrigger,
  pos,
}: {
  hideTrigger?: number;
  pos?: AlertPosition;
}): SuperimposedViewHideTrigger => {
  switch (hideTrigger) {
    case AlertHideTrigger.DEFAULT:
      return SuperimposedViewHideTrigger.DEFAULT;
    case AlertHideTrigger.TAP:
      return SuperimposedViewHideTrigger.VIEW_TAP;
    case AlertHideTrigger.SWIPE:
      return (pos && swipeTriggers[pos]) ?? SuperimposedViewHideTrigger.NONE;
    default:
      return SuperimposedViewHideTrigger.NONE;
  }
};

const NOWHERE: Size = { width: 0, height: 0 };

/** Centred at the top or bottom of a host, clear of the keyboard and, in the app-wide host, of the insets. */
export const calculateSuperimposerOffsetForAlert = ({
  pos,
  offset,
  layout,
  ref,
}: {
  pos?: AlertPosition;
  offset?: SuperimposedViewOffset;
  layout?: Partial<Size>;
  ref?: RefObject<CvnSuperimposerHandle | null>;
}): Required<SuperimposedViewOffset> => {
  const appHost = CVN_SUPERIMPOSER_REF.current;
  const { width, height } = (ref?.current ?? appHost)?.size ?? NOWHERE;
  const insets = ref ? undefined : appHost?.safeAreaInsets;
  const keyboard = appHost?.keyboardInfo;

  const left = width === 0 ? 0 : (width - (layout?.width ?? 0)) / 2 + (offset?.left ?? 0);
  const shift = offset?.top ?? 0;
  // In the middle of two panes stand the way back and the title of the right one.
  const bar = insets && hasTwoPanes() ? HEADER_HEIGHT : 0;
  if (pos === AlertPosition.TOP) return { top: (insets?.top ?? 0) + bar + shift, left };
  const kept = keyboard?.isKeyboardShowing
    ? keyboard.keyboardHeight + spacingScale.standard
    : (insets?.bottom ?? 0);
  return { top: height - kept - (layout?.height ?? 0) + shift, left };
};
