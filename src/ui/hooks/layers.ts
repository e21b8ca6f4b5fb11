import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Later layers lie above earlier ones of their level. */
export const LayerLevel = {
  /** Part of a screen: what the layer does not handle is left to the navigators. */
  SCREEN: 0,
  /** A window above all screens. */
  WINDOW: 1,
  /** What must be seen whatever else is open. */
  ALERT: 2,
} as const;
export type LayerLevel = (typeof LayerLevel)[keyof typeof LayerLevel];

export interface LayerOptions {
  isActive?: boolean;
  level?: LayerLevel;
  /** A view that keeps the focus to itself while the layer is active. */
  container?: RefObject<View | null>;
  /** Only helps with what is being typed: the browser's back button passes it over. */
  isTypingAid?: boolean;
  /** Escape, or the back button. */
  onEscape?(): void;
}
