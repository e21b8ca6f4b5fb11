import {
  AsYouType,
  type CountryCode,
  getCountries,
  getCountryCallingCode,
  isSupportedCountry,
  parsePhoneNumberFromString,
} from 'libphonenumber-js/max';
// The very file that the library reads; by its other name the bundler packs a second copy.
import metadata from 'libphonenumber-js/metadata.max.json';
import { NONE_COUNTRY_CODE } from '@/base/constants';
import { countryName, language, type Region } from './regions';

const callingCodes = metadata.country_calling_codes as Partial<Record<string, string[]>>;

/** The region that a calling code mainly stands for: several small ones share some of the codes. */
export const regionOfCallingCode = (callingCode: string): Region =>
  callingCodes[callingCode]?.[0] ?? NONE_COUNTRY_CODE;

export const isCallingCodeOf = (callingCode: string, region: Region) =>
  isSupportedCountry(region) && getCountryCallingCode(region) === callingCode;

/** Nothing for texts that are no numbers. Without a region the text must begin with "+". */
export const parsePhoneNumber = (text: string, region?: Region) =>
  parsePhoneNumberFromString(text, { defaultCountry: region as CountryCode | undefined, extract: false });

interface NationalNumber {
  nationalNum: string;
  countryCode: Region;
}

/** Groups the digits as people of the region write them; nothing when there are none. */
export const formatPhoneNumber = ({ nationalNum, countryCode }: NationalNumber): string | undefined => {
  const digits = nationalNum.replace(/[- ()]/g, '');
  const formatter = new AsYouType(countryCode as CountryCode);
  let formatted: string | undefined;
  for (const digit of digits) formatted = formatter.input(digit);
  // Backspace would take away a closing bracket only, and the next formatting would bring it back.
  if (formatted?.endsWith(')')) return digits;
  if (formatted !== digits) return formatted;
  // Many regions group a number only after its leading 0, which has no place behind a calling code.
  if (!isSupportedCountry(countryCode)) return digits;
  const callingCode = getCountryCallingCode(countryCode);
  return new AsYouType()
    .input(`+${callingCode}${digits}`)
    .slice(callingCode.length + 1)
    .trimStart();
};

export interface Country {
  region: Region;
  name: string;
  callingCode: string;
}

let countries: Country[] | undefined;

/** All countries by their names in the device's language. */
export const getCountryList = (): Country[] => {
  if (countries) return countries;
  const collator = new Intl.Collator(language);
  countries = getCountries()
    .map((region) => ({ region, name: countryName(region), callingCode: getCountryCallingCode(region) }))
    .sort((one, other) => collator.compare(one.name, other.name));
  return countries;
};
