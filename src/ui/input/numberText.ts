import { MAX_NUMBER_DECIMALS, MAX_NUMBER_DIGITS } from '@/base/constants';
import { formatFloat } from '@/base/text';
import { DECIMAL_SEPARATOR, normalizeFloat, parseFloatStr } from '@/base/typedNumbers';

export interface NumberLimits {
  /** Of the text that is shown, with its separators and its sign. */
  maxDigits?: number;
  maxDecimals?: number;
  /** Without it, or below 0, the number may be negative. */
  minValue?: number | null;
  allowDecimal?: boolean;
}

interface Options extends NumberLimits {
  text?: string | null;
  /** A fraction, where there is one, gets this many digits. */
  toFixedNum?: number;
  /** More digits may follow: "1.0" is on its way to 1.05, "-" to -3, and "4" to a 45 that is above the least. */
  isTyping?: boolean;
}

export interface NumberText {
  formattedFloat: string;
  parsedFloat?: number;
}

export const allowsNegative = (minValue?: number | null) => (minValue ?? -1) < 0;

/** What was typed, as the device writes numbers, and the number that it stands for. */
export const _processNumberText = ({
  text,
  maxDigits = MAX_NUMBER_DIGITS,
  maxDecimals = MAX_NUMBER_DECIMALS,
  minValue,
  allowDecimal = true,
  toFixedNum = 0,
  isTyping = false,
}: Options): NumberText => {
  if (!text) return { formattedFloat: '' };
  const cleaned = parseFloatStr(text, { allowNegative: allowsNegative(minValue), allowDecimal });
  const [, fraction = '', ...further] = cleaned.split(DECIMAL_SEPARATOR);
  const openEnd = cleaned.endsWith(DECIMAL_SEPARATOR) && further.length === 0 ? DECIMAL_SEPARATOR : '';

  const read = normalizeFloat(cleaned, { allowDecimal });
  if (Number.isNaN(read))
    return { formattedFloat: (isTyping && cleaned.startsWith('-') ? '-' : '') + openEnd };

  const parsedFloat = isTyping ? read : Math.max(read, minValue ?? read);
  const typedDecimals = isTyping ? fraction.search(/\D|$/) : 0;
  const leastDecimals = Math.max(typedDecimals, Number.isInteger(parsedFloat) ? 0 : toFixedNum);
  const formatted = formatFloat(parsedFloat, {
    minimumFractionDigits: Math.min(leastDecimals, maxDecimals),
    maximumFractionDigits: maxDecimals,
  });
  return { formattedFloat: (formatted + openEnd).slice(0, maxDigits), parsedFloat };
};
