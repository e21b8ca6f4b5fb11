import { type StyleProp, View, type ViewStyle } from 'react-native';
import { commonStyles } from '@/ui/theme/commonStyles';

interface Props {
  color: string;
  onPress?(): void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Keeps touches from what lies below, also when a press does nothing. It is no control: the keyboard closes
 * a dialog with Escape.
 */
export const Backdrop = ({ color, onPress, style }: Props) => (
  <View
    style={[commonStyles.fullAbsolute, { backgroundColor: color }, style]}
    onStartShouldSetResponder={() => true}
    onResponderRelease={() => onPress?.()}
  />
);
