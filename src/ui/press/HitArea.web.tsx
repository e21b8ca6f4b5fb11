import type { Insets } from 'react-native';

/**
 * Browsers know no hit slop: a clear layer behind the content, larger than its parent, takes the touches.
 * A bare element, as there is one behind every mention in a long chat.
 */
export const HitArea = ({ slop: { top = 0, bottom = 0, left = 0, right = 0 } }: { slop: Insets }) => (
  <span
    aria-hidden
    style={{ position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right }}
  />
);
