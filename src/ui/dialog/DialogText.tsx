import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useScrollStop } from '@/ui/hooks/useScrollStop';

/** The text of a dialog. A long one scrolls, also by keyboard, so that the buttons stay in view. */
export const DialogText = ({ children }: { children: ReactNode }) => (
  <ScrollView {...useScrollStop('height')} style={styles.text}>
    {children}
  </ScrollView>
);

const styles = StyleSheet.create({ text: { flexGrow: 0, flexShrink: 1 } });
