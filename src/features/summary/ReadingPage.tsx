import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { getDetailPanel } from '@/runtime/progress/actions';
import { BackgroundType } from '@/ui/background/BackgroundPicture';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';

/** A screen that the summary opens to show one of its lists in full. */
export const ReadingPage = ({ children }: { children: ReactNode }) => (
  <BackgroundScreen type={BackgroundType.LIGHTEST} panel={getDetailPanel()}>
    {children}
  </BackgroundScreen>
);

export const ReadingColumn = ({
  bottomInset = 0,
  children,
}: {
  bottomInset?: number;
  children: ReactNode;
}) => (
  // It may hold nothing that takes the focus, and must still scroll by keyboard.
  <ScrollView
    tabIndex={0}
    contentContainerStyle={[styles.column, { paddingBottom: spacingScale.standard + bottomInset }]}
  >
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({ column: { padding: spacingScale.standard, gap: spacingScale.small } });
