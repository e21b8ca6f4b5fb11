import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

interface Props {
  label: string;
  isBold?: boolean;
  /** A small line under the label. */
  note?: ReactNode;
  children?: ReactNode;
}

/** A line of a sum: what it is on the left, how much on the right. */
export const LabelledRow = ({ label, isBold, note, children }: Props) => (
  <View style={styles.row}>
    <View style={styles.label}>
      <Text type={TextClass.p3} isBold={isBold}>
        {label}
      </Text>
      {note}
    </View>
    <View style={styles.value}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3] },
  label: { flex: 1 },
  value: { maxWidth: '60%', flexDirection: 'row', alignItems: 'center', gap: spacingScale[1] },
});
