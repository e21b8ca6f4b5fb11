import { type Ref, useDeferredValue, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { UNITED_STATES, UNITED_STATES_COUNTRY_CODE } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { KeyboardType, TextInput, type TextInputHandle, type TextInputProps } from '@/ui/input/TextInput';
import { focusRing, noOutline } from '@/ui/motion/webStyles';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TestId } from '@/ui/testId';
import { useTheme } from '@/ui/theme/useTheme';
import { FieldLabel, useFrameStyle } from './FieldFrame';
import { Flag } from './Flag';
import { countryName, type Region } from './regions';

export interface ShownNumber {
  region: Region;
  /** As typed, without the "+". */
  callingCode: string;
  national: string;
}

export const NO_NUMBER: ShownNumber = {
  region: UNITED_STATES,
  callingCode: String(UNITED_STATES_COUNTRY_CODE),
  national: '',
};

/** Of the button that opens the list of countries. */
export const countryLabel = (country: string) => `${t('login_country')}: ${country}`;

export interface PhoneFieldsProps {
  label?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** For the field of the national number. */
  textInputProps?: TextInputProps;
  autoFocus?: boolean;
  onSubmit?(): void;
}

interface Props extends PhoneFieldsProps {
  ref?: Ref<TextInputHandle>;
  shown: ShownNumber;
  /** The first focus comes from somebody who is typing already, and leaves the caret where it is. */
  isBegun?: boolean;
  onCountryPress(): void;
  onCallingCode(text: string): void;
  onNational(text: string): void;
}

/** A phone number as one sees and types it. Knows none of the rules of phone numbers, which are slow to come. */
export const PhoneFields = ({
  ref,
  shown: { region, callingCode, national },
  label,
  containerStyle,
  textInputProps,
  autoFocus,
  isBegun = false,
  onSubmit,
  onCountryPress,
  onCallingCode,
  onNational,
}: Props) => {
  const frame = useFrameStyle();
  const ring = [focusRing, { outlineColor: useTheme().colors.blue }];
  const [hasFocus, setHasFocus] = useState(false);
  const [selectsCode, setSelectsCode] = useState(!isBegun);
  const takeFocus = () => {
    setHasFocus(true);
    setSelectsCode(true);
  };
  // A browser's first name of a country is slow to come, and the field does not wait for it.
  const canName = useDeferredValue(true, isBegun);

  return (
    <View>
      <FieldLabel>{label}</FieldLabel>
      <View style={[frame, styles.row, hasFocus && ring, containerStyle]} testID={TestId.PHONE_INPUT}>
        <CvnPressableOpacity
          aria-label={countryLabel(canName ? countryName(region) : region)}
          hitSlop={LARGE_HIT_SLOP}
          onPress={onCountryPress}
        >
          <Flag region={region} size={30} />
        </CvnPressableOpacity>
        <TextInput
          aria-label={t('country_code')}
          autoComplete="tel-country-code"
          keyboardType={KeyboardType.NUMBER}
          selectTextOnFocus={selectsCode}
          value={`+${callingCode}`}
          onChangeText={onCallingCode}
          onFocus={takeFocus}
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
          ref={ref}
          value={national}
          onChangeText={(text) => {
            onNational(text);
            textInputProps?.onChangeText?.(text);
          }}
          onFocus={(event) => {
            takeFocus();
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
