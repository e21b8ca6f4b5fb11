import { chacha20 } from '@noble/ciphers/chacha.js';
import { hexToBytes } from '@noble/ciphers/utils.js';
import { deflate } from 'pako/browser';
import { PSEUDONYM_SETTINGS } from '@/base/settings';
import { type ISRL, isrlUtils } from '@/models/isrl';

const ZLIB_HEADER_LENGTH = 2;

/** The partner undoes these very steps, so none of them may change by a byte. Throws without a valid key. */
export const obfuscateBytes = (
  { inputBytes, shift }: { inputBytes: Uint8Array; shift?: number },
  { key, nonce, counter, bytesShift } = PSEUDONYM_SETTINGS,
) => {
  const packed = deflate(inputBytes, { level: 9 }).slice(ZLIB_HEADER_LENGTH);
  const hidden = chacha20(hexToBytes(key), hexToBytes(nonce), packed, undefined, counter);
  const text = btoa(String.fromCharCode(...hidden)).replace(/=/g, '');
  const cut = shift ?? bytesShift;
  return text.slice(cut) + text.slice(0, cut);
};

export const obfuscateIsrl = ({ isrl }: { isrl: ISRL }) =>
  obfuscateBytes({
    inputBytes: Uint8Array.from(isrlUtils.toBytes(isrl) ?? []),
    shift: PSEUDONYM_SETTINGS.isrlShift,
  });
