import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';

const HEIGHT = 26;
const NOTCH_WIDTH = 10.4;

/** A ribbon at the trailing end of a button. */
export const PriceTag = ({ color, children }: { color: string; children: ReactNode }) => (
  <View style={[styles.tag, { backgroundColor: color }]}>
    <View style={[styles.notch, { borderTopColor: color, borderBottomColor: color }]} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  tag: { flexDirection: 'row', alignItems: 'center', height: HEIGHT, paddingEnd: spacingScale[2] },
  notch: {
    // Browsers round borders down, which would leave a seam.
    left: -Math.floor(NOTCH_WIDTH),
    borderTopWidth: HEIGHT / 2,
    borderBottomWidth: HEIGHT / 2,
    borderLeftWidth: NOTCH_WIDTH,
    borderLeftColor: 'transparent',
  },
});
