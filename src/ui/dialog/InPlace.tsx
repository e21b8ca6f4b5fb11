import { type ModalProps, View } from 'react-native';
import { commonStyles } from '@/ui/theme/commonStyles';

/** In place of an overlay's own window: draws it over the view around it. */
export const InPlace = ({ visible, children }: ModalProps) =>
  visible && <View style={commonStyles.fullAbsolute}>{children}</View>;
