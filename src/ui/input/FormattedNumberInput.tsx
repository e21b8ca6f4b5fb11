import { useEffect, useState } from 'react';
import { Platform, type TextStyle } from 'react-native';
import { useSyncedRef } from '@/ui/hooks/refs';
import { _processNumberText, allowsNegative, type NumberLimits, type NumberText } from './numberText';
import { KeyboardType, TextInput, type TextInputProps } from './TextInput';

export interface NumberChange extends NumberText {
  /** As it was typed or given. */
  text: string;
}

export interface FormattedNumberInputProps extends NumberLimits, Omit<TextInputProps, 'onChangeText'> {
  onChangeText?(change: NumberChange): void;
}

const keyboardFor = ({ minValue, allowDecimal = true }: NumberLimits) => {
  // Only the phone's pad has a minus.
  if (allowsNegative(minValue)) return KeyboardType.PHONE;
  return allowDecimal ? KeyboardType.DECIMAL : KeyboardType.NUMBER;
};

/** On phones a field is as wide as its text by itself. The ring of the focus leaves the symbol beside it whole. */
const asWideAs = (text: string) =>
  Platform.OS === 'web'
    ? ({ width: `${text.length + 0.5}ch`, maxWidth: '100%', outlineOffset: 0 } as unknown as TextStyle)
    : undefined;

/** A field that writes the number as the device does, while it is typed. */
export const FormattedNumberInput = ({
  value,
  onChangeText,
  maxDigits,
  maxDecimals,
  minValue,
  allowDecimal,
  onBlur,
  customStyle,
  ...rest
}: FormattedNumberInputProps) => {
  const [isTyping, setIsTyping] = useState(false);
  const [typed, setTyped] = useState('');
  const limits = { maxDigits, maxDecimals, minValue, allowDecimal };
  const text = value ?? typed;
  const { formattedFloat, parsedFloat } = _processNumberText({ ...limits, text, isTyping });

  const listener = useSyncedRef(onChangeText);
  useEffect(() => {
    if (formattedFloat === text) return;
    setTyped(formattedFloat);
    listener.current?.({ text, formattedFloat, parsedFloat });
  }, [text, formattedFloat, parsedFloat, listener]);

  return (
    <TextInput
      keyboardType={keyboardFor(limits)}
      autoComplete="off"
      {...rest}
      multiline={false}
      value={formattedFloat}
      customStyle={[asWideAs(formattedFloat || rest.placeholder || '0'), customStyle]}
      onChangeText={(next) => {
        const processed = _processNumberText({ ...limits, text: next, isTyping: true });
        setIsTyping(true);
        setTyped(processed.formattedFloat);
        onChangeText?.({ text: next, ...processed });
      }}
      onBlur={(event) => {
        setIsTyping(false);
        onBlur?.(event);
      }}
    />
  );
};
