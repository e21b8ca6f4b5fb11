/*
 * Defines the colours of the light and the dark theme. Fixed colours come first, gradients are
 * built from them, and roles such as text and background then point to one or the other. Both
 * themes start from the same shared set and differ in their roles and in a few shared colours that
 * the dark one replaces. Types derived from the light theme tell which names a theme must have.
 */
import { ThemeOption } from '@/base/enums';

/**
 * Most names run from darkest to lightest around a base colour. The eight digits of
 * `backgroundOverlay` include the opacity: CC is 204 of 255, or 80 percent.
 */
const palette = {
  placeholder: '#6C8A9A',
  line: '#D6D8E7',
  disabled: '#C4CBCF',
  inputBackground: '#EDF3FC',
  inputBackgroundDisabled: '#F5F5F5',
  backgroundOverlay: '#1C1C1CCC',

  blackDarkest: '#252227',
  blackDarker: '#2E2C33',
  black: '#38343C',
  blackLighter: '#403C44',
  blackLightest: '#4C4751',
  black2Darker: '#1C1C1C',
  black2: '#2A2A2A',
  black2Lightest: '#313131',
  black2Lighter: '#3F3F3F',
  white: '#FFFFFF',

  grayDarkest: '#595959',
  grayDarker: '#979797',
  gray: '#C4C4C4',
  grayLighter: '#DCDCDC',
  grayLightest: '#EDEDED',
  gray2: '#7896A7',
  gray2Lightest: '#F4F4F5',
  grayPurple: '#534D58',

  blueDarkest: '#014562',
  blueDarker: '#0587BE',
  blue: '#09B5FF',
  blue2: '#0085FF',
  blueLighter: '#8AE3FF',
  blueLightest: '#D8FCFF',

  greenDarkest: '#016452',
  greenDarker: '#06A386',
  green: '#18E4BF',
  greenLighter: '#AAF9DC',
  greenLightest: '#CCFFF0',
  green2Darker: '#09BD67',
  green2: '#0BDE78',
  /** A blue in spite of its name; screens rely on it. */
  green2Lighter: '#09B5FF',

  redDarkest: '#8B0928',
  redDarker: '#C60936',
  red: '#F40D44',
  redLighter: '#FF94AD',
  redLightest: '#FFD0DB',

  orangeDarkest: '#7E3906',
  orangeDarker: '#C66016',
  orange: '#FF8832',
  orangeLighter: '#FFD7A8',
  orangeLightest: '#FFEEDF',
  orange2Lighter: '#FFB62A',

  yellowDarkest: '#726504',
  yellowDarker: '#CABC2C',
  yellow: '#FFF161',
  yellowLighter: '#FFF8AE',
  yellowLightest: '#FCF9DF',
  yellow2Darker: '#ECD919',

  purpleDarkest: '#3E006E',
  purpleDarker: '#7629B3',
  purple: '#A150E1',
  purpleLighter: '#C896EF',
  purpleLightest: '#EDD8FE',

  brownDarkest: '#573A21',
  brownDarker: '#906743',
  brown: '#BF8C60',
  brownLighter: '#E2C0A2',
  brownLightest: '#FBEADA',
};

/** First stop first. */
export type Gradient = readonly string[];

/**
 * `satisfies` checks each entry as a gradient but keeps the exact names, from which the theme's
 * type is built.
 */
const gradients = {
  orangeGradient: ['#E88F5F', '#EFB18F'],
  yellowGradient: ['#F9EC77', '#FBF4AD'],
  brownGradient: ['#77695D', '#B5A89E'],
  lightGradient: ['#E7FFF8', '#EAFAFB', '#F6EAFB'],
  greenGradient: [palette.green, '#04CEA9'],
  blueGradient: [palette.blue, '#0998FF'],
  redGradient: [palette.red, '#D20234'],
  purpleGradient: [palette.purple, '#9348CE'],
  primaryGradient: [palette.green, palette.blue],
  secondaryGradient: [palette.blue, palette.purple],
  tertiaryGradient: ['#FF5209', '#FF9C09'],
  impactGradient: [palette.green, palette.blue, palette.purple],
} satisfies Record<string, Gradient>;

/**
 * Spread first in both themes, so that what follows can replace it; the dark theme does so with
 * `disabled`, `line` and the input backgrounds. The two start colours repeat the first stop of
 * their gradients by hand, so a change to one of those stops has to be made here too.
 */
const shared = {
  ...palette,
  ...(gradients as Record<keyof typeof gradients, Gradient>),
  primaryGradientStart: palette.green,
  impactGradientStart: palette.green,
  link: palette.blue,
};

/**
 * These names set what the dark theme must supply: a role added here and not there fails the type
 * check. A colour in `shared` gives no such warning, and the dark theme silently takes over its
 * light value.
 */
const lightRoles = {
  primaryText: palette.black,
  primaryIcon: palette.black,
  primaryBackground: palette.white,
  primaryBackgroundHighlighted: palette.blueLightest,
  primaryTextInverse: palette.white,
  primaryIconInverse: palette.white,
  primaryBackgroundInverse: palette.black,
  secondaryBackground: palette.gray2Lightest,
  secondaryBackgroundHighlighted: palette.greenLightest,
  grayBackground: palette.grayLighter,
  grayBackgroundHighlighted: palette.gray,
  divider: palette.grayLightest,
};

/**
 * Derived from the values, so a new colour needs no separate declaration.
 */
export type ThemeColors = typeof shared & typeof lightRoles;

/** The colours that hold one value, as opposed to the gradients. */
export type ColorName = {
  /**
   * Maps a name to itself or to `never`, which vanishes from the union: `link` is a string and
   * stays, `primaryGradient` is a list and drops out.
   */
  [Name in keyof ThemeColors]: ThemeColors[Name] extends string ? Name : never;
}[keyof ThemeColors];

export interface Theme {
  /**
   * Tells the themes apart without comparing colours; it equals the key of the record in `THEMES`.
   */
  key: ThemeOption;
  colors: ThemeColors;
}

/** Styles are kept per theme record, so these records never change once built. */
export const THEMES: Record<ThemeOption, Theme> = {
  [ThemeOption.LIGHT]: { key: ThemeOption.LIGHT, colors: { ...shared, ...lightRoles } },
  [ThemeOption.DARK]: {
    key: ThemeOption.DARK,
    colors: {
      ...shared,
      primaryText: palette.white,
      primaryIcon: palette.white,
      primaryBackground: palette.black2,
      primaryBackgroundHighlighted: palette.blueDarkest,
      primaryTextInverse: palette.black2,
      primaryIconInverse: palette.black2,
      primaryBackgroundInverse: palette.white,
      secondaryBackground: palette.black2Lighter,
      secondaryBackgroundHighlighted: palette.greenDarkest,
      grayBackground: palette.grayDarker,
      grayBackgroundHighlighted: palette.grayDarkest,
      divider: palette.black2Lighter,
      disabled: palette.black2Lighter,
      inputBackground: palette.black2Lighter,
      inputBackgroundDisabled: palette.black2Lightest,
      line: palette.black2Lighter,
    },
  },
};
