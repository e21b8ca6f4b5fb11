import type { View } from 'react-native';

/** Phones have no focus to move. */
export const moveKeyboardTo = (_: View | null) => undefined;
