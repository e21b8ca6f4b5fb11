import { Platform, type TextStyle } from 'react-native';

/** One family whose weight picks the face; Android alone has a family per face. */
const family = (face: string) =>
  Platform.select({
    android: `Avenir Next${face}`,
    web: '"Avenir Next", System',
    default: 'Avenir Next',
  });

export const BASIC_FONT = family('');
export const MEDIUM_FONT = family('-Medium');
export const DEMIBOLD_FONT = family('-DemiBold');
export const BOLD_FONT = family('-Bold');
export const HEAVY_FONT = family('-Heavy');

export const FontStyle = {
  REGULAR: 'regular',
  MEDIUM: 'medium',
  DEMIBOLD: 'demibold',
  BOLD: 'bold',
  HEAVY: 'heavy',
} as const;
export type FontStyle = (typeof FontStyle)[keyof typeof FontStyle];

export const Font = {
  [FontStyle.REGULAR]: { fontFamily: BASIC_FONT, fontWeight: '400' },
  [FontStyle.MEDIUM]: { fontFamily: MEDIUM_FONT, fontWeight: '500' },
  [FontStyle.DEMIBOLD]: { fontFamily: DEMIBOLD_FONT, fontWeight: '600' },
  [FontStyle.BOLD]: { fontFamily: BOLD_FONT, fontWeight: '700' },
  [FontStyle.HEAVY]: { fontFamily: HEAVY_FONT, fontWeight: '800' },
} satisfies Record<FontStyle, TextStyle>;
