import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/** A title with a way out beside it. */
export const DialogHeader = ({ title, onClose }: { title: string; onClose(): void }) => (
  <View style={styles.row}>
    <Text type={TextClass.h6} isBold role="heading" style={styles.title}>
      {title}
    </Text>
    <Icon
      type={IconType.CLOSE}
      color={useTheme().colors.blue}
      iconSize={ICON_SIZE.BIG}
      testID="Close"
      onPress={onClose}
      style={styles.close}
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', marginBottom: spacingScale[2] },
  title: { flex: 1 },
  // The drawing ends with the text below, though more than the drawing can be pressed.
  close: { marginVertical: -6, marginRight: -6 },
});
