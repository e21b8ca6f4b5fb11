import type { MouseEvent, PointerEvent } from 'react';
import { keepPress } from '@/ui/press/keepPress';
import type { LinkProps } from './Link';

const LONG_PRESS_MS = 500;

// There is one pointer that presses, so all links share its state.
let timer: ReturnType<typeof setTimeout> | undefined;
let wasLongPress = false;

const endPress = () => clearTimeout(timer);

const opensElsewhere = (event: MouseEvent) => event.metaKey || event.ctrlKey || event.shiftKey;

/** A true link, which browsers show, copy, and open in another tab when asked to. */
export const Link = ({ href, color, children, onPress, onLongPress }: LinkProps) => {
  const startPress = () => {
    endPress();
    wasLongPress = false;
    timer = setTimeout(() => {
      wasLongPress = true;
      onLongPress?.();
    }, LONG_PRESS_MS);
  };
  const click = (event: MouseEvent) => {
    event.stopPropagation();
    if (opensElsewhere(event)) return;
    event.preventDefault();
    if (!wasLongPress) onPress();
    wasLongPress = false;
  };
  // On a touch screen the system's own menu would cut the long press short.
  const keepSystemMenuAway = (event: MouseEvent) => {
    if ((event.nativeEvent as globalThis.PointerEvent).pointerType === 'touch') event.preventDefault();
  };
  const longPress = onLongPress && {
    onPointerDown: (event: PointerEvent) => {
      if (event.button === 0) startPress();
    },
    onPointerUp: endPress,
    onPointerLeave: endPress,
    onPointerCancel: endPress,
    onContextMenu: keepSystemMenuAway,
    ...keepPress,
  };
  return (
    <a
      href={href}
      rel="noreferrer"
      draggable={false}
      style={{
        color,
        // Its colour alone doesn't stand out from the text on every ground.
        textDecoration: 'underline 1px',
        textUnderlineOffset: '0.15em',
        // Small buttons beside the text take touches over it, but not the link's own.
        position: 'relative',
        zIndex: 2,
      }}
      onClick={click}
      {...longPress}
    >
      {children}
    </a>
  );
};
