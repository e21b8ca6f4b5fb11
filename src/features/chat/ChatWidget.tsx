/*
 * Draws a pressable chat icon, and lays a red dot over it while the count of new items is above
 * zero. The count itself is not drawn, but goes into the label for screen readers.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { TestId } from '@/ui/testId';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';

interface Props {
  /**
   * Left out, it counts as 0: no dot, and the plain label. With 3, the label is the translated
   * word followed by ": 3".
   */
  newItemsCount?: number;
  onPress?(): void;
  /**
   * Applied after the button's own style, so it wins where both set the same property.
   */
  style?: StyleProp<ViewStyle>;
}

/** The round button that leads to a chat, with a dot while something in it is new. */
export const ChatWidget = ({ newItemsCount = 0, onPress, style }: Props) => {
  const { red } = useTheme().colors;
  const { button, dot } = useStyles(getStyles);
  return (
    <CvnPressableHighlight
      aria-label={newItemsCount > 0 ? `${t('chat')}: ${newItemsCount}` : t('chat')}
      onPress={onPress}
      style={[button, style]}
      testID={TestId.CHAT_FAB}
    >
      {newItemsCount > 0 && (
        <View style={dot}>
          <Icon type={IconType.CIRCLE} size={SIZES.MEDIUM} color={red} fill={red} />
        </View>
      )}
      <Icon type={IconType.CHAT} iconSize={36} strokeWidth={2.2} />
    </CvnPressableHighlight>
  );
};

/**
 * The dot comes before the icon in the tree, so without its `zIndex` the icon would be drawn over
 * it. Being absolute, it takes no room and leaves the button's size alone.
 */
const getStyles = ({ colors }: Theme, isDark: boolean) => ({
  button: {
    ...(isDark ? commonStyles.floatingButtonShadowDarkMode : commonStyles.floatingButtonShadow),
    alignSelf: 'flex-start' as const,
    padding: spacingScale[5],
    borderRadius: BORDER_RADIUS_MAX,
    backgroundColor: colors.primaryBackground,
  },
  dot: { position: 'absolute' as const, zIndex: 1 },
});
