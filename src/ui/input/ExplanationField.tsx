/*
 * A text field of fixed height for several lines, with letters and colors taken from the theme.
 */
import { TextInput, type TextInputProps } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { TextClass, textClassStyles } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';

/** A few lines of plain text. It is what its prompt asks for, so it takes the focus. */
export const ExplanationField = (props: Omit<TextInputProps, 'style'>) => {
  const styles = useStyles(createStyles);
  const { placeholder } = useTheme().colors;
  // What stands before the props is a default that the caller may change, such as `autoFocus`; the
  // style comes last and stays fixed.
  return <TextInput autoFocus multiline placeholderTextColor={placeholder} {...props} style={styles.field} />;
};

/**
 * The text class is spread first, so that the entries after it win where both set the same
 * property.
 */
const createStyles = (theme: Theme) =>
  ({
    field: {
      ...textClassStyles(theme, TextClass.p3),
      height: 100,
      padding: spacingScale[3],
      outlineColor: theme.colors.blue,
      textAlignVertical: 'top',
      borderRadius: BORDER_RADIUS_DEFAULT,
      backgroundColor: theme.colors.inputBackground,
    },
  }) as const;
