import { Platform, type TextStyle } from 'react-native';

/**
 * One family, whose weight picks the face. Only Apple's systems have Avenir Next; the others get Nunito Sans, from
 * `app.json` and `public/index.html`.
 */
export const BASIC_FONT = Platform.select({
  android: 'Nunito Sans',
  web: '"Avenir Next", "Nunito Sans", "Nunito Sans Stand-in", System',
  default: 'Avenir Next',
});
export const MEDIUM_FONT = BASIC_FONT;
export const DEMIBOLD_FONT = BASIC_FONT;
export const BOLD_FONT = BASIC_FONT;
export const HEAVY_FONT = BASIC_FONT;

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
