export const DEFAULT_DECIMAL_PRECISION = 2;

export const precisionRound = ({
  number,
  precision = DEFAULT_DECIMAL_PRECISION,
}: {
  number: number;
  precision?: number;
}) => Number(number.toFixed(precision));

export const truncateIntoRange = (value: number, low: number, high: number) =>
  Math.max(Math.min(value, high), low);

/** A whole number of the same length in which every digit differs: where a rolling counter starts. */
export const getNumberWithEqualDigits = (number: number) => {
  if (!Number.isInteger(number) || number < 0) return undefined;
  const digits = BigInt(number).toString();
  return Number(digits.replace(/\d/g, (digit, at) => (digit !== '9' ? '9' : at === 0 ? '1' : '0')));
};

/** The digits before the decimal point; the sign doesn't count, and neither does infinity have any. */
export const numDigits = ({ num }: { num: number }) => {
  if (!Number.isFinite(num)) return 0;
  let digits = 0;
  for (let rest = Math.abs(num); rest > 0; rest = Math.floor(rest / 10)) digits++;
  return digits;
};

/** A whole number, both ends included. */
export const getRandom = (low: number, high: number) => {
  const lowest = Math.ceil(low);
  return lowest + Math.floor(Math.random() * (Math.floor(high) - lowest + 1));
};

/** Reaches up to one past the upper bound. */
export const getRandomFloat = (low: number, high: number) => low + Math.random() * (high - low + 1);
