import { deviceType, isPad } from './device/info';
import { configuration } from './environments';

export const VERSION = '9.3.1';
export const APP_NAME = 'CS';
export const ENVS = { DEV: 'dev', STAGING: 'staging', BETA: 'beta', PROD: 'prod' } as const;
export const API_VERSION = { V1: 'v1', V2: 'v2', V3: 'v3' } as const;
export const API_VERSION_PATH = { V1: '/api/v1', V2: '/api/v2', V3: '/api/v3' } as const;

export type ApiVersion = (typeof API_VERSION)[keyof typeof API_VERSION];

export const env = configuration.ENV;
export const IS_DEV = env === ENVS.DEV;
export const IS_STAGING = env === ENVS.STAGING;
export const IS_PROD = env === ENVS.PROD;
export const IS_TEMP = configuration.IS_TEMP === 'true';

export const rootUrl = configuration.ROOT_URL;
export const apiUrl = `${rootUrl}/apps/cases/api`;
export const apiUrlV2 = `${apiUrl}/${API_VERSION.V2}`;
export const apiUrlV3 = `${apiUrl}/${API_VERSION.V3}`;
export const TERMS_URL = `${rootUrl}/terms`;
export const PRIVACY_URL = `${rootUrl}/privacy`;
export const CVN_CASE_CREATE_URL = `${rootUrl}/mobile`;
export const SHORT_LINK_ROOT_URL = configuration.SHORT_LINK_ROOT_URL;

export const apiUrlSearch = configuration.SEARCH_ROOT_URL;
export const CVN_SEARCH_ROOT_URL = configuration.SEARCH_2_ROOT_URL;
export const CVN_MARKET_ROOT_URL = configuration.MARKET_ROOT_URL;
export const CVN_ECONOMY_ROOT_URL = configuration.ECONOMY_ROOT_URL;
export const CVN_INSIGHT_ROOT_URL = configuration.INSIGHT_ROOT_URL;
export const CVN_CHAT_ROOT_URL = configuration.CHAT_ROOT_URL;
export const CVN_MEDIA_ROOT_URL = configuration.MEDIA_ROOT_URL;
export const CVN_NOTE_ROOT_URL = configuration.NOTE_ROOT_URL;
export const CVN_ITEM_ROOT_URL = configuration.ITEM_ROOT_URL;
export const CVN_AUTHORIZATION_ROOT_URL = configuration.AUTHORIZATION_ROOT_URL;
export const CVN_SOCKET_ROOT_URL = configuration.SOCKET_ROOT_URL;
export const CVN_RECOMMENDATION_ROOT_URL = configuration.RECOMMENDATION_ROOT_URL;

export const APP = configuration.APP;
export const AMPLITUDE_API_KEY = configuration.AMPLITUDE_API_KEY;
export const AMPLITUDE_URL = configuration.AMPLITUDE_URL;
export const SENTRY_URL = configuration.SENTRY_URL_RN;
export const STRIPE_API_KEY = configuration.STRIPE_API_KEY;
export const MOBILE_VERIFICATION_CODE = configuration.MOBILE_VERIFICATION_CODE;

/** Shared with the research partner, who turns pseudonyms back with them. Key and nonce are hexadecimal. */
export const PSEUDONYM_SETTINGS = {
  key: configuration.PSEUDONYM_KEY,
  nonce: configuration.PSEUDONYM_NONCE,
  counter: Number(configuration.PSEUDONYM_COUNTER),
  isrlShift: Number(configuration.PSEUDONYM_ISRL_SHIFT),
  bytesShift: Number(configuration.PSEUDONYM_BYTES_SHIFT),
};

export const SUPPORT_MAILBOX_ADDRESS = configuration.SUPPORT_MAILBOX_ADDRESS;
export const FEEDBACK_MAILBOX_ADDRESS = configuration.FEEDBACK_MAILBOX_ADDRESS;
export const CONTACT_MAILBOX_ADDRESS = configuration.CONTACT_MAILBOX_ADDRESS;

/** Where people get the app for the platform that this one runs on. */
export const STORE_URL =
  process.env.EXPO_OS === 'ios' ? configuration.APP_STORE_URL : configuration.PLAY_STORE_URL;
/** The form with which professionals hand in training cases. */
export const CASE_FORM_URL = configuration.CASE_FORM_URL;
/** The site and the logo of the partner research project. */
export const ZENLO_URL = configuration.ZENLO_URL;
export const ZENLO_LOGO_URL = configuration.ZENLO_LOGO_URL;

/** Milliseconds between the probes that ask whether the network is back. */
export const pingInterval = 10_000;
export const pingOnlyIfOffline = true;
export const pingServerUrl = configuration.PING_URL;
/** Listeners and rooms come this many milliseconds after the socket has connected. */
export const SOCKET_RECEIVER_SETUP_WAIT_TIME = 500;

export const IS_PLATFORM_IOS = process.env.EXPO_OS === 'ios';
export const IS_PLATFORM_ANDROID = !IS_PLATFORM_IOS;
export const IS_PLATFORM_IPAD = isPad;
export const IS_MOBILE = deviceType === 'Handset';
export const IS_TABLET = deviceType === 'Tablet' || isPad;
export const IS_DESKTOP = deviceType === 'Desktop';

export const DEFAULT_IMAGE_PICKER_MEDIA_TYPE = IS_PLATFORM_IOS ? 'mixed' : 'photo';
