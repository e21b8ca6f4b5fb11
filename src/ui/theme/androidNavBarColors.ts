import { setNavigationButtons } from '@/base/device/navigationBar';
import { IS_PLATFORM_ANDROID } from '@/base/settings';

interface NavBarColors {
  light: string;
  dark: string;
}

interface Options {
  color?: string | null;
  colorDark?: string | null;
  isDark?: boolean;
  animated?: boolean;
}

let initial: NavBarColors | undefined;
let current: NavBarColors | undefined;

/**
 * Remembers which colours the system's navigation bar stands on. Android draws that bar over the app, without
 * a colour of its own: what colours it is the view that reaches the lower edge of the screen.
 */
export const setAndroidNavBarColors = ({ color, colorDark, isDark = false }: Options) => {
  if (!IS_PLATFORM_ANDROID || !color) return;
  current = { light: color, dark: colorDark || color };
  initial ??= current;
  setNavigationButtons(isDark);
};

/** Those of the first call, to which screens return. */
export const getInitialAndroidNavBarColors = () => initial;

export const getCurrentAndroidNavBarColors = () => current;
