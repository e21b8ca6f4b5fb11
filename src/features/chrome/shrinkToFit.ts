import type { View } from 'react-native';

/** The platform shrinks the text itself. */
export const shrinkToFit = (_holder: View | null) => {};
