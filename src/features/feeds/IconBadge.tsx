import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Icon, IconType } from '@/ui/icons/Icon';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { ColorName, Theme } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  type?: IconType;
  color?: ColorName;
  size?: number;
  iconSize?: number;
  strokeWidth?: number;
  style?: StyleProp<ViewStyle>;
}

/** A white sign on a disc; by default the green tick of what is done. */
export const IconBadge = ({
  type = IconType.CHECK,
  color = 'green',
  size = 24,
  iconSize = size * 0.55,
  strokeWidth,
  style,
}: Props) => {
  const { colors } = useTheme();
  const disc = { width: size, height: size, borderRadius: size / 2, backgroundColor: colors[color] };
  return (
    <View style={[commonStyles.containerNoFlex, disc, style]}>
      <Icon type={type} color={colors.white} iconSize={iconSize} strokeWidth={strokeWidth} />
    </View>
  );
};

/** The backgrounds of rows whose case is done, the user's own, or certified. */
export const tintStyles = ({ colors }: Theme, isDark: boolean) => ({
  green: { backgroundColor: isDark ? colors.greenDarkest : colors.greenLightest },
  orange: { backgroundColor: isDark ? colors.orangeDarkest : colors.orangeLightest },
  purple: { backgroundColor: isDark ? colors.purpleDarkest : colors.purpleLightest },
});
