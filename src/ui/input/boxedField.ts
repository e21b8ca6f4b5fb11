import type { TextStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';

/** The field fills the box that it stands in, so that all of it can be pressed and the focus shows around it. */
export const boxedField: TextStyle = {
  paddingHorizontal: spacingScale[3],
  paddingVertical: spacingScale[3],
  borderRadius: BORDER_RADIUS_DEFAULT,
  outlineOffset: 0,
};
