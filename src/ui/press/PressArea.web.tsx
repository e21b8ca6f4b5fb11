/*
 * Draws a pressable view for the browser from press events alone. The hook turns pointer and key
 * events into the press callbacks and reports the pressed state, which is kept here and given to
 * style and children where these are functions.
 */
import { useState } from 'react';
import { type PressableProps, StyleSheet, View, type ViewProps } from 'react-native';
import usePressEvents from 'react-native-web/dist/modules/usePressEvents';

interface Props extends PressableProps {
  onKeyDown?(event: unknown): void;
  onContextMenu?(event: unknown): void;
}

/**
 * The toolkit's own also follows the mouse and the focus, with a dozen effects for each control. No control of the
 * app looks different for these.
 */
export const PressArea = ({
  delayLongPress,
  disabled,
  onContextMenu,
  onKeyDown,
  onLongPress,
  onPress,
  onPressIn,
  onPressOut,
  style,
  children,
  tabIndex = disabled ? -1 : 0,
  ...rest
}: Props) => {
  const [pressed, setPressed] = useState(false);
  const press = usePressEvents(null, {
    delayLongPress,
    disabled,
    onLongPress,
    onPress,
    onPressChange: setPressed,
    onPressStart: onPressIn,
    onPressEnd: onPressOut,
  });
  const events = {
    ...press,
    // The hook handles this event itself, so the caller's handler runs after it and does not
    // replace it.
    onContextMenu: (event: unknown) => {
      press.onContextMenu(event);
      onContextMenu?.(event);
    },
    onKeyDown: (event: unknown) => {
      press.onKeyDown(event);
      onKeyDown?.(event);
    },
  };
  return (
    <View
      {...(rest as ViewProps)}
      {...events}
      aria-disabled={disabled ?? undefined}
      tabIndex={tabIndex}
      style={[
        disabled ? styles.disabled : styles.enabled,
        typeof style === 'function' ? style({ pressed }) : style,
      ]}
    >
      {typeof children === 'function' ? children({ pressed }) : children}
    </View>
  );
};

/**
 * With box-none a disabled view takes no pointer events itself, while what lies inside it still
 * can.
 */
const styles = StyleSheet.create({
  enabled: { cursor: 'pointer', touchAction: 'manipulation' } as object,
  disabled: { pointerEvents: 'box-none' },
});
