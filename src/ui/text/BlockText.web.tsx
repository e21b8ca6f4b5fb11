import { type KeyboardEvent, type MouseEvent, useEffect, useRef } from 'react';
import { type GestureResponderEvent, Text as NativeText, type TextProps } from 'react-native';

const LONG_PRESS_MS = 500;

/** The toolkit's text knows only a click in the browser: long presses and the keyboard are added here. */
const PressableText = ({ onPress, onLongPress, onPressIn, onPressOut, role, ...rest }: TextProps) => {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const wasLongPress = useRef(false);
  useEffect(() => () => clearTimeout(timer.current), []);

  const begin = (event: GestureResponderEvent) => {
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
    event.stopPropagation();
    if (!wasLongPress.current) onPress?.(event as unknown as GestureResponderEvent);
    wasLongPress.current = false;
  };
  const pressWithKey = (event: KeyboardEvent) => {
    // A button is an element of its own, which the browser clicks itself.
    if (!role || role === 'button' || event.key !== 'Enter') return;
    event.preventDefault();
    onPress?.(event as unknown as GestureResponderEvent);
  };

  const webProps = {
    onStartShouldSetResponder: () => true,
    onResponderGrant: begin,
    onResponderRelease: end,
    onResponderTerminate: end,
    role,
    ...(onPress && { onClick: click }),
    // A text without a role only widens a control beside it, for those who point.
    ...(onPress &&
      role !== 'none' && {
        onKeyDown: pressWithKey,
        role: role ?? ('button' as const),
        tabIndex: 0 as const,
      }),
  };
  return <NativeText {...rest} {...webProps} />;
};

export const BlockText = (props: TextProps) => {
  const isPressable = props.onPress || props.onLongPress || props.onPressIn || props.onPressOut;
  return isPressable ? <PressableText {...props} /> : <NativeText {...props} />;
};
