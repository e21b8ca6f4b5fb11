import { createUuid } from './device/uuid';
import { TIME_INTERVAL_UNIT } from './enums';
import { configuration } from './environments';
import { spacingScale } from './spacing';

// Tags that the app knows by name. The services write this first one without dashes.
export const TAG_UUID_VLM = '78d264414ac3476e8c902f8cda434db6';
export const TAG_UUID_TRAINING_CASE = '4f230004-aa35-454d-892a-8644783d7ce8';
export const TAG_UUID_INSIGHT_CASE = '3330008b-dfa2-4636-9a34-9d1464b864cc';
export const TAG_UUID_CME = 'c907a03b-1b6c-490a-8eb7-234868d27b81';
export const TAG_UUID_MEDICINE = 'b8b5b6a9-7e6c-4e6b-8e6c-9c6b6b7a8b5b';
/** Stands for no tag of the services, so it is new at every start. */
export const TAG_UUID_CUSTOM = createUuid();

const NOBODY = -1;
/** The account with which the app stores review the app. */
export const USER_ID_APP_STORE = Number(configuration.USER_ID_APP_STORE || NOBODY);
export const RESTRICTED_USER_ID = Number(configuration.RESTRICTED_USER_ID || NOBODY);

export const MAX_CURRENCY_DIGITS = 32;
export const MAX_CURRENCY_DECIMALS = 2;
export const MAX_NUMBER_DIGITS = Math.max(64, MAX_CURRENCY_DIGITS);
export const MAX_NUMBER_DECIMALS = Math.max(20, MAX_CURRENCY_DECIMALS);

export const UNITED_STATES = 'US';
export const UNITED_STATES_COUNTRY_CODE = 1;
/** What the phone number library calls a calling code that belongs to no region. */
export const NONE_COUNTRY_CODE = 'ZZ';

// Milliseconds
export const SCROLL_TO_END_DELAY = 300;
export const DEFAULT_TRANSITION_ANIMATION_DURATION = 300;
export const DEFAULT_DEBOUNCE_MS = 100;
export const KEYBOARD_SHOW_POLL_MS = 10;

// Layout points
export const DEFAULT_SCREEN_PADDING_VERTICAL = spacingScale[7];
export const THUMBNAIL_SIZE = 80;

/** Takes all the room that its neighbours leave. */
export const MAX_FLEX = 9999999;
export const DEFAULT_MAX_CHARACTERS = 100;
export const DEFAULT_IMPACT_SUMMARY_TIME_INTERVAL = TIME_INTERVAL_UNIT.WEEK;
export const DEFAULT_IMPACT_CHART_NUM_COLUMNS = 52;
