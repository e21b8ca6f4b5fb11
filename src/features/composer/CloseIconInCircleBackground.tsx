/*
 * Draws a round close button that callers adapt through the props of the pressable and through
 * `iconProps`.
 */
import { t } from '@/base/strings';
import { Icon, type IconProps, IconType } from '@/ui/icons/Icon';
import { CvnPressableHighlight, type CvnPressableHighlightProps } from '@/ui/press/CvnPressableHighlight';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';

export const CloseIconInCircleBackground = ({
  style,
  iconProps,
  ...rest
}: CvnPressableHighlightProps & { iconProps?: IconProps }) => {
  const { colors } = useTheme();
  // `rest` comes after the label and the underlay colour, so a caller's own values replace them.
  // `style` is merged instead: a caller that sets only a position keeps the padding and the round
  // background.
  return (
    <CvnPressableHighlight
      aria-label={t('close')}
      underlayColor={colors.grayBackgroundHighlighted}
      {...rest}
      style={[{ padding: 6, borderRadius: BORDER_RADIUS_MAX, backgroundColor: colors.grayBackground }, style]}
    >
      <Icon type={IconType.CLOSE} iconSize={10} color={colors.black} strokeWidth={2} {...iconProps} />
    </CvnPressableHighlight>
  );
};
