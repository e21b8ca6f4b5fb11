/*
 * Checks the pseudonym against a fixed expected text, and the address that is opened after a
 * solve.
 */
import { hexToBytes } from '@noble/ciphers/utils.js';
import { Pack } from '@/models/pack';
import { ZENLO_PACK_IDS } from './partner';
import { preProcessPostSolveUrl } from './postSolveUrl';
import { obfuscateBytes } from './pseudonym';

test('a pseudonym is the one that the partner expects', () => {
  const key = Array.from({ length: 32 }, (_, byte) => byte.toString(16).padStart(2, '0')).join('');
  // Passed in full, so the build's settings play no part; as no `shift` is given, `bytesShift`
  // applies.
  const settings = { key, nonce: '000000090000004a00000000', counter: 1, isrlShift: 0, bytesShift: 3 };
  expect(obfuscateBytes({ inputBytes: hexToBytes('080110001800202a') }, settings)).toBe(
    'zhEFbCcVSD9xmo1w85H',
  );
});

test("only the partner's packs tell their page of the solve", () => {
  const extraData = {
    itemIsrl: 'CAE=',
    userId: 42,
    insightElements: [{ title: 'Heart failure' }, { title: 'A&B' }],
  };
  const urlOf = (id?: string) =>
    preProcessPostSolveUrl({ pack: Pack.fromJS({ id, postSolveUrl: '/s' }), extraData });
  // The pseudonym depends on the build's settings, so just its characters are checked, while the
  // other parameters must match exactly.
  expect(urlOf(ZENLO_PACK_IDS.dev?.[0])).toMatch(
    /^\/s\?caseID=CAE%3D&diaN=2&userID=[\w%]+&dia1=Heart%20failure&dia2=A%26B$/,
  );
  expect(urlOf('other')).toBe('/s');
});
