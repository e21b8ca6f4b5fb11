/*
 * Draws the red line for an item that failed to send, which as a whole is the button to try again.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  /** What the service had against it. */
  reason?: string | null;
  /**
   * Called without the press event, so a handler with optional parameters doesn't get it by
   * mistake.
   */
  onPress(): void;
  /**
   * Applied after the row's own style, and so wins over it.
   */
  style?: StyleProp<ViewStyle>;
}

/**
 * A reason that is null or empty is filtered out before joining, so no space trails after the
 * general message.
 */
export const ChatItemResend = ({ reason, onPress, style }: Props) => {
  const { red } = useTheme().colors;
  return (
    <CvnPressableOpacity hitSlop={LARGE_HIT_SLOP} onPress={() => onPress()} style={[styles.row, style]}>
      <Text type={TextClass.p6} style={{ color: red }}>
        {[t('chat_failed_to_send'), reason].filter(Boolean).join(' ')}
      </Text>
      <Icon type={IconType.REFRESH} iconSize={10} strokeWidth={2} color={red} />
    </CvnPressableOpacity>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexShrink: 1, alignItems: 'center', gap: spacingScale.tiny },
});
