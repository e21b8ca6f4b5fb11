import { NavigationBar } from 'expo-navigation-bar';

/** Android draws its buttons over the app, and has to be told on what they stand. */
export const setNavigationButtons = (standOnDark: boolean) =>
  NavigationBar.setStyle(standOnDark ? 'light' : 'dark');
