/*
 * Maps each dark mode choice to its name and its subtext, both looked up through `t` once, when
 * the module loads.
 */
import { t } from '@/base/strings';
import { DarkMode } from './actions';

export const DARK_MODE_TO_NAME: Record<DarkMode, string> = {
  [DarkMode.AUTO]: t('dark_mode_auto'),
  [DarkMode.DARK]: t('dark_mode_dark'),
  [DarkMode.LIGHT]: t('dark_mode_light'),
};

export const DARK_MODE_TO_SUBTEXT: Record<DarkMode, string> = {
  [DarkMode.AUTO]: t('dark_mode_auto_subtext'),
  [DarkMode.DARK]: t('dark_mode_dark_subtext'),
  [DarkMode.LIGHT]: t('dark_mode_light_subtext'),
};
