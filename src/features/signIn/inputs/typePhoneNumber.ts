// What becomes of a shown phone number as somebody types in its fields.
import { NONE_COUNTRY_CODE } from '@/base/constants';
import type { ShownNumber } from './PhoneFields';
import { formatPhoneNumber, parsePhoneNumber, regionOfCallingCode } from './phoneNumbers';

/** Takes a number in international form apart; nothing when the text is none. */
export const readInternational = (text = ''): ShownNumber | undefined => {
  const parsed = text.trim().startsWith('+') ? parsePhoneNumber(text) : undefined;
  if (!parsed) return undefined;
  const callingCode = String(parsed.countryCallingCode);
  const region = regionOfCallingCode(callingCode);
  const national = formatPhoneNumber({ nationalNum: parsed.nationalNumber, countryCode: region }) ?? '';
  return { region, callingCode, national };
};

export const withNational = (shown: ShownNumber, text: string): ShownNumber => {
  // Browsers and people fill in whole numbers; their country must not get lost.
  const international = readInternational(text);
  if (international) return international;
  const parsed = parsePhoneNumber(text, shown.region);
  const national =
    parsed && formatPhoneNumber({ nationalNum: parsed.nationalNumber, countryCode: shown.region });
  return { ...shown, national: national ?? text };
};

export const withCallingCode = (shown: ShownNumber, text: string): ShownNumber => {
  const callingCode = text.replace('+', '');
  const region = regionOfCallingCode(String(Number.parseInt(callingCode, 10)));
  const isKnown = region !== NONE_COUNTRY_CODE;
  return { ...shown, callingCode, region: isKnown ? region : shown.region };
};
