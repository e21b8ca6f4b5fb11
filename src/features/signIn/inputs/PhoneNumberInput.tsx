/*
 * Holds a phone number as region, calling code and national text, and passes each edit through
 * functions that return the next state whole. The fields and the country picker write to that one
 * state; the effects and the imperative handle read from it. The handle looks through a ref to the
 * latest state, so a parent can keep it and still read current values.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { UNITED_STATES } from '@/base/constants';
import { useChangeEffect, useSyncedRef } from '@/ui/hooks/refs';
import type { TextInputHandle } from '@/ui/input/TextInput';
import { CountryPicker } from './CountryPicker';
import { NO_NUMBER, PhoneFields, type PhoneFieldsProps, type ShownNumber } from './PhoneFields';
import { isCallingCodeOf, parsePhoneNumber } from './phoneNumbers';
import { readInternational, withCallingCode, withNational } from './typePhoneNumber';

/**
 * `getValue` is left out of the text field's handle because it is declared anew here, for the
 * whole number.
 */
export interface PhoneNumberInputHandle extends Omit<TextInputHandle, 'getValue'> {
  /** "+", the calling code and the digits of the national number. */
  getValue(): string;
  isValidNumber(): boolean;
}

interface PhoneNumberInputProps extends PhoneFieldsProps {
  ref?: Ref<PhoneNumberInputHandle>;
  /**
   * Told once on mount and again when the region changes. It goes by region and not by code:
   * Canada counts as international although it shares +1.
   */
  onIsInternational?(isInternational: boolean): void;
  onChange?(shown: ShownNumber): void;
  /** In international form. */
  initialValue?: string;
  /** What somebody has begun to type, maybe where the rules were not known yet. */
  begun?: ShownNumber;
}

export const PhoneNumberInput = ({
  ref,
  onIsInternational,
  onChange,
  initialValue,
  begun,
  ...fields
}: PhoneNumberInputProps) => {
  // `begun` wins over `initialValue`. Its region is kept if the code belongs to it, and otherwise
  // derived from the code: US with 44 becomes GB. Only then is the national text formatted, since
  // that needs the right region.
  const [shown, setShown] = useState(() =>
    begun
      ? withNational(
          isCallingCodeOf(begun.callingCode, begun.region)
            ? begun
            : withCallingCode(begun, begun.callingCode),
          begun.national,
        )
      : (readInternational(initialValue) ?? NO_NUMBER),
  );
  const [isPicking, setIsPicking] = useState(false);
  const field = useRef<TextInputHandle>(null);
  const latest = useSyncedRef({ shown, onIsInternational });
  const { region } = shown;

  useEffect(() => latest.current.onIsInternational?.(region !== UNITED_STATES), [region, latest]);

  useChangeEffect(shown, (next) => onChange?.(next));

  useImperativeHandle(ref, () => {
    const parse = () => parsePhoneNumber(latest.current.shown.national, latest.current.shown.region);
    return {
      ...(field.current as TextInputHandle),
      // Must follow the spread, or the text field's own `getValue` would win. "+44" with "020 7946
      // 0000" gives "+442079460000"; text that can't be parsed is appended as it stands.
      getValue: () => {
        const { callingCode: code, national: text } = latest.current.shown;
        return `+${code}${parse()?.nationalNumber ?? text}`;
      },
      // The code goes to the number that `getValue` tells, so the calling code must be the region's.
      isValidNumber: () =>
        isCallingCodeOf(latest.current.shown.callingCode, latest.current.shown.region) &&
        (parse()?.isValid() ?? false),
    };
  }, [latest]);

  return (
    <>
      <PhoneFields
        {...fields}
        ref={field}
        shown={shown}
        isBegun={Boolean(begun)}
        onCountryPress={() => setIsPicking(true)}
        onCallingCode={(text) => setShown((before) => withCallingCode(before, text))}
        onNational={(text) => setShown((before) => withNational(before, text))}
      />
      {isPicking && (
        <CountryPicker
          region={region}
          onClose={() => setIsPicking(false)}
          onSelect={(country) => {
            // The national text stays as typed; later reads parse it by the new region's rules.
            setShown({ ...shown, region: country.region, callingCode: country.callingCode });
            setIsPicking(false);
          }}
        />
      )}
    </>
  );
};
