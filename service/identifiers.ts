// The phone numbers and e-mail addresses by which people sign in: each is kept in one form only.
import { parsePhoneNumberFromString } from 'libphonenumber-js';
import { Refusal } from './refusal';
import type { State } from './state';

/**
 * Text without a country code is read as a US number, so "213 373 4253" comes out as
 * "+12133734253". Lookups compare text exactly and need this form.
 */
export function readPhoneNumber(text: string): string {
  const number = parsePhoneNumberFromString(text, 'US');
  if (!number?.isValid()) throw new Refusal('Invalid phone number', 'Please check the number and try again.');
  return number.number;
}

/**
 * The pattern asks only for one "@" with a dot somewhere after it and no spaces.
 */
export const readEmail = (text: string): string => {
  if (!/^\S+@\S+\.\S+$/.test(text))
    throw new Refusal('Invalid email', 'Please check the address and try again.');
  return text.toLowerCase();
};

export const identifierOf = (text: string) => (text.includes('@') ? readEmail(text) : readPhoneNumber(text));

/**
 * An entry with status 'D' does not count as held. The number must already have gone through
 * readPhoneNumber.
 */
export const userWithPhone = (state: State, phoneNumber: string) =>
  [...state.users.values()].find((user) =>
    user.phone_numbers.some((phone) => phone.phone_number === phoneNumber && phone.status !== 'D'),
  );

/**
 * With mustBeVerified false, an address that is still unverified also finds its user.
 */
export const userWithEmail = (state: State, email: string, mustBeVerified: boolean) =>
  [...state.users.values()].find((user) =>
    user.emails.some((entry) => entry.email === email && (entry.verified || !mustBeVerified)),
  );
