/*
 * Fills its parent with a theme colour and, if wanted, a picture stretched over it. Dark mode
 * decides first: it sets both the colour and the picture, whatever type was asked for.
 */
import { Image, StyleSheet, View } from 'react-native';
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

/**
 * Types without an entry, such as `DEFAULT`, fall back to the general picture where this is read.
 */
const pictures: Partial<Record<BackgroundType, typeof SOURCE_IMAGE_ABSTRACT_BACKGROUND>> = {
  [BackgroundType.LIGHTEST]: SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHTEST,
  [BackgroundType.LIGHT]: SOURCE_IMAGE_ABSTRACT_BACKGROUND_LIGHT,
  [BackgroundType.DARKEST]: SOURCE_IMAGE_ABSTRACT_BACKGROUND_DARKEST,
};

interface Props {
  type?: BackgroundType;
  hasPicture?: boolean;
}

/** What lies behind all that stands on a screen. */
export const BackgroundPicture = ({ type = BackgroundType.DEFAULT, hasPicture = true }: Props) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { black2Darker, primaryBackground } = theme.colors;
  // In dark mode a `LIGHT` screen looks up `DARKEST`; in light mode it gets its own picture, and
  // `DEFAULT` finds none and takes the fallback.
  const picture = pictures[isDark ? BackgroundType.DARKEST : type] ?? SOURCE_IMAGE_ABSTRACT_BACKGROUND;
  return (
    <View style={[commonStyles.fullAbsolute, { backgroundColor: isDark ? black2Darker : primaryBackground }]}>
      {hasPicture && <Image source={picture} resizeMode="cover" style={styles.picture} aria-hidden />}
    </View>
  );
};

const styles = StyleSheet.create({ picture: { width: '100%', height: '100%' } });
