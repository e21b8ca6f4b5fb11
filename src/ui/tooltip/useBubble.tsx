/*
 * Puts a bubble into the overlay host and keeps it beside its anchor. `show` measures the anchor
 * and adds a view to the host; when that view is laid out, the anchor is measured again, the
 * bubble and its arrow are placed, and only then is it made visible. `isWanted` says whether a
 * bubble should be up, and the asynchronous steps check it so that a late callback can't bring
 * back a hidden one. `isMeasuring` makes a second `show` wait for the first, and `ids` holds the
 * bubbles the host still has.
 */
import { NavigationContext } from '@react-navigation/native';
import { createRef, type RefObject, useContext, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';
import { onceOutOfSight } from '@/navigation/sight';
import { useSyncedRef } from '@/ui/hooks/refs';
import type { Size } from '@/ui/hooks/sizes';
import { CVN_SUPERIMPOSER_REF } from '@/ui/overlay/CvnSuperimposer';
import { CvnTooltipView, type CvnTooltipViewHandle, type CvnTooltipViewProps } from './CvnTooltipView';
import {
  type Anchor,
  ArrowPosition,
  assertPosition,
  computeArrowOffset,
  computeBubbleOffset,
  computePosition,
  getArrowPosition,
  type Offset,
  type TooltipAlignment,
} from './placement';
import { type Live, useLive, useLiveValue } from './useLive';

export interface BubbleOptions {
  /** `TooltipPosition` bits. */
  position: number;
  alignment: TooltipAlignment;
  showArrow: boolean;
  useOverlay: boolean;
  overlayColor?: string;
  /** Added to the computed place of the bubble. */
  tooltipViewExtraOffset?: Partial<Offset>;
  /** Added to the computed place of the arrow. */
  arrowExtraOffset?: Partial<Offset>;
  onShow?(): void;
  onHide?(): void;
  onLayout?(event: LayoutChangeEvent): void;
  windowSize: Size;
  keyboardHeight: number;
  headerHeight: number;
}

const MAX_TRIES = 100;

/**
 * A side that is left out counts as 0.
 */
const add = (offset: Offset, { top = 0, left = 0 }: Partial<Offset> = {}): Offset => ({
  top: offset.top + top,
  left: offset.left + left,
});

/** The overlay host keeps the element that it was given, so the bubble itself looks for changes. */
const LiveBubble = ({ live, ...own }: CvnTooltipViewProps & { live: Live<CvnTooltipViewProps> }) => (
  <CvnTooltipView {...useLiveValue(live)} {...own} />
);

/** Shows bubbles beside an anchor, in the overlay host. Each show makes a new one, which replaces the last. */
export const useBubble = (
  anchorRef: RefObject<View | null>,
  viewProps: CvnTooltipViewProps,
  options: BubbleOptions,
) => {
  const live = useLive(viewProps);
  // The operations are made once, so they read the options and the screen through this ref; closed
  // over directly, these would stay as they were at the first render.
  const latest = useSyncedRef({ ...options, screen: useContext(NavigationContext) });
  const tooltipViewRef = useRef<CvnTooltipViewHandle>(null);

  // The initialiser keeps one set of flags and functions for the life of the component. Changing
  // the flags draws nothing anew, and the functions keep their identity between renders.
  const [operations] = useState(() => {
    let isWanted = false;
    let isMeasuring = false;
    let stopWatching = () => {};
    let ids: string[] = [];
    let moveTo: ((anchor: Anchor) => void) | undefined;
    const forget = (id: string) => {
      ids = ids.filter((other) => other !== id);
    };

    // Needs the laid out size of the bubble, so it can't run before `onLayout`. Arrow and offset
    // are set before the host shows it, or it would appear in the wrong place first.
    const place = (
      id: string,
      view: CvnTooltipViewHandle,
      anchor: Anchor,
      bubble: Size,
      position: number,
    ) => {
      const { alignment, windowSize, showArrow, useOverlay, overlayColor, ...extra } = latest.current;
      const offset = add(
        computeBubbleOffset({
          anchor,
          bubble,
          position,
          alignment,
          windowSize,
          hasArrow: showArrow,
        }),
        extra.tooltipViewExtraOffset,
      );
      // `offset.left` already holds the extra offset, so a bubble pushed 10 to the right gets its
      // arrow 10 further left, as far as its reach allows, and still points at the anchor.
      const arrowOffset = computeArrowOffset({
        anchor,
        bubbleWidth: bubble.width,
        bubbleLeft: offset.left,
        arrowSize: view.arrowSize,
        borderRadius: Number(view.styles.contentContainer.borderRadius ?? 0),
      });
      view.setArrowOffset({ offset: add(arrowOffset, extra.arrowExtraOffset) });
      CVN_SUPERIMPOSER_REF.current?.setOffsetAndStyle({ id, offset });
      // It may have been hidden while the anchor was measured; then it is placed but not shown.
      if (isWanted) CVN_SUPERIMPOSER_REF.current?.show({ id, useOverlay, overlayColor });
    };

    const addBubble = (first: Anchor) => {
      let anchor = first;
      const host = CVN_SUPERIMPOSER_REF.current;
      // Hidden again, or gone, while the anchor was being measured.
      if (!host || !isWanted) {
        // Lets go of the lock, or the next `show` would wait through all its tries.
        isMeasuring = false;
        return;
      }
      const { showArrow, windowSize, ...surroundings } = latest.current;
      const position = computePosition({ ...surroundings, anchor, windowHeight: windowSize.height });
      // The bubbles to replace. They stay in the host until the new one has its layout.
      const earlier = ids;
      const view = createRef<CvnTooltipViewHandle>();

      const onLayout = (event: LayoutChangeEvent) => {
        latest.current.onLayout?.(event);
        if (!view.current) return;
        tooltipViewRef.current = view.current;
        const { layout } = event.nativeEvent;
        // The side chosen at the start is kept when the anchor moves, because the arrow was drawn
        // for that side.
        moveTo = (moved) => {
          anchor = moved;
          if (view.current) place(id, view.current, anchor, layout, position);
        };
        // What had the focus may have closed meanwhile, and moved the anchor.
        measure(moveTo);
        // `forget` puts a new array in `ids` and leaves `earlier` alone, so the loop isn't
        // disturbed.
        for (const old of earlier) {
          CVN_SUPERIMPOSER_REF.current?.remove({ id: old });
          forget(old);
        }
        isMeasuring = false;
      };
      const id = host.add({
        view: (
          <LiveBubble
            ref={view}
            live={live}
            arrowPos={showArrow ? getArrowPosition(position) : ArrowPosition.NONE}
            onClose={hide}
            onLayout={onLayout}
          />
        ),
        removeOnHide: true,
        onTriggeredHide: hide,
      });
      ids = [...earlier, id];
    };

    // Without an anchor view `use` is never called. A coordinate or size that is missing or not a
    // number becomes 0.
    const measure = (use: (anchor: Anchor) => void) =>
      anchorRef.current?.measureInWindow((x, y, width, height) =>
        use({ x: x || 0, y: y || 0, width: width || 0, height: height || 0 }),
      );

    // Tries again on a fresh timer while an earlier measurement runs. After 100 waits it goes
    // ahead regardless, so a measurement that never ends can't block the bubble for good.
    const attempt = (tries: number): true | undefined => {
      if (isMeasuring && tries < MAX_TRIES) {
        setTimeout(() => attempt(tries + 1));
        return undefined;
      }
      isMeasuring = true;
      measure(addBubble);
      return true;
    };

    /** Gives true when the anchor is being measured, nothing when an earlier measurement must end first. */
    const show = () => {
      // Throws on an unsupported position before any flag has changed.
      assertPosition(latest.current.position);
      isWanted = true;
      // Ends the watch of an earlier `show`, so that one watch at most is running.
      stopWatching();
      stopWatching = onceOutOfSight(leave, latest.current.screen);
      const result = attempt(0);
      latest.current.onShow?.();
      return result;
    };

    // An id leaves `ids` only when the host reports the end of its animation. `onHide` is called
    // even if no bubble was up.
    const hide = () => {
      isWanted = false;
      stopWatching();
      for (const id of ids) {
        const onAnimationCallback = () => {
          isMeasuring = false;
          forget(id);
        };
        CVN_SUPERIMPOSER_REF.current?.hide({ id, onAnimationCallback });
      }
      latest.current.onHide?.();
    };

    const isVisible = () => ids.some((id) => CVN_SUPERIMPOSER_REF.current?.isVisible({ id }));

    /** Also for a bubble that is still on its way. */
    const leave = () => {
      // Goes through `hide`, and so calls `onHide`, only if something is to be seen. For a bubble
      // still on its way, clearing `isWanted` is enough to keep it from being shown.
      if (isVisible()) hide();
      isWanted = false;
      stopWatching();
    };

    // Does nothing unless a bubble is wanted, so the effect's run at mount has no result.
    const follow = () => {
      if (isWanted) measure((anchor) => moveTo?.(anchor));
    };

    return { show, hide, isVisible, leave, follow };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the anchor moves when a phone is turned or a window resized
  useEffect(operations.follow, [operations, options.windowSize]);

  return { ...operations, tooltipViewRef };
};
