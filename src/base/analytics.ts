/*
 * Turns an object, an action and loose properties into one event with a standard set of properties
 * and hands it to the analytics client. `initialize` opens the gate that `track` checks, and the
 * setters change module state that later events carry, so an event shows what was set before it.
 * Failures caught here go to the crash reporter together with the current session.
 */
import { logEvent, setAnalyticsUser, startAnalytics } from './analyticsClient';
import { sendException } from './crashReporter';
import { toSnakeKeys } from './keyCase';
import { maskSecrets } from './secrets';
import { AMPLITUDE_API_KEY, APP_NAME, env, VERSION } from './settings';

export const ANALYTICS_EVENT_PROPERTIES = {
  APP_NAME: 'app_name',
  TIME_OF_DAY: 'time_of_day',
  HOUR_OF_DAY: 'hour_of_day',
  DAY_OF_WEEK: 'day_of_week',
  FROM_SCREEN: 'from_screen',
  CASE_TYPE: 'case_type',
  ENVIRONMENT: 'environment',
  APP_STATE: 'app_state',
  APP_OPEN_METHOD: 'app_open_method',
  ITEM_ENTER_METHOD: 'item_enter_method',
  ELAPSED_TIME: 'elapsed_time',
  APP_VERSION: 'app_version',
} as const;

export const ANALYTICS_ACTION_EVENTS = {
  CLICKED: 'clicked',
  LONG_PRESSED: 'long_pressed',
  VIEWED: 'viewed',
  TRIGGERED: 'triggered',
  CONFIRMED: 'confirmed',
  SUCCESS: 'success',
  FAILED: 'failed',
  ADDED: 'added',
  DELETED: 'deleted',
  UPDATED: 'updated',
  ARCHIVED: 'archived',
} as const;

export const ANALYTICS_USER_PROPERTIES = { USER_ID: 'user_id', APP_VERSION: 'app_version' } as const;

export const APP_STATE_OPEN_OPTIONS = {
  QUIT: 'quit',
  BACKGROUND: 'background',
  FOREGROUND: 'foreground',
} as const;

export const APP_OPEN_METHOD = {
  NORMAL: 'normal',
  PUSH_NOTIFICATION: 'push_notification',
  URL_LINK: 'url_link',
} as const;

/** The user id that stands for nobody signed in. */
export const NONE_SENTRY_USER_ID = '';

/**
 * Falls back to false when starting or changing the user throws. Only a successful `initialize`
 * sets it again; `setUser` does not.
 */
let isReady = false;
let appOpenMethod: string = APP_OPEN_METHOD.NORMAL;
/**
 * While this is null, an `item_enter_method` given by the caller stays in the event.
 */
let itemEnterMethod: string | null = null;
let sessionUuid: string | null = null;

// Without a level, so that the report can't come back here as an event.
const reportFailure = (error: unknown, title: string, extra = {}) =>
  sendException(error, { ...extra, sessionUuid, errors: [{ title }] });

export const initialize = (userId: string, session: string) => {
  // Set before the attempt, so that a report about its failure already names the new session.
  sessionUuid = session;
  try {
    startAnalytics(AMPLITUDE_API_KEY, userId);
    isReady = true;
  } catch (error) {
    isReady = false;
    reportFailure(error, 'Failed to initialize Amplitude');
  }
};

export const setUser = (userId: string, session: string) => {
  sessionUuid = session;
  try {
    setAnalyticsUser(userId);
  } catch (error) {
    // Without this, later events could go out under the previous user's id.
    isReady = false;
    reportFailure(error, 'Failed to set Amplitude user', { userId });
  }
};

export const setAppOpenMethod = (method: string = APP_OPEN_METHOD.NORMAL) => {
  appOpenMethod = method;
};

export const setItemEnterMethod = (method: string | null | undefined) => {
  itemEnterMethod = method ?? null;
};

/**
 * Hours with the minutes as a fraction, rounded to two places: 14:20 gives 14 + 0.33 = 14.33.
 */
const timeOfDay = (now: Date) => now.getHours() + Math.round((now.getMinutes() / 60) * 100) / 100;

/** Sends the event OBJECT_ACTION. It never fails; before `initialize` it does nothing. */
export const track = (object: string, action: string, properties: Readonly<Record<string, unknown>> = {}) => {
  if (!isReady) return;
  try {
    // The keys are converted first, so that `appOpenMethod` and `app_open_method` meet the
    // standard names below and are overridden by them.
    const given = toSnakeKeys<Record<string, unknown>>(properties);
    const now = new Date();
    // What stands after `given` replaces the caller's value of the same name. The caller's hour
    // counts only together with a time of day: with `time_of_day` 3 alone, the hour still comes
    // from the clock.
    const event = {
      ...given,
      app_name: APP_NAME,
      environment: env,
      time_of_day: given.time_of_day || timeOfDay(now),
      hour_of_day: (given.time_of_day && given.hour_of_day) || now.getHours(),
      day_of_week: given.day_of_week || now.getDay(),
      app_open_method: appOpenMethod,
      app_version: VERSION,
      ...(itemEnterMethod && { item_enter_method: itemEnterMethod }),
    };
    // The trip through JSON drops undefined fields and gives the client a copy that shares no
    // objects with the caller.
    logEvent(`${object}_${action}`, JSON.parse(JSON.stringify(maskSecrets(event))));
  } catch (error) {
    reportFailure(error, 'Amplitude failed when logging event');
  }
};
