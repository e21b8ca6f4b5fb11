import { Platform } from 'react-native';

/**
 * How much of the page the keyboard hides. Phones make room for it at the root, or through their
 * keyboard-avoiding view; a browser lets it lie over the page.
 */
export const coveredByKeyboard = (keyboardHeight: number) => (Platform.OS === 'web' ? keyboardHeight : 0);
