import { describeArguments } from './secrets';
import { t } from './strings';

/** Most severe first. */
const SEVERITIES = ['fatal', 'error', 'warning', 'log', 'info', 'debug'] as const;

export type Severity = (typeof SEVERITIES)[number];

/** One reason why a call failed, as the services and the client itself give it. */
export interface ServiceError {
  code?: string | null;
  title?: string;
  desc?: string;
  level?: Severity;
  /** No word of the service itself: it may have carried the call out all the same. */
  isUnsure?: boolean;
}

/** The form in which the services answer. */
export interface Envelope<Result> {
  result?: Result | null;
  errors?: ServiceError[] | null;
}

export const CVN_ERROR_CODE = {
  CHAT_ERR_1: 'CVN-CHAT-ERR-1',
  CME_ERR_7: 'CVN-MARKET-APPS-ZUROR-CME-ERR-7',
  ERR_6: 'CVN-ERR-6',
  ERR_9: 'CVN-ERR-9',
  ERR_10: 'CVN-ERR-10',
  ERR_11: 'CVN-ERR-11',
  ERR_21: 'CVN-ERR-21',
  ERR_35: 'CVN-ERR-35',
  ERR_56: 'CVN-ERR-56',
  ERR_57: 'CVN-ERR-57',
  MARKET_ERR_3: 'CVN-MARKET-ERR-3',
  MARKET_ERR_8: 'CVN-MARKET-ERR-8',
  MARKET_ERR_12: 'CVN-MARKET-ERR-12',
  MARKET_ERR_13: 'CVN-MARKET-ERR-13',
  USER_ERR_6: 'CVN-USER-ERR-6',
  USER_ERR_8: 'CVN-USER-ERR-8',
  USER_ERR_9: 'CVN-USER-ERR-9',
  TIMEOUT: 'CVN-APPS-ZUROR-TIMEOUT',
  NO_CONNECTIVITY: 'CVN-APPS-ZUROR-NO-CONNECTIVITY',
  CODE_EXCEPTION: 'CVN-APPS-ZUROR-CODE-EXCEPTION',
} as const;

export const CVN_FORCE_LOGOUT_ERROR_CODES: readonly string[] = [
  CVN_ERROR_CODE.ERR_6,
  CVN_ERROR_CODE.ERR_9,
  CVN_ERROR_CODE.ERR_21,
];
export const CVN_NOT_AUTHORIZED_ERROR_CODES: readonly string[] = [CVN_ERROR_CODE.ERR_56];
export const CVN_UNEXPECTED_LOGIN_ERROR_CODES: readonly string[] = [
  CVN_ERROR_CODE.ERR_10,
  CVN_ERROR_CODE.ERR_11,
  CVN_ERROR_CODE.ERR_35,
  CVN_ERROR_CODE.USER_ERR_6,
  CVN_ERROR_CODE.USER_ERR_8,
  CVN_ERROR_CODE.USER_ERR_9,
];

const holding = (codes: readonly string[]) => (errors: readonly ServiceError[]) =>
  errors.some(({ code }) => codes.includes(code ?? ''));
export const endsLogin = holding(CVN_FORCE_LOGOUT_ERROR_CODES);
export const isNotAuthorized = holding(CVN_NOT_AUTHORIZED_ERROR_CODES);

/** The service may have carried the call out all the same. */
export const isUnanswered = (errors: readonly ServiceError[]) =>
  errors.some(
    ({ code, isUnsure }) =>
      isUnsure || code === CVN_ERROR_CODE.TIMEOUT || code === CVN_ERROR_CODE.CODE_EXCEPTION,
  );

/** What the service itself had against it. Where it could not be reached, or the login has ended, that is told elsewhere. */
export const refusalIn = (errors: readonly ServiceError[]) =>
  isUnanswered(errors) || endsLogin(errors) ? null : (errors[0]?.desc ?? null);

export const EXPIRED_AUTH_API_RESPONSE_ERROR: ServiceError = {
  code: CVN_ERROR_CODE.ERR_21,
  title: t('request_expired_auth_title'),
  desc: t('request_expired_auth_desc'),
  level: 'warning',
};

export const DEFAULT_NO_SERVER_RESPONSE_WARNING = {
  result: null,
  errors: [
    {
      code: 'WARNING-1',
      title: t('request_error_title'),
      desc: t('request_error_desc'),
      level: 'warning',
    } satisfies ServiceError as ServiceError,
  ],
};

const isDrawable = (text: unknown) => text == null || typeof text === 'string';

/** The errors of an answer, whatever it holds in their place: only texts can be shown. */
export const readErrors = (errors: unknown): ServiceError[] =>
  (Array.isArray(errors) ? errors : []).map((error: ServiceError | null) =>
    error && isDrawable(error.title) && isDrawable(error.desc)
      ? error
      : {
          ...error,
          title: typeof error?.title === 'string' ? error.title : t('request_error_title'),
          desc: typeof error?.desc === 'string' ? error.desc : t('request_error_desc'),
        },
  );

type ServiceFunction = ((...args: never[]) => unknown) | null | undefined;

/** Lets the trace begin where the error was made, without the constructors. */
const recordStack = (error: Error, maker: unknown) => {
  if (!('captureStackTrace' in Error)) return;
  (Error.captureStackTrace as (target: Error, above: unknown) => void)(error, maker);
};

const describeCall = (fn: ServiceFunction, actionType: string | undefined, describedData: unknown) =>
  `${actionType ?? fn?.name} with data ${JSON.stringify(describedData)}`;

/** A service call that ended without an answer to speak of. */
export class ResponseError extends Error {
  override name = 'ResponseError';
  code: string | undefined;
  level: Severity = 'error';
  userTitle = t('request_error_title');
  userDesc = t('request_error_desc');
  callFn: ServiceFunction;
  callActionType: string | undefined;
  /** Of the arguments only what their fields are called. */
  callData: unknown;

  constructor(
    callFn: ServiceFunction,
    callActionType?: string,
    callData?: unknown,
    code?: string,
    stack = true,
  ) {
    const describedData = describeArguments(callData);
    super(`Call to ${describeCall(callFn, callActionType, describedData)} errored out`);
    this.callFn = callFn;
    this.callActionType = callActionType;
    this.callData = describedData;
    this.code = code;
    if (stack) recordStack(this, new.target);
  }
}

export class TimeoutRetryError extends ResponseError {
  override name = 'TimeoutRetryError';
  override level: Severity = 'warning';
  override userTitle = t('request_timeout_title');
  callNumTries: number;

  constructor(
    callNumTries: number,
    callFn: ServiceFunction,
    callActionType?: string,
    callData?: unknown,
    stack = false,
  ) {
    super(callFn, callActionType, callData, CVN_ERROR_CODE.TIMEOUT, stack);
    this.callNumTries = callNumTries;
    this.message = `Call to ${describeCall(callFn, callActionType, this.callData)} timed out ${callNumTries} times`;
  }
}

export class NoConnectivityError extends ResponseError {
  override name = 'NoConnectivityError';
  override level: Severity = 'warning';
  override userTitle = t('no_connectivity_error_title');
  override userDesc = t('no_connectivity_error_desc');

  constructor(callFn: ServiceFunction, callActionType?: string, callData?: unknown, stack = false) {
    super(callFn, callActionType, callData, CVN_ERROR_CODE.NO_CONNECTIVITY, stack);
    this.message = `No connectivity for call to ${describeCall(callFn, callActionType, this.callData)}`;
  }
}

export const errorToApiResponseError = (error: Error | null | undefined): ServiceError | null => {
  if (!error) return null;
  if (error instanceof ResponseError) {
    return { code: error.code, title: error.userTitle, desc: error.userDesc, level: error.level };
  }
  return { code: null, title: error.name, desc: error.message, level: 'error' };
};

/** Unknown and missing levels rank above all others: they may hide anything. */
const rank = (level: string | null | undefined) => SEVERITIES.indexOf(level as Severity);

export const isGreaterSeverity = (level: string | null | undefined, other: string | null | undefined) =>
  rank(level) < rank(other);

/** The level for a report about these errors; none when any of them doesn't tell its own. */
export const determineSentryExceptionLevel = (errors: unknown): Severity | undefined => {
  if (!Array.isArray(errors) || errors.length === 0) return undefined;
  return SEVERITIES[Math.min(...errors.map((error: ServiceError | null) => rank(error?.level)))];
};

export const replaceApiResponseErrorsWithWarnings = <Result>(
  response: Envelope<Result> | null | undefined,
): { result?: Result | null; errors: ServiceError[] } => {
  if (!response) return DEFAULT_NO_SERVER_RESPONSE_WARNING;
  const errors = (response.errors ?? []).map((error) => ({ ...error, level: 'warning' as const }));
  return { result: response.result, errors };
};
