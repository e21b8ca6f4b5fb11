// Adds to app.json what depends on the settings of a build: whose links open the app.
const { EXPO_PUBLIC_ROOT_URL, EXPO_PUBLIC_SHORT_LINK_ROOT_URL } = process.env;

/** The systems hand an app only the links of hosts that vouch for it over https. */
const hostOf = (address) => (address?.startsWith('https://') ? new URL(address).hostname : undefined);

const links = [
  // The title of the case may stand first.
  { host: hostOf(EXPO_PUBLIC_ROOT_URL), paths: [{ pathPrefix: '/o/' }, { pathPattern: '/.*/o/.*' }] },
  { host: hostOf(EXPO_PUBLIC_SHORT_LINK_ROOT_URL), paths: [{ pathPrefix: '/' }] },
].filter(({ host }) => host);

module.exports = ({ config }) => ({
  ...config,
  ios: {
    ...config.ios,
    // Even an empty list makes a build for the simulator ask for an Apple certificate.
    ...(links.length > 0 && { associatedDomains: links.map(({ host }) => `applinks:${host}`) }),
  },
  android: {
    ...config.android,
    intentFilters: links.map(({ host, paths }) => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: paths.map((path) => ({ scheme: 'https', host, ...path })),
    })),
  },
});
