// What a build that people get must not be made without.
const ADDRESS = /^EXPO_PUBLIC_\w*ROOT_URL$/;
const SAFE = /^(https:\/\/|http:\/\/(127\.0\.0\.1|localhost)(:\d+)?(\/|$))/;

const checkSettings = (settings) => {
  const environment = settings.EXPO_PUBLIC_ENV ?? 'dev';
  // A missing environment counts as "dev". Any other name has its addresses checked, but only
  // "prod" its code.
  if (environment === 'dev') return;
  const code = settings.EXPO_PUBLIC_MOBILE_VERIFICATION_CODE;
  if (environment === 'prod' && (!code || code === 'dev-code')) {
    throw new Error('A "prod" build needs its own EXPO_PUBLIC_MOBILE_VERIFICATION_CODE.');
  }
  for (const [name, address] of Object.entries(settings)) {
    if (ADDRESS.test(name) && !SAFE.test(address)) {
      throw new Error(`${name} has to begin with "https://": the login token is sent there.`);
    }
  }
};

module.exports = { checkSettings };
