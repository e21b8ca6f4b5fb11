/*
 * Draws the card of a toast: a row with a coloured bar at its left, filled by AlertContent. The
 * ref and onLayout go to the outer View, so what gets measured is the whole card, which the alert
 * needs for its place.
 */
import { Platform, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { AlertContent, roleOfAlert } from './AlertContent';
import { AlertType } from './alerts';
import type { AlertViewProps } from './SuperimposedAlert';

const MAX_WIDTH = 400;

const barColors = { INFO: 'blue', SUCCESS: 'green2', WARNING: 'yellow', ERROR: 'red' } as const;

export const CvnToastView = ({
  type = AlertType.CUSTOM,
  onLayout,
  ref,
  style,
  ...content
}: AlertViewProps) => {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // With a standard spacing of 24, a window 390 wide gives 342; the cap of 400 takes over from 448
  // on.
  const maxWidth = Math.min(MAX_WIDTH, useWindowWidth() - 2 * spacingScale.standard);
  // CUSTOM has no entry in barColors, so it must be sorted out before the lookup.
  const barColor = type === AlertType.CUSTOM ? undefined : colors[barColors[type]];

  // Later styles win: a bar colour covers the transparent one, and the caller's style comes last.
  return (
    <View
      ref={ref}
      onLayout={onLayout}
      role={roleOfAlert(type)}
      style={[styles.card, { maxWidth }, styles.bar, barColor && { borderLeftColor: barColor }, style]}
    >
      <AlertContent {...content} textColor={colors.primaryText} />
    </View>
  );
};

const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  card: {
    flexDirection: 'row' as const,
    alignItems: 'center' as const,
    padding: spacingScale[3],
    backgroundColor: colors.primaryBackground,
    borderRadius: BORDER_RADIUS_SMALL,
    ...(isDark ? commonStyles.floatingViewShadowDarkMode : commonStyles.floatingViewShadow),
    ...(Platform.OS === 'android' && { elevation: isDark ? 40 : 10 }),
  },
  bar: { borderLeftWidth: 4, borderLeftColor: 'transparent' },
});
