/*
 * Lays out a section's heading in one row, with optional extras right behind the title and an
 * optional action at the far end.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

interface Props {
  title: string;
  /** Right behind the title. */
  children?: ReactNode;
  /** At the end of the row. */
  action?: ReactNode;
}

export const SectionTitle = ({ title, children, action }: Props) => (
  <View style={styles.row}>
    <Text type={TextClass.h6} isBold role="heading" aria-level={3}>
      {title}
    </Text>
    {children}
    <View style={styles.action}>{action}</View>
  </View>
);

/**
 * The automatic margin takes up all the free width, so the action stays at the end whatever stands
 * before it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  action: { marginLeft: 'auto' },
});
