import { useSelector } from 'react-redux';
import { ThemeOption } from '@/base/enums';
import { DarkMode } from '@/runtime/appInfo/actions';
import { darkMode } from '@/runtime/appInfo/persistedSelectors';
import { useColorScheme } from './useColorScheme';

/** What the user chose, or the system's scheme where the choice is left to it. */
export const useThemeOption = (): ThemeOption => {
  const setting = useSelector(darkMode);
  const scheme = useColorScheme();
  const isDark = setting === DarkMode.AUTO ? scheme === 'dark' : setting === DarkMode.DARK;
  return isDark ? ThemeOption.DARK : ThemeOption.LIGHT;
};
