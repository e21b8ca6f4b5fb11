/*
 * Adds long presses, key presses and link behaviour to a text in the browser. A press starts a
 * timer, its release or loss stops the timer, and the click that follows calls `onPress` only if
 * the timer hasn't fired.
 */
import { type KeyboardEvent, type MouseEvent, useEffect, useRef } from 'react';
import { type GestureResponderEvent, Text as NativeText } from 'react-native';
import type { PressableTextProps } from './PressableText';

const LONG_PRESS_MS = 500;

const opensElsewhere = (event: MouseEvent) => event.metaKey || event.ctrlKey || event.shiftKey;

/** The toolkit's text knows only a click in the browser: long presses and the keyboard are added here. */
export const PressableText = ({
  href,
  onPress,
  onLongPress,
  onPressIn,
  onPressOut,
  ...rest
}: PressableTextProps) => {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const wasLongPress = useRef(false);
  // A text removed while it is held must not report a long press afterwards.
  useEffect(() => () => clearTimeout(timer.current), []);

  const begin = (event: GestureResponderEvent) => {
    // A long press that ended without a click would otherwise swallow the next one.
    wasLongPress.current = false;
    onPressIn?.(event);
    if (!onLongPress) return;
    timer.current = setTimeout(() => {
      wasLongPress.current = true;
      onLongPress(event);
    }, LONG_PRESS_MS);
  };
  const end = (event: GestureResponderEvent) => {
    clearTimeout(timer.current);
    onPressOut?.(event);
  };
  const click = (event: MouseEvent) => {
    // Returning before `preventDefault` leaves the new tab or window to the browser.
    if (href && opensElsewhere(event)) return;
    event.preventDefault();
    // A pressable around this text would otherwise take the same click.
    event.stopPropagation();
    if (!wasLongPress.current) onPress?.(event as unknown as GestureResponderEvent);
    wasLongPress.current = false;
  };
  const pressWithKey = (event: KeyboardEvent) => {
    // The browser clicks links itself.
    if (href || !onPress || (event.key !== 'Enter' && event.key !== ' ')) return;
    // Space would scroll the page as well.
    event.preventDefault();
    onPress(event as unknown as GestureResponderEvent);
  };

  const webProps = {
    href,
    onClick: click,
    onKeyDown: pressWithKey,
    // The system's own menu would end the long press on a touch screen; a mouse keeps it.
    onContextMenu: (event: MouseEvent<Element, PointerEvent>) => {
      if (onLongPress && event.nativeEvent.pointerType === 'touch') event.preventDefault();
    },
    onStartShouldSetResponder: () => true,
    onResponderGrant: begin,
    onResponderRelease: end,
    onResponderTerminate: end,
    ...(!href && onPress && { role: 'button' as const, tabIndex: 0 as const }),
  };
  // `rest` comes last, so a role given by the caller replaces the button role set above.
  return <NativeText {...webProps} {...rest} />;
};
