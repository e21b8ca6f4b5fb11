import { type Ref, useDeferredValue, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { NONE_COUNTRY_CODE, UNITED_STATES, UNITED_STATES_COUNTRY_CODE } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useSyncedRef } from '@/ui/hooks/refs';
import { KeyboardType, TextInput, type TextInputHandle, type TextInputProps } from '@/ui/input/TextInput';
import { focusRing, noOutline } from '@/ui/motion/webStyles';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { useTheme } from '@/ui/theme/useTheme';
import { CountryPicker } from './CountryPicker';
import { FieldLabel, useFrameStyle } from './FieldFrame';
import { Flag } from './Flag';
import {
  countryName,
  formatPhoneNumber,
  isCallingCodeOf,
  parsePhoneNumber,
  type Region,
  regionOfCallingCode,
} from './phoneNumbers';

export interface PhoneNumberInputHandle extends Omit<TextInputHandle, 'getValue'> {
  /** "+", the calling code and the digits of the national number. */
  getValue(): string;
  isValidNumber(): boolean;
}

interface PhoneNumberInputProps {
  ref?: Ref<PhoneNumberInputHandle>;
  label?: string;
  onSubmit?(): void;
  onIsInternational?(isInternational: boolean): void;
  containerStyle?: StyleProp<ViewStyle>;
  /** For the field of the national number. */
  textInputProps?: TextInputProps;
  /** In international form. */
  initialValue?: string;
  autoFocus?: boolean;
}

interface ShownNumber {
  region: Region;
  /** As typed, without the "+". */
  callingCode: string;
  national: string;
}

const EMPTY: ShownNumber = {
  region: UNITED_STATES,
  callingCode: String(UNITED_STATES_COUNTRY_CODE),
  national: '',
};

/** Takes a number in international form apart; nothing when the text is none. */
const readInternational = (text = ''): ShownNumber | undefined => {
  const parsed = text.trim().startsWith('+') ? parsePhoneNumber(text) : undefined;
  if (!parsed) return undefined;
  const callingCode = String(parsed.countryCallingCode);
  const region = regionOfCallingCode(callingCode);
  const national = formatPhoneNumber({ nationalNum: parsed.nationalNumber, countryCode: region }) ?? '';
  return { region, callingCode, national };
};

const withNational = (shown: ShownNumber, text: string): ShownNumber => {
  // Browsers and people fill in whole numbers; their country must not get lost.
  const international = readInternational(text);
  if (international) return international;
  const parsed = parsePhoneNumber(text, shown.region);
  const national =
    parsed && formatPhoneNumber({ nationalNum: parsed.nationalNumber, countryCode: shown.region });
  return { ...shown, national: national ?? text };
};

const withCallingCode = (shown: ShownNumber, text: string): ShownNumber => {
  const callingCode = text.replace('+', '');
  const region = regionOfCallingCode(String(Number.parseInt(callingCode, 10)));
  const isKnown = region !== NONE_COUNTRY_CODE;
  return { ...shown, callingCode, region: isKnown ? region : shown.region };
};

export const PhoneNumberInput = ({
  ref,
  label,
  onSubmit,
  onIsInternational,
  containerStyle,
  textInputProps,
  initialValue,
  autoFocus,
}: PhoneNumberInputProps) => {
  const [shown, setShown] = useState(() => readInternational(initialValue) ?? EMPTY);
  const [isPicking, setIsPicking] = useState(false);
  const field = useRef<TextInputHandle>(null);
  const latest = useSyncedRef({ shown, onIsInternational });
  const frame = useFrameStyle();
  const ring = [focusRing, { outlineColor: useTheme().colors.blue }];
  const [hasFocus, setHasFocus] = useState(false);
  const { region, callingCode, national } = shown;
  // A browser's first name of a country is slow to come, and the field does not wait for it.
  const canName = useDeferredValue(true, false);

  useEffect(() => latest.current.onIsInternational?.(region !== UNITED_STATES), [region, latest]);

  useImperativeHandle(ref, () => {
    const parse = () => parsePhoneNumber(latest.current.shown.national, latest.current.shown.region);
    return {
      ...(field.current as TextInputHandle),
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
    <View>
      <FieldLabel>{label}</FieldLabel>
      <View style={[frame, styles.row, hasFocus && ring, containerStyle]} testID={TestId.PHONE_INPUT}>
        <CvnPressableOpacity
          aria-label={`${t('login_country')}: ${canName ? countryName(region) : region}`}
          hitSlop={LARGE_HIT_SLOP}
          onPress={() => setIsPicking(true)}
        >
          <Flag region={region} size={30} />
        </CvnPressableOpacity>
        <TextInput
          aria-label={t('country_code')}
          autoComplete="tel-country-code"
          keyboardType={KeyboardType.NUMBER}
          selectTextOnFocus
          value={`+${callingCode}`}
          onChangeText={(text) => setShown((before) => withCallingCode(before, text))}
          onFocus={() => setHasFocus(true)}
          onBlur={() => setHasFocus(false)}
          customStyle={[styles.field, styles.callingCode]}
        />
        <TextInput
          aria-label={label || t('edit_profile_phone_number')}
          autoComplete="tel"
          autoFocus={autoFocus}
          keyboardType={KeyboardType.NUMBER}
          placeholder={t('login_number_hint')}
          textContentType="telephoneNumber"
          submitBehavior="submit"
          {...textInputProps}
          ref={field}
          value={national}
          onChangeText={(text) => {
            setShown((before) => withNational(before, text));
            textInputProps?.onChangeText?.(text);
          }}
          onFocus={(event) => {
            setHasFocus(true);
            textInputProps?.onFocus?.(event);
          }}
          onBlur={(event) => {
            setHasFocus(false);
            textInputProps?.onBlur?.(event);
          }}
          onSubmitEditing={(event) => {
            onSubmit?.();
            textInputProps?.onSubmitEditing?.(event);
          }}
          customStyle={[styles.field, textInputProps?.customStyle]}
          style={[styles.national, textInputProps?.style]}
        />
      </View>
      {isPicking && (
        <CountryPicker
          region={region}
          onClose={() => setIsPicking(false)}
          onSelect={(country) => {
            setShown({ ...shown, region: country.region, callingCode: country.callingCode });
            setIsPicking(false);
          }}
        />
      )}
    </View>
  );
};

const styles = {
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[1] },
  // Small windows have no room to spare for the hint.
  field: {
    paddingLeft: spacingScale[2],
    paddingRight: 0,
    paddingVertical: spacingScale[2],
    ...noOutline,
  },
  // Room for a "+" and the four digits of the longest codes.
  callingCode: { width: 52 },
  national: { flex: 1 },
} as const;
