import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/** What the toast after an archiving holds. */
export const UndoNotice = ({ text, onUndo }: { text: string; onUndo(): void }) => (
  <View style={[styles.row, { minWidth: Math.min(250, useWindowWidth() - 2 * spacingScale.large) }]}>
    <Text type={TextClass.p4} style={styles.text}>
      {text}
    </Text>
    <CvnPressableOpacity hitSlop={LARGE_HIT_SLOP} testID={TestId.UNDO} onPress={onUndo}>
      <Text type={TextClass.p4} isBold style={{ color: useTheme().colors.blue }}>
        {t('undo')}
      </Text>
    </CvnPressableOpacity>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacingScale[4] },
  text: { flexShrink: 1 },
});
