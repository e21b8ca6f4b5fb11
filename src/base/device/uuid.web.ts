const HEX = Array.from({ length: 256 }, (_, byte) => byte.toString(16).padStart(2, '0'));

/**
 * A random identifier (version 4). Most records get one while they are read, so all of it is drawn at once.
 * `crypto.randomUUID` would be missing on pages served over plain http.
 */
export const createUuid = (): string => {
  const digits = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => HEX[byte]).join('');
  const variant = '89ab'[Number.parseInt(digits.charAt(16), 16) % 4];
  return [
    digits.slice(0, 8),
    digits.slice(8, 12),
    `4${digits.slice(13, 16)}`,
    variant + digits.slice(17, 20),
    digits.slice(20),
  ].join('-');
};
