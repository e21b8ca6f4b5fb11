/*
 * Draws a horizontal row of pressable cards from a list of items, each with an optional header of
 * icon and title above a body text. The look comes from the theme first and then from the style
 * props, which are applied last and so win. Disabling a card changes its colours only; its handler
 * stays connected.
 */
import { ScrollView, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { darken, lighten } from '@/ui/colors';
import { Icon, type IconType } from '@/ui/icons/Icon';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

/**
 * `title` doubles as the React key of the card, so titles within one list should differ.
 */
export interface TipCarouselItem {
  title?: string;
  body?: string;
  iconType?: IconType;
  /**
   * Also called for a card that is marked as disabled, so the handler itself has to deal with that
   * case, for example by explaining it.
   */
  onPress?(): void;
  /** Looks switched off, but still answers. */
  disabled?: boolean;
}

interface Props {
  items: TipCarouselItem[];
  itemStyle?: StyleProp<ViewStyle>;
  itemTitleStyle?: StyleProp<TextStyle>;
  itemBodyStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Cards side by side, each with something that could be done. */
export const TipCarousel = ({
  items,
  itemStyle,
  itemTitleStyle,
  itemBodyStyle,
  style,
  contentContainerStyle,
}: Props) => {
  // The style functions of the theme are read here as plain values as well: the underlay and the
  // icon take their colours out of `disabledCard`, `pressed` and `disabled`.
  const styles = useStyles(getStyles);
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={style}
      contentContainerStyle={[styles.row, contentContainerStyle]}
    >
      {items.map(({ title, body, iconType, onPress, disabled }) => (
        <CvnPressableHighlight
          key={title}
          onPress={onPress}
          underlayColor={disabled ? styles.disabledCard.backgroundColor : styles.pressed.backgroundColor}
          style={[styles.card, disabled && styles.disabledCard, itemStyle]}
        >
          {(title || iconType) && (
            <View style={styles.header}>
              <Icon type={iconType} iconSize={14} color={disabled ? styles.disabled.color : undefined} />
              <Text type={TextClass.p3} isBold style={[disabled && styles.disabled, itemTitleStyle]}>
                {title}
              </Text>
            </View>
          )}
          <Text type={TextClass.p5} style={[styles.body, disabled && styles.disabled, itemBodyStyle]}>
            {body}
          </Text>
        </CvnPressableHighlight>
      ))}
    </ScrollView>
  );
};

/**
 * Some entries serve as sources of a single colour, so `disabledCard` and `pressed` must keep a
 * `backgroundColor` and `disabled` a `color`. The shadow is twice as strong in the dark, 0.3
 * against 0.15, and disabled text is lightened there but darkened on a light theme. The `as const`
 * marks keep the flex values as literals, which the style types require.
 */
const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  row: { gap: spacingScale[4], paddingHorizontal: spacingScale[4], paddingVertical: spacingScale[1] },
  card: {
    padding: spacingScale.small,
    borderRadius: BORDER_RADIUS_MEDIUM,
    backgroundColor: colors.secondaryBackground,
    boxShadow: `0px 1px 4px rgba(0, 0, 0, ${isDark ? 0.3 : 0.15})`,
  },
  disabledCard: { backgroundColor: isDark ? colors.black2Lightest : colors.grayLightest },
  pressed: { backgroundColor: isDark ? darken(colors.secondaryBackground) : colors.grayLighter },
  header: { flexDirection: 'row' as const, alignItems: 'center' as const, gap: spacingScale[2] },
  body: { color: colors.placeholder },
  disabled: { color: isDark ? lighten(colors.disabled, 60) : darken(colors.disabled, 30) },
});
