/*
 * Zooms and moves a picture in the browser by pointer, wheel and keyboard. Each input becomes a
 * function from the old zoom to the new one, and all of them pass through change, which keeps the
 * result within the frame before it is stored. The stored zoom is drawn as a CSS transform, and
 * whether it exceeds MIN_SCALE decides about panning keys, touch handling and what the viewer is
 * told.
 */
import { type PointerEvent, useEffect, useRef, useState } from 'react';
import { t } from '@/base/strings';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { forgetPicture, useShownUrl } from '../useShownUrl';
import type { ContentProps } from './contentProps';
import { useDialogKeys } from './useDialogKeys';
import { keepInFrame, MIN_SCALE, type Point, panBy, UNZOOMED, type Zoom, zoomAt } from './zoom';

const KEY_FACTOR = 1.5;
const KEY_STEP = 80;
/** Points that the wheel turns to double the size; a pinch on a touchpad reports far fewer. */
const WHEEL_DOUBLING = 300;
/**
 * Stands in for the wheel's value when ctrlKey is set, which is how browsers report a touchpad
 * pinch.
 */
const TOUCHPAD_DOUBLING = 70;
/**
 * In pixels, added up along the whole path, so a finger that wanders and comes back is no tap.
 */
const TAP_SLACK = 8;
const DOUBLE_TAP_TIME = 300;

type Change = (zoom: Zoom) => Zoom;

/**
 * UNZOOMED also serves as the point to zoom at, since it has an x and a y. The '=' is there
 * because it shares a key with '+' on many keyboards.
 */
const zoomKeys: Record<string, Change | undefined> = {
  '+': (zoom) => zoomAt(zoom, KEY_FACTOR, UNZOOMED),
  '=': (zoom) => zoomAt(zoom, KEY_FACTOR, UNZOOMED),
  '-': (zoom) => zoomAt(zoom, 1 / KEY_FACTOR, UNZOOMED),
  '0': () => UNZOOMED,
};
/**
 * The picture moves against the arrow: ArrowRight shifts it by -80, which brings its right part
 * into view.
 */
const panKeys: Record<string, Change | undefined> = {
  ArrowLeft: (zoom) => panBy(zoom, KEY_STEP, 0),
  ArrowRight: (zoom) => panBy(zoom, -KEY_STEP, 0),
  ArrowUp: (zoom) => panBy(zoom, 0, KEY_STEP),
  ArrowDown: (zoom) => panBy(zoom, 0, -KEY_STEP),
};

/**
 * Measures from the middle of the frame. With left 100 and width 400, a clientX of 350 gives 350 -
 * 100 - 200 = 50.
 */
const pointIn = (frame: Element, { clientX, clientY }: { clientX: number; clientY: number }): Point => {
  const { left, top, width, height } = frame.getBoundingClientRect();
  return { x: clientX - left - width / 2, y: clientY - top - height / 2 };
};

const distance = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y);

/** One pointer drags, two pinch, and one that hardly moves taps. */
const usePointers = (change: (how: Change) => void, onTap?: () => void) => {
  // Lives in a ref, as moves come often and none of this is drawn.
  const gesture = useRef({ pointers: new Map<number, Point>(), travelled: 0, tappedAt: 0 });
  const forget = ({ pointerId }: PointerEvent) => gesture.current.pointers.delete(pointerId);
  return {
    onPointerDown: (event: PointerEvent) => {
      // Other mouse buttons are not recorded, so their moves and releases find no pointer below
      // and do nothing.
      if (event.button !== 0) return;
      const { pointers } = gesture.current;
      // Keeps the moves and the release coming here when the pointer leaves the frame during a
      // drag.
      event.currentTarget.setPointerCapture(event.pointerId);
      pointers.set(event.pointerId, pointIn(event.currentTarget, event));
      // A second finger rules out a tap until a new gesture begins with one finger, so lifting the
      // fingers after a pinch taps nothing.
      gesture.current.travelled = pointers.size > 1 ? Number.POSITIVE_INFINITY : 0;
    },
    onPointerMove: (event: PointerEvent) => {
      const { pointers } = gesture.current;
      const from = pointers.get(event.pointerId);
      if (!from) return;
      const to = pointIn(event.currentTarget, event);
      // Has to come before the new point is stored: the search goes by identity, and would
      // otherwise take this pointer's own new point for the other finger.
      const other = [...pointers.values()].find((point) => point !== from);
      pointers.set(event.pointerId, to);
      gesture.current.travelled += distance(from, to);
      // The resting finger is the fixed point. If the distance grows from 100 to 150, the factor
      // is 1.5; two fingers on one spot count as 1 apart, to avoid dividing by zero.
      if (other) change((zoom) => zoomAt(zoom, distance(to, other) / (distance(from, other) || 1), other));
      else change((zoom) => panBy(zoom, to.x - from.x, to.y - from.y));
    },
    onPointerUp: (event: PointerEvent) => {
      if (!forget(event) || gesture.current.travelled > TAP_SLACK) return;
      // A second tap within 300 ms resets the zoom. Both taps still reach onTap, so whatever it
      // toggles ends as it began.
      if (event.timeStamp - gesture.current.tappedAt < DOUBLE_TAP_TIME) change(() => UNZOOMED);
      gesture.current.tappedAt = event.timeStamp;
      onTap?.();
    },
    onPointerCancel: forget,
  };
};

export const ZoomableImage = ({ url, onPress, onLoad, onError, onZoomChange }: ContentProps) => {
  const frame = useRef<HTMLDivElement>(null);
  const image = useRef<HTMLImageElement>(null);
  const [{ scale, x, y }, setZoom] = useState(UNZOOMED);
  const isZoomed = scale > MIN_SCALE;
  // The cleanup reports false both when the picture shrinks back and when the page goes away
  // enlarged; without it the viewer would stay locked against swiping.
  useEffect(() => {
    if (!isZoomed) return;
    onZoomChange?.(true);
    return () => onZoomChange?.(false);
  }, [isZoomed, onZoomChange]);

  const change = useStableCallback((how: Change) => {
    // Before the picture has loaded its natural width is 0, and there is nothing to measure the
    // limits by.
    if (!frame.current || !image.current?.naturalWidth) return;
    const picture = { width: image.current.naturalWidth, height: image.current.naturalHeight };
    const room = frame.current.getBoundingClientRect();
    // Works from the latest zoom, so several events before one redraw add up.
    setZoom((zoom) => keepInFrame(how(zoom), picture, room));
  });
  const pointerHandlers = usePointers(change, onPress);

  // Arrows are taken only while enlarged. At normal size the answer is false, which leaves them
  // for turning pages.
  const onKey = (key: string) => {
    const how = zoomKeys[key] ?? (isZoomed ? panKeys[key] : undefined);
    if (how) change(how);
    return Boolean(how);
  };
  useDialogKeys(frame, onKey, true);

  // React's own listeners are passive, and could not keep the browser from zooming or turning the page.
  useEffect(() => {
    const element = frame.current;
    if (!element) return;
    const listening = new AbortController();
    const options = { passive: false, signal: listening.signal };
    const onWheel = (event: WheelEvent) => {
      // A mostly sideways turn of the wheel is left to the browser, for scrolling between pages.
      if (Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
      event.preventDefault();
      // Turning by -300 gives 2 ** 1, double the size, and 300 gives half. Equal turns back and
      // forth therefore cancel out.
      const factor = 2 ** (-event.deltaY / (event.ctrlKey ? TOUCHPAD_DOUBLING : WHEEL_DOUBLING));
      const at = pointIn(element, event);
      change((zoom) => zoomAt(zoom, factor, at));
    };
    const keepPinch = (event: TouchEvent) => {
      // Stops the browser's own pinch zoom. A move that is no longer cancelable belongs to a
      // scroll already under way.
      if (event.touches.length > 1 && event.cancelable) event.preventDefault();
    };
    element.addEventListener('wheel', onWheel, options);
    element.addEventListener('touchmove', keepPinch, options);
    // Takes off both listeners at once, through the signal they share.
    return () => listening.abort();
  }, [change]);

  return (
    <div
      ref={frame}
      {...pointerHandlers}
      style={{ ...filling, touchAction: isZoomed ? 'none' : 'pan-x', cursor: isZoomed ? 'grab' : undefined }}
    >
      <img
        ref={image}
        src={useShownUrl(url) ?? undefined}
        alt={t('media_image')}
        draggable={false}
        onLoad={onLoad}
        onError={() => {
          // Drops the shared copy that failed to draw, so that a retry fetches the picture again
          // and does not get the same copy.
          forgetPicture(url);
          onError();
        }}
        style={{ ...filling, objectFit: 'contain', transform: `translate(${x}px, ${y}px) scale(${scale})` }}
      />
    </div>
  );
};

const filling = { position: 'absolute', width: '100%', height: '100%', userSelect: 'none' } as const;
