/*
 * Column layout of the cards, with standard padding and small gaps added.
 */
import type { ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { columnStyle } from '@/ui/card/column';

export const aboveCardStyle: ViewStyle = {
  ...columnStyle,
  padding: spacingScale.standard,
  gap: spacingScale.small,
};
