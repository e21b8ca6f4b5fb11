import type { ViewStyle } from 'react-native';

/** As wide as lines stay readable; in wider windows a screen's text and its card stand in the middle. */
export const COLUMN_WIDTH = 600;

export const columnStyle = { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' } satisfies ViewStyle;
