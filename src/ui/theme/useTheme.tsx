import { type ComponentType, createContext, type ReactNode, useContext } from 'react';
import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { ThemeOption } from '@/base/enums';
import { THEMES, type Theme } from './themes';

const ThemeContext = createContext(THEMES[ThemeOption.LIGHT]);

export const ThemeProvider = ({ theme, children }: { theme: Theme; children?: ReactNode }) => (
  <ThemeContext.Provider value={theme}>{children}</ThemeContext.Provider>
);

/** The theme of the nearest provider above; the light one where there is none. */
export const useTheme = (): Theme => useContext(ThemeContext);

export const useThemeOptionIsDark = (): boolean => useTheme().key === ThemeOption.DARK;

const themesWithFlag = {
  [ThemeOption.LIGHT]: { theme: THEMES[ThemeOption.LIGHT], isDark: false },
  [ThemeOption.DARK]: { theme: THEMES[ThemeOption.DARK], isDark: true },
};

/** One record per theme, so that whoever depends on it does not draw again for nothing. */
export const useThemeAndThemeOptionIsDark = (): { theme: Theme; isDark: boolean } =>
  themesWithFlag[useTheme().key];

/** For components that take the theme as a property. */
export const withTheme = <Props extends { theme: Theme }>(Component: ComponentType<Props>) => {
  const Themed = (props: Omit<Props, 'theme'>) => <Component {...(props as Props)} theme={useTheme()} />;
  Themed.displayName = `withTheme(${Component.displayName ?? Component.name})`;
  return Themed;
};

type Styles = Record<string, ViewStyle | TextStyle | ImageStyle>;
type StyleFactory<Sheet extends Styles> = (theme: Theme, isDark: boolean) => Sheet;

const sheets = { light: new WeakMap<object, Styles>(), dark: new WeakMap<object, Styles>() };

/** The style sheet that a factory gives for a theme, built once for the whole app. */
export const stylesFor = <Sheet extends Styles>(theme: Theme, factory: StyleFactory<Sheet>): Sheet => {
  const ofTheme = sheets[theme.key];
  const known = ofTheme.get(factory) as Sheet | undefined;
  if (known) return known;
  const sheet = StyleSheet.create(factory(theme, theme.key === ThemeOption.DARK));
  ofTheme.set(factory, sheet);
  return sheet;
};

/**
 * The styles of a component in the current theme.
 * Declare the factory outside the component: a new function builds a new sheet.
 */
export const useStyles = <Sheet extends Styles>(factory: StyleFactory<Sheet>): Sheet =>
  stylesFor(useTheme(), factory);
