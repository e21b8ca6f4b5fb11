import type { ReactNode, Ref } from 'react';
import { type LayoutChangeEvent, Platform, type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_SMALL } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { AlertHideTrigger, AlertType } from './alerts';
import { hasTrigger } from './vocabulary';

export interface CvnToastViewProps {
  title?: string;
  desc?: string;
  comp?: ReactNode;
  type?: AlertType;
  hideTrigger?: number;
  onHide?(): void;
  onLayout?(event: LayoutChangeEvent): void;
  ref?: Ref<View>;
  style?: StyleProp<ViewStyle>;
}

const MAX_WIDTH = 400;

const barColors = { INFO: 'blue', SUCCESS: 'green2', WARNING: 'yellow', ERROR: 'red' } as const;

/** What went wrong interrupts a screen reader; the rest waits until it has finished its sentence. */
const isUrgent = (type: AlertType) => type === AlertType.ERROR || type === AlertType.WARNING;

export const CvnToastView = ({
  title,
  desc,
  comp,
  type = AlertType.CUSTOM,
  hideTrigger = AlertHideTrigger.DEFAULT,
  onHide,
  onLayout,
  ref,
  style,
}: CvnToastViewProps) => {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const maxWidth = Math.min(MAX_WIDTH, useWindowWidth() - 2 * spacingScale.standard);
  const barColor = type === AlertType.CUSTOM ? undefined : colors[barColors[type]];

  return (
    <View
      ref={ref}
      onLayout={onLayout}
      role={isUrgent(type) ? 'alert' : 'status'}
      style={[styles.card, { maxWidth }, styles.bar, barColor && { borderLeftColor: barColor }, style]}
    >
      <View style={styles.column}>
        {title ? (
          <Text type={TextClass.p3} isBold enableParsingData>
            {title}
          </Text>
        ) : null}
        {desc ? (
          <Text type={TextClass.p4} enableParsingData style={title ? styles.desc : undefined}>
            {desc}
          </Text>
        ) : null}
        {comp}
      </View>
      {hasTrigger(hideTrigger, AlertHideTrigger.BUTTON) && (
        <CvnPressableOpacity
          aria-label={t('close')}
          hitSlop={LARGE_HIT_SLOP}
          onPress={() => onHide?.()}
          style={styles.close}
        >
          <Icon type={IconType.CLOSE} iconSize={16} color={colors.blue} />
        </CvnPressableOpacity>
      )}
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
  column: { flexShrink: 1 },
  desc: { marginTop: spacingScale.tiny },
  close: { marginLeft: spacingScale[4] },
});
