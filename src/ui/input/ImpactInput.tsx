/*
 * Lays out an optional leading text, the Impact symbol and a number field in one pressable row.
 * The currency limits are defaults handed on to `FormattedNumberInput`, which formats and reports
 * the amount. `textType` sets both the letters of the field and the height of the symbol, so the
 * two change together.
 */
import { useImperativeHandle, useRef } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { MAX_CURRENCY_DECIMALS, MAX_CURRENCY_DIGITS } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { Icon } from '@/ui/icons/Icon';
import {
  getImpactSymbolHeightForTextClass,
  getImpactSymbolIconTypeForTextClass,
} from '@/ui/impact/ImpactValue';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { FormattedNumberInput, type FormattedNumberInputProps } from './FormattedNumberInput';
import type { TextInputHandle } from './TextInput';

/**
 * The field's own `onPress` gives way to one without an event, since the row calls it as well.
 */
interface Props extends Omit<FormattedNumberInputProps, 'onPress'> {
  /** Anywhere on the row. */
  onPress?(): void;
  leadingText?: string;
  leadingTextClass?: TextClass;
  inputStyle?: StyleProp<ViewStyle>;
}

/** An amount of Impact to type. A press anywhere on the row, which `style` shapes, leads into the field. */
export const ImpactInput = ({
  ref,
  maxDigits = MAX_CURRENCY_DIGITS,
  maxDecimals = MAX_CURRENCY_DECIMALS,
  minValue = 0,
  textType = TextClass.p3,
  leadingText = '',
  leadingTextClass = TextClass.p3,
  style,
  inputStyle,
  onPress,
  ...rest
}: Props) => {
  const theme = useTheme();
  const field = useRef<TextInputHandle>(null);
  // The row needs the field's handle itself, so the caller's ref is filled from it; without a
  // dependency list this is repeated after every render.
  useImperativeHandle(ref, () => field.current as TextInputHandle);

  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={() => {
        // For presses beside the field, on the symbol, the leading text or the free space.
        field.current?.focus();
        onPress?.();
      }}
      style={[styles.row, style]}
    >
      {leadingText ? <Text type={leadingTextClass}>{`${leadingText} `}</Text> : null}
      <View style={styles.symbol}>
        <Icon
          type={getImpactSymbolIconTypeForTextClass({ isBold: rest.isBold, boldness: rest.boldness })}
          iconSize={getImpactSymbolHeightForTextClass({ theme, textClass: textType })}
          color={theme.colors.primaryText}
        />
      </View>
      <FormattedNumberInput
        {...rest}
        ref={field}
        onPress={onPress}
        maxDigits={maxDigits}
        maxDecimals={maxDecimals}
        minValue={minValue}
        textType={textType}
        style={[styles.field, inputStyle]}
      />
    </Pressable>
  );
};

/**
 * `flexShrink` lets the field give way in a narrow row; the symbol is raised by one unit.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[0] },
  symbol: { top: -1 },
  field: { flexShrink: 1 },
});
