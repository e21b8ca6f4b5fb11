import { ANALYTICS_ACTION_EVENTS, track } from './analytics';
import { SENTRY_WARNING_EXCEPTION } from './analyticsEvents';
import { determineSentryExceptionLevel, isGreaterSeverity, type Severity } from './apiErrors';
import {
  type ReportExtra,
  sendException,
  sendMessage,
  setReportedUser,
  startReporter,
} from './crashReporter';
import { fetchUpdateLabel } from './device/updates';
import { ENVS, env, IS_PROD, IS_TEMP, SENTRY_URL } from './settings';
import { onMissingText } from './strings';

const APPLICATION_ID = 'com.corvana.app';

const suffixes: Record<string, string> = {
  [ENVS.STAGING]: '.staging',
  [ENVS.BETA]: '.beta',
  [ENVS.PROD]: '',
};

// The store's records can't be changed by mistake, and a keyboard of one platform tries to.
const IGNORED_ERRORS = [/read-only[\w ]*'cont'/];

/** Both hold nothing until the reporter is set up. */
export let sentryRelease: string | undefined;
export let sentryDist: string | undefined;

export const setSentryRelease = async (version: string) => {
  sentryRelease = `${APPLICATION_ID}${suffixes[env] ?? (IS_TEMP ? '.temp' : '.dev')}-${version}`;
};

/** To be called once at the start; nobody needs to wait for it. Without an address nothing is sent. */
export const setupSentry = async (version: string) => {
  if (!SENTRY_URL) return;
  try {
    sentryDist = (await fetchUpdateLabel()) ?? version;
    await setSentryRelease(version);
    startReporter({
      url: SENTRY_URL,
      release: sentryRelease ?? version,
      dist: sentryDist,
      ignoreErrors: IGNORED_ERRORS,
      attachStacktrace: !IS_PROD,
    });
  } catch {
    // The app runs as well without reports.
  }
};

export const login = (id: string) => setReportedUser(id);
export const logout = () => setReportedUser(null);

interface Warning {
  error: unknown;
  extra?: ReportExtra;
  level?: Severity;
}

export const trackWarning = ({ error, extra, level }: Warning) => {
  const { name, message } = error instanceof Error ? error : { name: 'Error', message: String(error) };
  track(SENTRY_WARNING_EXCEPTION, ANALYTICS_ACTION_EVENTS.TRIGGERED, {
    ...extra,
    errorName: name,
    errorMessage: message,
    errorSeverity: level,
  });
};

/** Reports a failure; warnings and milder things become an analytics event. It never fails itself. */
export const captureException = (error: unknown, extra?: ReportExtra) => {
  try {
    const level = extra
      ? ((extra.level as Severity) ?? determineSentryExceptionLevel(extra.errors))
      : 'error';
    if (isGreaterSeverity(level, 'warning')) sendException(error, extra, level);
    else trackWarning({ error, extra, level });
  } catch {
    // Whoever reports a failure has enough to do already.
  }
};

export const captureMessage = sendMessage;

onMissingText((key) => captureMessage(`No text for "${key}"`, 'warning'));
