/*
 * Draws an outlined figure in white on a round blue gradient. Everything follows from `size`: 40
 * gives a circle with radius 20 and, unless `iconSize` is set, an icon of 20.
 */
import { StyleSheet, View } from 'react-native';
import { Icon, IconType } from '@/ui/icons/Icon';
import { gradientStyle } from '@/ui/theme/gradient';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  size: number;
  iconSize?: number;
}

/** The figure of a person who shows neither picture nor name. */
export const DefaultUserIcon = ({ size, iconSize = size / 2 }: Props) => {
  const { blueGradient, white } = useTheme().colors;
  // Only the first two colours are used; the second is reached at 75%.
  const [first, second] = blueGradient;
  return (
    <View
      style={[
        styles.circle,
        { width: size, height: size, borderRadius: size / 2 },
        gradientStyle([`${first}`, `${second} 75%`]),
      ]}
    >
      <Icon type={IconType.UserOutline} color={white} iconSize={iconSize} />
    </View>
  );
};

const styles = StyleSheet.create({ circle: { alignItems: 'center', justifyContent: 'center' } });
