// @vitest-environment node
import { createRequire } from 'node:module';

const { checkSettings } = createRequire(import.meta.url)('../../scripts/bundler/checkSettings.js');

/**
 * The least that a release passes with; each row below breaks one rule of it.
 */
const PROD = { EXPO_PUBLIC_ENV: 'prod', EXPO_PUBLIC_MOBILE_VERIFICATION_CODE: 'own' };

test.each([
  [{ EXPO_PUBLIC_ENV: 'prod' }, /VERIFICATION_CODE/],
  [{ ...PROD, EXPO_PUBLIC_SOCKET_ROOT_URL: 'http://localhost.example' }, /https/],
])('no app is built with %j', (settings, complaint) => {
  expect(() => checkSettings(settings)).toThrow(complaint);
  // In a `dev` build the same settings pass, so the complaints concern released builds.
  expect(() => checkSettings({ ...settings, EXPO_PUBLIC_ENV: 'dev' })).not.toThrow();
  expect(() => checkSettings(PROD)).not.toThrow();
});
