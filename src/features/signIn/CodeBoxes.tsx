/*
 * Draws the field for the code as CODE_LENGTH boxes and keeps no text of its own: the handle, the
 * value and the change callback go straight on to OtpInput.
 */
import { type Ref, useEffect } from 'react';
import { watchTextMessages } from '@/base/device/textMessages';
import { noOutline } from '@/ui/motion/webStyles';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { OtpInput, type OtpInputHandle } from './inputs/OtpInput';
import { CODE_LENGTH } from './useCodeEntry';

const getStyles = ({ colors }: Theme) => ({
  box: { borderBottomWidth: 1.3, borderColor: colors.primaryText },
  focusedBox: { borderColor: colors.blue },
});

interface Props {
  ref?: Ref<OtpInputHandle>;
  value?: string;
  onChangeText(code: string): void;
}

/** The boxes for a code that was sent, each a large digit over a line. */
export const CodeBoxes = (props: Props) => {
  const { box, focusedBox } = useStyles(getStyles);
  // The empty list runs this once for a mount, and what watchTextMessages returns serves as the
  // cleanup when the boxes go.
  useEffect(watchTextMessages, []);
  return (
    <OtpInput
      {...props}
      numInputs={CODE_LENGTH}
      autoFocus={false}
      textType={TextClass.h4}
      boldness={TEXT_BOLDNESS.REGULAR}
      // The line tells where the focus is.
      customStyle={noOutline}
      textInputStyle={box}
      textInputFocusedStyle={focusedBox}
    />
  );
};
