import type { View } from 'react-native';

/** The control is about to go. A browser then needs another place for its focus; phones have none to lose. */
export const keepFocusInList = (_control: View | null) => {};
