import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { t } from '@/base/strings';
import { commonStyles } from '@/ui/theme/commonStyles';

/** Takes no touches, so that it can lie over what is loading. */
export const Spinner = ({ color = 'gray', style }: { color?: string; style?: StyleProp<ViewStyle> }) => (
  <View style={[commonStyles.containerNoFlex, styles.untouchable, style]}>
    <ActivityIndicator aria-label={t('loading')} color={color} size="small" />
  </View>
);

const styles = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
