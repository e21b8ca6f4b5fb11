/*
 * Gives the sign-in fields a common look: a style for the box, which callers put on a View of
 * their own, and a bold label to stand above it.
 */
import type { ReactNode } from 'react';
import { spacingScale } from '@/base/spacing';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MEDIUM } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

/**
 * A minimum, so the box can grow with its content.
 */
export const FRAME_HEIGHT = 52;

const getStyles = ({ colors }: Theme) => ({
  frame: {
    paddingHorizontal: spacingScale[3],
    paddingVertical: spacingScale[1],
    minHeight: FRAME_HEIGHT,
    justifyContent: 'center' as const,
    borderRadius: BORDER_RADIUS_MEDIUM,
    backgroundColor: colors.inputBackground,
  },
  label: { marginBottom: spacingScale[1] },
});

/** The filled box that holds the fields of an identifier. */
export const useFrameStyle = () => useStyles(getStyles).frame;

/**
 * Without a label nothing is rendered, so no empty line or margin remains above the box.
 */
export const FieldLabel = ({ children }: { children?: ReactNode }) => {
  const { label } = useStyles(getStyles);
  return children ? (
    <PlainText type={TextClass.p4} isBold style={label}>
      {children}
    </PlainText>
  ) : null;
};
