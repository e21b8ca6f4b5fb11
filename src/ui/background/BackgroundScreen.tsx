import type { ReactNode } from 'react';
import { Image, StyleSheet, View, type ViewProps } from 'react-native';
import { PanelEnum } from '@/runtime/progress/actions';
import { LinearProgressBar } from '@/ui/progress/LinearProgressBar';
import { commonStyles } from '@/ui/theme/commonStyles';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import {
  SOURCE_IMAGE_ABSTRACT_BACKGROUND,
  SOURCE_IMAGE_ABSTRACT_BACKGROUND_DARKEST,
  SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHT,
  SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHTEST,
} from './sources';

export enum BackgroundType {
  TRANSPARENT = 'transparent',
  LIGHTEST = 'lightest',
  LIGHT = 'light',
  DEFAULT = 'default',
  DARKEST = 'darkest',
}

const pictures: Partial<Record<BackgroundType, typeof SOURCE_IMAGE_ABSTRACT_BACKGROUND>> = {
  [BackgroundType.LIGHTEST]: SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHTEST,
  [BackgroundType.LIGHT]: SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHT,
  [BackgroundType.DARKEST]: SOURCE_IMAGE_ABSTRACT_BACKGROUND_DARKEST,
};

interface Props extends ViewProps {
  type?: BackgroundType;
  showBackgroundImage?: boolean;
  /** Whose progress bar is drawn along the top. */
  panel?: PanelEnum;
  children?: ReactNode;
}

/** The backdrop of a full screen, with the pane's progress above everything on it. */
export const BackgroundScreen = ({
  type = BackgroundType.DEFAULT,
  showBackgroundImage = true,
  panel = PanelEnum.MAIN,
  style,
  children,
  ...rest
}: Props) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { black2Darker, primaryBackground } = theme.colors;
  const picture = pictures[isDark ? BackgroundType.DARKEST : type] ?? SOURCE_IMAGE_ABSTRACT_BACKGROUND;
  return (
    <View {...rest} style={[styles.screen, style]}>
      {type !== BackgroundType.TRANSPARENT && (
        <>
          <View
            style={[
              commonStyles.fullAbsolute,
              { backgroundColor: isDark ? black2Darker : primaryBackground },
            ]}
          >
            {showBackgroundImage && (
              <Image source={picture} resizeMode="cover" style={styles.picture} aria-hidden />
            )}
          </View>
          <View style={styles.progress}>
            <LinearProgressBar panel={panel} />
          </View>
        </>
      )}
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  picture: { width: '100%', height: '100%' },
  progress: { position: 'absolute', top: 0, width: '100%', zIndex: 9999, pointerEvents: 'none' },
});
