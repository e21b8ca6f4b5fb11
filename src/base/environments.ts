/**
 * Works out the app's settings once, while the module loads. The name in `ENV` picks a function
 * that gives a full set of starting values: shared ones, addresses derived from one root, and a
 * few of its own. Whatever the build itself defines is then laid over them. A new key needs a
 * starting value, which the type checker demands, and a line in `fromBuild`, which it doesn't, as
 * that record is partial.
 */
type ConfigKey =
  | 'ENV'
  | 'IS_TEMP'
  | 'ROOT_URL'
  | 'SEARCH_ROOT_URL'
  | 'SEARCH_2_ROOT_URL'
  | 'MARKET_ROOT_URL'
  | 'ECONOMY_ROOT_URL'
  | 'INSIGHT_ROOT_URL'
  | 'CHAT_ROOT_URL'
  | 'MEDIA_ROOT_URL'
  | 'NOTE_ROOT_URL'
  | 'ITEM_ROOT_URL'
  | 'AUTHORIZATION_ROOT_URL'
  | 'SOCKET_ROOT_URL'
  | 'RECOMMENDATION_ROOT_URL'
  | 'SHORT_LINK_ROOT_URL'
  | 'PING_URL'
  | 'APP'
  | 'AMPLITUDE_API_KEY'
  | 'AMPLITUDE_URL'
  | 'SENTRY_URL_RN'
  | 'STRIPE_API_KEY'
  | 'MOBILE_VERIFICATION_CODE'
  | 'SUPPORT_MAILBOX_ADDRESS'
  | 'FEEDBACK_MAILBOX_ADDRESS'
  | 'CONTACT_MAILBOX_ADDRESS'
  | 'APP_STORE_URL'
  | 'PLAY_STORE_URL'
  | 'CASE_FORM_URL'
  | 'ZENLO_URL'
  | 'ZENLO_LOGO_URL'
  | 'PSEUDONYM_KEY'
  | 'PSEUDONYM_NONCE'
  | 'PSEUDONYM_COUNTER'
  | 'PSEUDONYM_ISRL_SHIFT'
  | 'PSEUDONYM_BYTES_SHIFT'
  | 'USER_ID_APP_STORE'
  | 'RESTRICTED_USER_ID';

const LOCAL_SERVICE = 'http://127.0.0.1:4010';

/** Where the page came from; the local service serves the web app and all calls from one origin. */
const pageOrigin = () => {
  // `location` may be missing outside a browser, and a page opened from a file has the text
  // `'null'` as its origin. Both lead to `LOCAL_SERVICE`, while `https` origins pass the test too.
  const origin = globalThis.location?.origin;
  return origin?.startsWith('http') ? origin : LOCAL_SERVICE;
};

// The bundler writes these values into the build, and it finds them only when they are spelled out.
const fromBuild: Partial<Record<ConfigKey, string>> = {
  ENV: process.env.EXPO_PUBLIC_ENV,
  IS_TEMP: process.env.EXPO_PUBLIC_IS_TEMP,
  ROOT_URL: process.env.EXPO_PUBLIC_ROOT_URL,
  SEARCH_ROOT_URL: process.env.EXPO_PUBLIC_SEARCH_ROOT_URL,
  SEARCH_2_ROOT_URL: process.env.EXPO_PUBLIC_SEARCH_2_ROOT_URL,
  MARKET_ROOT_URL: process.env.EXPO_PUBLIC_MARKET_ROOT_URL,
  ECONOMY_ROOT_URL: process.env.EXPO_PUBLIC_ECONOMY_ROOT_URL,
  INSIGHT_ROOT_URL: process.env.EXPO_PUBLIC_INSIGHT_ROOT_URL,
  CHAT_ROOT_URL: process.env.EXPO_PUBLIC_CHAT_ROOT_URL,
  MEDIA_ROOT_URL: process.env.EXPO_PUBLIC_MEDIA_ROOT_URL,
  NOTE_ROOT_URL: process.env.EXPO_PUBLIC_NOTE_ROOT_URL,
  ITEM_ROOT_URL: process.env.EXPO_PUBLIC_ITEM_ROOT_URL,
  AUTHORIZATION_ROOT_URL: process.env.EXPO_PUBLIC_AUTHORIZATION_ROOT_URL,
  SOCKET_ROOT_URL: process.env.EXPO_PUBLIC_SOCKET_ROOT_URL,
  RECOMMENDATION_ROOT_URL: process.env.EXPO_PUBLIC_RECOMMENDATION_ROOT_URL,
  SHORT_LINK_ROOT_URL: process.env.EXPO_PUBLIC_SHORT_LINK_ROOT_URL,
  PING_URL: process.env.EXPO_PUBLIC_PING_URL,
  APP: process.env.EXPO_PUBLIC_APP,
  AMPLITUDE_API_KEY: process.env.EXPO_PUBLIC_AMPLITUDE_API_KEY,
  AMPLITUDE_URL: process.env.EXPO_PUBLIC_AMPLITUDE_URL,
  SENTRY_URL_RN: process.env.EXPO_PUBLIC_SENTRY_URL_RN,
  STRIPE_API_KEY: process.env.EXPO_PUBLIC_STRIPE_API_KEY,
  MOBILE_VERIFICATION_CODE: process.env.EXPO_PUBLIC_MOBILE_VERIFICATION_CODE,
  SUPPORT_MAILBOX_ADDRESS: process.env.EXPO_PUBLIC_SUPPORT_MAILBOX_ADDRESS,
  FEEDBACK_MAILBOX_ADDRESS: process.env.EXPO_PUBLIC_FEEDBACK_MAILBOX_ADDRESS,
  CONTACT_MAILBOX_ADDRESS: process.env.EXPO_PUBLIC_CONTACT_MAILBOX_ADDRESS,
  APP_STORE_URL: process.env.EXPO_PUBLIC_APP_STORE_URL,
  PLAY_STORE_URL: process.env.EXPO_PUBLIC_PLAY_STORE_URL,
  CASE_FORM_URL: process.env.EXPO_PUBLIC_CASE_FORM_URL,
  ZENLO_URL: process.env.EXPO_PUBLIC_ZENLO_URL,
  ZENLO_LOGO_URL: process.env.EXPO_PUBLIC_ZENLO_LOGO_URL,
  PSEUDONYM_KEY: process.env.EXPO_PUBLIC_PSEUDONYM_KEY,
  PSEUDONYM_NONCE: process.env.EXPO_PUBLIC_PSEUDONYM_NONCE,
  PSEUDONYM_COUNTER: process.env.EXPO_PUBLIC_PSEUDONYM_COUNTER,
  PSEUDONYM_ISRL_SHIFT: process.env.EXPO_PUBLIC_PSEUDONYM_ISRL_SHIFT,
  PSEUDONYM_BYTES_SHIFT: process.env.EXPO_PUBLIC_PSEUDONYM_BYTES_SHIFT,
  USER_ID_APP_STORE: process.env.EXPO_PUBLIC_USER_ID_APP_STORE,
  RESTRICTED_USER_ID: process.env.EXPO_PUBLIC_RESTRICTED_USER_ID,
};

/** Short links live on a host of their own; the local service answers to both of its names. */
const otherLocalName = (root: string) =>
  root.includes('//127.0.0.1')
    ? root.replace('//127.0.0.1', '//localhost')
    : root.replace('//localhost', '//127.0.0.1');

/**
 * One root serves for all services, but the build can still move single addresses, as its values
 * are laid over later. A root with neither local name passes `otherLocalName` unchanged.
 */
const serviceRoots = (defaultRoot: string) => {
  // The build's root is needed here already. Laid over only at the end, it would move `ROOT_URL`
  // alone and leave the derived addresses at the default.
  const root = fromBuild.ROOT_URL ?? defaultRoot;
  // With the local service as root, short links go to the same port under `localhost`.
  return {
    ROOT_URL: root,
    SEARCH_ROOT_URL: root,
    SEARCH_2_ROOT_URL: root,
    MARKET_ROOT_URL: root,
    ECONOMY_ROOT_URL: root,
    INSIGHT_ROOT_URL: root,
    CHAT_ROOT_URL: root,
    MEDIA_ROOT_URL: root,
    NOTE_ROOT_URL: root,
    ITEM_ROOT_URL: root,
    AUTHORIZATION_ROOT_URL: root,
    SOCKET_ROOT_URL: root,
    RECOMMENDATION_ROOT_URL: root,
    SHORT_LINK_ROOT_URL: otherLocalName(root),
    PING_URL: `${root}/ping`,
  };
};

/** Reachable wherever there is a network, also while the services are down. */
const PUBLIC_PAGE = 'https://www.google.com/';

const shared = {
  IS_TEMP: '',
  APP: 'CS',
  AMPLITUDE_API_KEY: '',
  AMPLITUDE_URL: 'https://api2.amplitude.com/2/httpapi',
  SENTRY_URL_RN: '',
  STRIPE_API_KEY: '',
  MOBILE_VERIFICATION_CODE: 'dev-code',
  SUPPORT_MAILBOX_ADDRESS: 'support@corvana.example',
  FEEDBACK_MAILBOX_ADDRESS: 'feedback@corvana.example',
  CONTACT_MAILBOX_ADDRESS: 'contact@corvana.example',
  APP_STORE_URL: 'https://corvana.example/get/ios',
  PLAY_STORE_URL: 'https://corvana.example/get/android',
  CASE_FORM_URL: 'https://corvana.example/vlm/submit',
  ZENLO_URL: 'https://zenlo.example/',
  ZENLO_LOGO_URL: '',
  PSEUDONYM_KEY: '',
  PSEUDONYM_NONCE: '',
  PSEUDONYM_COUNTER: '1',
  PSEUDONYM_ISRL_SHIFT: '7',
  PSEUDONYM_BYTES_SHIFT: '3',
  USER_ID_APP_STORE: '',
  RESTRICTED_USER_ID: '',
};

/** Nobody relies on the pseudonyms of a development build. */
const samplePseudonyms = { PSEUDONYM_KEY: '00'.repeat(32), PSEUDONYM_NONCE: '00'.repeat(12) };

type Configuration = Record<ConfigKey, string>;

/**
 * The order matters: `PING_URL` comes after `serviceRoots` and replaces its `/ping` address by the
 * public page.
 */
const released = (ENV: string, root: string): Configuration => ({
  ...shared,
  ...serviceRoots(root),
  ENV,
  PING_URL: PUBLIC_PAGE,
});

/** What an environment's build starts from; the build's own values stand over it. */
const environments: Record<string, () => Configuration> = {
  // `samplePseudonyms` has to follow `shared`, which fills the same two keys. Pings go to the
  // service itself here, as nothing replaces the address from `serviceRoots`.
  dev: () => ({
    ...shared,
    ...serviceRoots(pageOrigin()),
    ...samplePseudonyms,
    ENV: 'dev',
  }),
  // The root given here counts only when the build names no `ROOT_URL`.
  staging: () => released('staging', 'https://staging.corvana.example'),
  beta: () => released('beta', 'https://beta.corvana.example'),
  prod: () => released('prod', 'https://corvana.example'),
};

const readConfiguration = (): Configuration => {
  // No name means `dev`, and an unknown one also starts from the values of `dev`. It keeps its own
  // `ENV`, though, since the build's value is laid over them: `'test'` gives the addresses of
  // `dev` with `ENV` as `'test'`.
  const start = (environments[fromBuild.ENV ?? 'dev'] ?? environments.dev)?.() as Configuration;
  // Undefined values have to go, as a spread would copy them over the starting values. An empty
  // text stays and replaces its starting value.
  const given = Object.entries(fromBuild).filter(([, value]) => value !== undefined);
  return { ...start, ...Object.fromEntries(given) };
};

/**
 * Fixed at the first import; a test that changes the environment has to reset the modules and
 * import anew.
 */
export const configuration: Readonly<Configuration> = readConfiguration();
