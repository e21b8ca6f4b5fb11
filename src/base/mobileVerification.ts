import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { serviceTime } from './clock';
import { MOBILE_VERIFICATION_CODE } from './settings';

/** Shows the service, for one minute, that a request comes from a genuine build. */
export const createMobileVerificationCode = (): string => {
  const minute = new Date(serviceTime()).toISOString().slice(0, 16).replace('T', ' ');
  return bytesToHex(md5(utf8ToBytes(`${minute}:${MOBILE_VERIFICATION_CODE}`)));
};
