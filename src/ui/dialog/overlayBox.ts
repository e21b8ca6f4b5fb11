import type { ViewStyle } from 'react-native';

/** For an overlay whose width does not depend on its texts: as wide as a phone, with some space at the sides. */
export const overlayBox: ViewStyle = { width: '90%', maxWidth: 400, maxHeight: '95%', marginHorizontal: 0 };
