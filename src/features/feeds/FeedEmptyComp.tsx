/*
 * Centres an icon above a line of text, with a default for everything but the extra styles and
 * boldness. Styles given by the caller come after the block's own, so they win where both set a
 * property.
 */
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ICON_SIZE, Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  /**
   * Left out, it is looked up at each render and not once on loading. An empty string is kept as
   * it is.
   */
  text?: string;
  iconType?: IconType;
  /** A named size, or points. */
  iconSize?: SIZES | number;
  iconColor?: string;
  textType?: TextClass;
  isBold?: boolean;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/**
 * A number passes through unchanged, so 24 stays 24, and a name is looked up in `ICON_SIZE`. This
 * relies on the named sizes not being numbers at run time.
 */
export const pointsOf = (size: SIZES | number) => (typeof size === 'number' ? size : ICON_SIZE[size]);

/** Stands in place of the entries that a list does not have. */
export const FeedEmptyComp = ({
  text = t('feed_no_items'),
  iconType = IconType.INFO,
  iconSize = SIZES.BIG,
  iconColor,
  textType = TextClass.p3,
  isBold,
  textStyle,
  style,
}: Props) => {
  const { green } = useTheme().colors;
  return (
    <View style={[styles.block, style]}>
      <View>
        <Icon type={iconType} iconSize={pointsOf(iconSize)} color={iconColor ?? green} />
      </View>
      <Text type={textType} isBold={isBold} style={[styles.text, textStyle]}>
        {text}
      </Text>
    </View>
  );
};

const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: spacingScale[3], padding: spacingScale.standard },
  text: { flexShrink: 1, textAlign: 'center' },
});
