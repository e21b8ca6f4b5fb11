import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { IS_PLATFORM_ANDROID } from '@/base/settings';
import { getInitialAndroidNavBarColors, setAndroidNavBarColors } from '@/ui/theme/androidNavBarColors';
import { useThemeOptionIsDark } from '@/ui/theme/useTheme';

interface Options {
  color?: string | null;
  colorDark?: string | null;
  /** In place of the theme's own flag. */
  isDark?: boolean;
  animated?: boolean;
  enabled?: boolean;
}

/** Gives Android's navigation bar a colour of the screen's own while that screen is focused. */
export const useFocusEffectCustomAndroidNavBarColor = ({
  color,
  colorDark,
  isDark: givenIsDark,
  animated = true,
  enabled = true,
}: Options) => {
  const navigation = useContext(NavigationContext);
  const themeIsDark = useThemeOptionIsDark();
  const isDark = givenIsDark ?? themeIsDark;
  const [initial] = useState(getInitialAndroidNavBarColors);

  useEffect(() => {
    if (!IS_PLATFORM_ANDROID || !enabled) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    // A tick later, so that the screen that is being left restores the bar first.
    const colour = () => {
      timer = setTimeout(() => setAndroidNavBarColors({ color, colorDark, isDark, animated }));
    };
    const restore = () => {
      clearTimeout(timer);
      setAndroidNavBarColors({ color: initial?.light, colorDark: initial?.dark, isDark, animated });
    };
    const subscriptions = [
      navigation?.addListener('focus', colour),
      navigation?.addListener('blur', restore),
    ];
    if (navigation?.isFocused() ?? true) colour();
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe?.();
      if (navigation?.isFocused() ?? true) restore();
    };
  }, [navigation, color, colorDark, isDark, animated, enabled, initial]);
};
