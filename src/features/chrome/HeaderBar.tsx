import type { ReactNode } from 'react';
import { Platform, View, type ViewProps } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { HEADER_HEIGHT } from '@/ui/dimensions';
import { useInsets } from '@/ui/hooks/useInsets';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { NAV_DEFAULT_INNER_MIN_HEIGHT, NAV_USER_IMAGE_SIZE } from './headerSizes';

interface Props extends ViewProps {
  left?: ReactNode;
  title?: ReactNode;
  right?: ReactNode;
}

/** The bar itself, whatever stands in it. */
export const HeaderBar = ({ left, title, right, style, ...rest }: Props) => {
  const styles = useStyles(getStyles);
  const { top } = useInsets();
  return (
    <View {...rest} style={[styles.bar, { paddingTop: top }, style]}>
      <View style={styles.row}>
        <View style={styles.side}>{left}</View>
        <View style={styles.middle}>{title}</View>
        <View style={[styles.side, styles.right]}>{right}</View>
      </View>
    </View>
  );
};

/** Phones cannot ask for the width of the content, so there a long title leaves room for the photo and the menu. */
const WIDTH_OF_ICONS = Platform.select({
  web: 'min-content' as unknown as number,
  default: 2 * NAV_USER_IMAGE_SIZE + spacingScale[4],
});

const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  bar: {
    backgroundColor: colors.primaryBackground,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
    boxShadow: `0px 1px 4px ${isDark ? colors.grayDarker : colors.gray}33`,
  },
  row: {
    minHeight: HEADER_HEIGHT,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale.small,
    paddingHorizontal: spacingScale[5],
  },
  // Equal sides keep the title in the middle, for as long as it leaves them any room.
  side: {
    flexGrow: 1,
    flexBasis: 0,
    minWidth: WIDTH_OF_ICONS,
    minHeight: NAV_DEFAULT_INNER_MIN_HEIGHT,
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    gap: spacingScale[4],
  },
  right: { justifyContent: 'flex-end' as const },
  middle: { flexShrink: 1, alignItems: 'center' as const },
});
