/*
 * Draws a row with an optional label, a numeric field and a button. Typing only changes the local
 * text; the caller hears of a number when the button is pressed, read from the text as it then
 * stands.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { KeyboardType, TextInput } from '@/ui/input/TextInput';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  /**
   * Also the accessible name of the field, a part the placeholder takes over without it.
   */
  label?: string;
  placeholder: string;
  /** Gets the whole number that the text begins with, if it does. */
  onChange(value?: number): void;
}

/**
 * Reads " 42 px" as 42 and "3.7" as 3. Text without a digit in front, such as "-5" or an empty
 * field, gives undefined, which keeps it apart from a typed 0.
 */
const leadingNumber = (text: string) => {
  const digits = /^\d+/.exec(text.trim())?.[0];
  return digits === undefined ? undefined : Number(digits);
};

/** A number to type and to hand over with a press. */
export const ValueField = ({ label, placeholder, onChange }: Props) => {
  const { primaryText } = useTheme().colors;
  const [text, setText] = useState('');
  return (
    <View style={styles.row}>
      {label && <Text type={TextClass.p3}>{label}</Text>}
      <TextInput
        aria-label={label ?? placeholder}
        placeholder={placeholder}
        keyboardType={KeyboardType.NUMERIC}
        value={text}
        onChangeText={setText}
        customStyle={[styles.field, { borderBottomColor: primaryText }]}
      />
      <Button title="Change" type={ButtonClass.BORDERED} onPress={() => onChange(leadingNumber(text))} />
    </View>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    marginBottom: 2 * spacingScale.standard,
  },
  field: { width: 100, marginEnd: spacingScale.standard, borderBottomWidth: 1 },
});
