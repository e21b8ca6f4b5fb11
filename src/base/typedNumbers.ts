// Only for the fields that take numbers: a browser's first number format is too slow for a start to wait for.
import { formatFloat } from './text';

export const DECIMAL_SEPARATOR = formatFloat(1.1)[1] ?? '.';

interface ParseFloatOptions {
  allowNegative?: boolean;
  allowDecimal?: boolean;
}

/** Keeps of a typed text what can belong to a number. */
export const parseFloatStr = (
  text: string | null | undefined,
  { allowNegative = true, allowDecimal = true }: ParseFloatOptions = {},
) => {
  const allowed = `0123456789${allowDecimal ? DECIMAL_SEPARATOR : ''}${allowNegative ? '-' : ''}`;
  return [...(text ?? '')].filter((character) => allowed.includes(character)).join('');
};

export const normalizeFloat = (
  text: string | null | undefined,
  { allowDecimal = true }: ParseFloatOptions = {},
) => Number.parseFloat(allowDecimal ? (text ?? '').replace(DECIMAL_SEPARATOR, '.') : (text ?? ''));

export const parseAndNormalizeFloat = (text: string | null | undefined, options?: ParseFloatOptions) =>
  normalizeFloat(parseFloatStr(text, options), options);

export const parseNormalizeAndFormatFloat = (
  text: string | null | undefined,
  { allowNegative, allowDecimal, ...format }: ParseFloatOptions & Intl.NumberFormatOptions = {},
) => formatFloat(parseAndNormalizeFloat(text, { allowNegative, allowDecimal }), format);
