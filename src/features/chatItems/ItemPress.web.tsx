import { type MouseEvent, type PointerEvent, type TouchEvent, useEffect, useRef } from 'react';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import type { ItemPressProps } from './ItemPress';
import { TOUCHABLE_ACTIVE_OPACITY } from './sizes';

const LONG_PRESS_MS = 500;
/** A finger that starts to scroll shouldn't make the item flicker. */
const DIM_AFTER_MS = 120;
const STILL = 8;

/** Fields and links have menus of their own. Dialogs that the item opened tell it of their events too. */
const isOnItem = ({ target, currentTarget }: MouseEvent) =>
  target instanceof Element && currentTarget.contains(target) && !target.closest('a,input,textarea');

/** A finger that is lifted clicks what is under it by then: after a long press, an entry of the menu. */
const spareWhatCameUp = (event: TouchEvent) => {
  const { currentTarget: item, target, changedTouches, cancelable } = event;
  const touch = changedTouches[0];
  if (!touch || !cancelable || !item.contains(target as Node)) return;
  if (!item.contains(document.elementFromPoint(touch.clientX, touch.clientY))) event.preventDefault();
};

/**
 * A bare element: the item holds buttons, so it can't be one, and its text must stay selectable.
 * The menu comes by a held finger or button, and by the right button.
 */
export const ItemPress = ({ disabled, onLongPress, children }: ItemPressProps) => {
  const letGo = useRef<() => void>(undefined);
  const wasHeld = useRef(false);
  useEffect(() => () => letGo.current?.(), []);

  const hold = (event: PointerEvent<HTMLElement>) => {
    letGo.current?.();
    wasHeld.current = false;
    if (event.button !== 0 || !isOnItem(event) || (event.target as Element).closest('button,[role="link"]'))
      return;
    const { currentTarget: element, clientX, clientY, pointerType } = event;
    const listening = new AbortController();
    const timers = [
      setTimeout(() => {
        if (pointerType !== 'mouse') element.style.opacity = String(TOUCHABLE_ACTIVE_OPACITY);
      }, DIM_AFTER_MS),
      setTimeout(() => {
        end();
        wasHeld.current = true;
        onLongPress();
      }, LONG_PRESS_MS),
    ];
    const end = () => {
      timers.forEach(clearTimeout);
      listening.abort();
      element.style.opacity = '';
    };
    letGo.current = end;
    const { signal } = listening;
    window.addEventListener('pointerup', end, { signal });
    window.addEventListener('pointercancel', end, { signal });
    window.addEventListener(
      'pointermove',
      (moved) => Math.hypot(moved.clientX - clientX, moved.clientY - clientY) > STILL && end(),
      { signal },
    );
  };

  const openMenu = (event: MouseEvent) => {
    if (!isOnItem(event) || window.getSelection()?.toString()) return;
    event.preventDefault();
    letGo.current?.();
    // Android tells of a held finger in this way as well.
    if (!wasHeld.current) onLongPress();
    wasHeld.current = false;
  };

  const handlers = !disabled && {
    onPointerDown: hold,
    onTouchEndCapture: spareWhatCameUp,
    onContextMenu: openMenu,
    onClick: (event: MouseEvent) => isOnItem(event) && Keyboard.dismiss(),
  };
  return <div {...handlers}>{children}</div>;
};
