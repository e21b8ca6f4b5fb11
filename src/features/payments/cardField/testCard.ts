/*
 * Formats, checks and tokenises the card of the test field, purely from text. Tidying comes first;
 * the checks and the token read its output, such as "12/99" for an expiry.
 */
import { createUuid } from '@/base/device/uuid';
import { isUnexpired } from '@/models/customer';

export interface TestCard {
  number: string;
  /** "MM/YY" */
  expiry: string;
  code: string;
}

const digitsOf = (text: string, most: number) => text.replace(/\D/g, '').slice(0, most);

/** Each field as it is shown, from what was typed into it. */
export const TIDY: Record<keyof TestCard, (typed: string) => string> = {
  // The lookahead adds a space only before a further digit: "42424" becomes "4242 4", while "4242"
  // gets none, so deleting backwards does not stick.
  number: (typed) => digitsOf(typed, 16).replace(/(\d{4})(?=\d)/g, '$1 '),
  // A first digit from 2 to 9 can't begin a month, so "5" becomes "05"; "1299" becomes "12/99".
  expiry: (typed) => digitsOf(typed.replace(/^([2-9])/, '0$1'), 4).replace(/^(\d\d)(?=\d)/, '$1/'),
  code: (typed) => digitsOf(typed, 4),
};

/**
 * The Luhn check: from the right, every second digit is doubled, less 9 if above 9.
 * 5555555555554444 sums to 60 and passes; ending in 5 it gives 61 and fails.
 */
const hasRightCheckDigit = (digits: string) =>
  [...digits].reverse().reduce((sum, digit, place) => {
    const value = Number(digit) * (1 + (place % 2));
    return sum + (value > 9 ? value - 9 : value);
  }, 0) %
    10 ===
  0;

const readExpiry = (expiry: string) => {
  const [month, year] = expiry.split('/');
  return { expMonth: Number(month), expYear: 2000 + Number(year) };
};

export const IS_VALID: Record<keyof TestCard, (text: string) => boolean> = {
  number: (text) => digitsOf(text, 16).length >= 15 && hasRightCheckDigit(digitsOf(text, 16)),
  expiry: (text) => /^(0[1-9]|1[0-2])\/\d\d$/.test(text) && isUnexpired(readExpiry(text)),
  code: (text) => text.length >= 3,
};

export const isComplete = ({ number, expiry, code }: TestCard) =>
  IS_VALID.number(number) && IS_VALID.expiry(expiry) && IS_VALID.code(code);

const BRANDS: Record<string, string> = {
  2: 'Mastercard',
  3: 'Amex',
  4: 'Visa',
  5: 'Mastercard',
  6: 'Discover',
};

/** Tells the local service what a provider would tell it of the card, and no more. */
export const tokenFor = ({ number, expiry }: TestCard) => {
  // For 5555 5555 5555 4444 and 12/99 this gives tok_test_Mastercard_4444_12_2099_ and a UUID,
  // which keeps two tokens for one card apart.
  const { expMonth, expYear } = readExpiry(expiry);
  const last4 = digitsOf(number, 16).slice(-4);
  return ['tok_test', BRANDS[number.charAt(0)] ?? 'Card', last4, expMonth, expYear, createUuid()].join('_');
};
