/*
 * Holds the type scale of the app and turns a theme, a text class and a boldness into a style. The
 * boldness first becomes one of five faces; the style is then picked from a record that has every
 * face of that class in that theme. Markup tags take a separate path, through
 * `getTextStyleForTag`, which returns only what a tag adds. Both paths build their theme-dependent
 * styles through `stylesFor`.
 */
import { Platform, StyleSheet, type TextStyle } from 'react-native';
import { MessageXmlTag } from '@/models/markup/tags';
import type { Theme } from '@/ui/theme/themes';
import { stylesFor } from '@/ui/theme/useTheme';
import { Font, FontStyle } from './fonts';

export const TextClass = {
  h1: 'h1',
  h2: 'h2',
  h3: 'h3',
  h4: 'h4',
  h5: 'h5',
  h6: 'h6',
  h7: 'h7',
  p1: 'p1',
  p2: 'p2',
  p3: 'p3',
  p4: 'p4',
  p5: 'p5',
  p6: 'p6',
  p7: 'p7',
} as const;
export type TextClass = (typeof TextClass)[keyof typeof TextClass];

export const TEXT_BOLDNESS = {
  ULTRA_THIN: 100,
  THIN: 200,
  LIGHT: 300,
  REGULAR: 400,
  MEDIUM: 500,
  DEMI_BOLD: 600,
  BOLD: 700,
  HEAVY: 800,
} as const;
export type TEXT_BOLDNESS = (typeof TEXT_BOLDNESS)[keyof typeof TEXT_BOLDNESS];

export const TextEllipsizeMode = {
  HEAD: 'head',
  MIDDLE: 'middle',
  TAIL: 'tail',
  CLIP: 'clip',
} as const;
export type TextEllipsizeMode = (typeof TextEllipsizeMode)[keyof typeof TextEllipsizeMode];

export const TextDecorationLine = {
  NONE: 'none',
  UNDERLINE: 'underline',
  STRIKETHROUGH: 'line-through',
  UNDERLINE_STRIKETHROUGH: 'underline line-through',
} as const;
export type TextDecorationLine = (typeof TextDecorationLine)[keyof typeof TextDecorationLine];

/** Brings a component placed inside a run of text onto the text's line; a browser aligns it itself. */
export const NESTED_TEXT_COMPONENT_SHIFT = Platform.select({ ios: 2.9, android: 5.4, default: 0 });
export const SUPERSCRIPT_SIZE_MOD = 0.6;
/**
 * Takes up no width, yet a line may break at it.
 */
export const ZERO_SPACE_WIDTH_CHAR = '\u200B';

/**
 * Sizes repeat between headings and paragraphs, as with h5 and p1; only h7 also changes spacing
 * and case.
 */
const classShapes: Record<TextClass, TextStyle & { fontSize: number }> = {
  h1: { fontSize: 80 },
  h2: { fontSize: 64 },
  h3: { fontSize: 48 },
  h4: { fontSize: 32 },
  h5: { fontSize: 24 },
  h6: { fontSize: 20 },
  h7: { fontSize: 16, letterSpacing: 1, textTransform: 'uppercase' },
  p1: { fontSize: 24 },
  p2: { fontSize: 20 },
  p3: { fontSize: 16 },
  p4: { fontSize: 14 },
  p5: { fontSize: 12 },
  p6: { fontSize: 10 },
  p7: { fontSize: 8 },
};

/**
 * The weights 100 to 400 are left out on purpose of the fallback: they all end in the regular
 * face.
 */
const faces: Record<number, FontStyle | undefined> = {
  [TEXT_BOLDNESS.MEDIUM]: FontStyle.MEDIUM,
  [TEXT_BOLDNESS.DEMI_BOLD]: FontStyle.DEMIBOLD,
  [TEXT_BOLDNESS.BOLD]: FontStyle.BOLD,
  [TEXT_BOLDNESS.HEAVY]: FontStyle.HEAVY,
};

/**
 * Only exact weights match, with no rounding to the nearest: 600 gives demibold, while 300 and 650
 * both give regular.
 */
export const getFontStyleForBoldness = ({ boldness }: { boldness: number; type?: TextClass }): FontStyle =>
  faces[boldness] ?? FontStyle.REGULAR;

/** "Bold" alone means the demibold face. */
export const getDefaultBoldnessForIsBold = (isBold?: boolean): TEXT_BOLDNESS =>
  isBold ? TEXT_BOLDNESS.DEMI_BOLD : TEXT_BOLDNESS.REGULAR;

export type TextClassStyle = Pick<
  TextStyle,
  'fontFamily' | 'fontWeight' | 'color' | 'letterSpacing' | 'textTransform' | 'includeFontPadding'
> & { fontSize: number };

/**
 * Takes the class first and the theme later, because `stylesFor` expects a function of the theme
 * alone.
 */
const facesOfClass = (type: TextClass) => (theme: Theme) => {
  // The shape is spread after the font, so a class could override a font field, and the colour
  // comes after both.
  const inFace = (face: FontStyle) => ({
    ...Font[face],
    ...classShapes[type],
    color: theme.colors.primaryText,
    // Only Android pads its fonts; elsewhere the field would be an unknown style.
    ...(Platform.OS === 'android' && { includeFontPadding: false }),
  });
  return Object.fromEntries(Object.values(FontStyle).map((face) => [face, inFace(face)])) as Record<
    FontStyle,
    TextClassStyle
  >;
};

/**
 * Built once, so that each class hands `stylesFor` the same function at every call; one made anew
 * per call could not be recognised as the same.
 */
const classes = Object.fromEntries(
  Object.values(TextClass).map((type) => [type, facesOfClass(type)]),
) as Record<TextClass, ReturnType<typeof facesOfClass>>;

/**
 * For a class outside the table the record is empty, so the lookup of a face gives undefined
 * instead of throwing. It is a single constant for the same reason as the functions above.
 */
const unknownClass = () => ({}) as Record<FontStyle, TextClassStyle>;

/** The same record for the same theme, class and boldness: every text of the app asks for one. */
export const textClassStyles = (
  theme: Theme,
  type: TextClass,
  boldness: number = TEXT_BOLDNESS.REGULAR,
): TextClassStyle =>
  stylesFor(theme, classes[type] ?? unknownClass)[getFontStyleForBoldness({ boldness, type })];

/**
 * These need no theme, and `drawSegments` relies on that when it caches merged styles. The entry
 * for b resolves to weight 600, not 700.
 */
const tagStyles: Record<string, TextStyle | undefined> = StyleSheet.create({
  [MessageXmlTag.B]: Font[getFontStyleForBoldness({ boldness: getDefaultBoldnessForIsBold(true) })],
  [MessageXmlTag.I]: { fontStyle: 'italic' },
  [MessageXmlTag.S]: { textDecorationLine: TextDecorationLine.STRIKETHROUGH },
  [MessageXmlTag.U]: { textDecorationLine: TextDecorationLine.UNDERLINE },
});

/**
 * Tints for mentions and amounts that are drawn as text; they differ between light and dark, so
 * they cannot join the fixed table.
 */
const elementStyles = ({ colors }: Theme) => ({
  [MessageXmlTag.AGENT]: { backgroundColor: colors.secondaryBackgroundHighlighted },
  [MessageXmlTag.IMPACT]: { backgroundColor: colors.primaryBackgroundHighlighted },
});

/** What a tag of the message markup adds to the style of its text; nothing for most tags. */
export const getTextStyleForTag = (args: {
  tag: string;
  theme: Theme;
  textType?: TextClass;
}): TextStyle | undefined => {
  const ofElements: Record<string, TextStyle | undefined> = stylesFor(args.theme, elementStyles);
  // The themed tints are tried first, then the fixed styles; a tag in neither table, such as the
  // score's, gives undefined.
  return ofElements[args.tag] ?? tagStyles[args.tag];
};
