import type { Insets } from 'react-native';

/** The toolkit's pressable widens its own touch area. */
export const hitArea = (_: Insets) => null;
