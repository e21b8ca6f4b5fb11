import { Platform } from 'react-native';

/** In a browser a press beside a field ends its focus, and what shows only with the focus goes before the press counts. */
export const keepFocus =
  Platform.OS === 'web' ? { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() } : {};
