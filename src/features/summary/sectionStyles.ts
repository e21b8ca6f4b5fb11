import { spacingScale } from '@/base/spacing';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';

export const SIDE_MARGIN = spacingScale.standard;

/** The frame that all cards of the summary share. */
export const cardStyle = ({ colors }: Theme) =>
  ({
    padding: spacingScale.small,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: BORDER_RADIUS_MEDIUM,
    backgroundColor: colors.primaryBackground,
  }) as const;
