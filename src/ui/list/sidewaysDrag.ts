import type { GestureResponderEvent, ViewStyle } from 'react-native';

// On phones scroll views claim their own touches, and there is no mouse to mind.
export const pansUpAndDown: ViewStyle | undefined = undefined;
export const isMeantForContent = (_start: GestureResponderEvent) => false;
export const dropSelection = () => {};
export const swallowClick = () => {};
