import type { Insets } from 'react-native';

/**
 * Browsers know no hit slop: a clear layer behind the content, larger than its parent, takes the touches.
 * A bare element and no component, as a long chat has one behind every mention and small button.
 */
export const hitArea = ({ top = 0, bottom = 0, left = 0, right = 0 }: Insets) => (
  <span
    aria-hidden
    style={{ position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right }}
  />
);
