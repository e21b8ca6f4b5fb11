import { Platform, type ViewProps } from 'react-native';

/** For views around controls that act on a field: in a browser a press would first take the focus from it. */
export const keepFocus = (
  Platform.OS === 'web' ? { onMouseDown: (event: Event) => event.preventDefault() } : {}
) as ViewProps;
