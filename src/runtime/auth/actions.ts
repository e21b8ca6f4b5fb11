/*
 * Builds the plain actions for starting up, signing in and signing out; nothing here calls the
 * service or changes the state. Identify requests by phone or email, for login or sign-up, all
 * pass through one creator, which receives their positional callbacks under names. Signing in
 * takes two requests: identify, then verify with the user id and the code.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { LaunchData } from '@/runtime/appInfo/actions';
import {
  type Callbacks,
  type FailureFirst,
  nameFailureFirst,
  type OnFailure,
  type OnSuccess,
} from '@/runtime/callbacks';

export const USER_LOGOUT = createRequestTypes('USER_LOGOUT');
export const INITIALIZE = createRequestTypes('INITIALIZE', { queueWhenOffline: true });

export interface Logout {
  /** The service has ended the login: what the user has written stays for when they are back. */
  keepsText?: boolean;
}

/**
 * Matches the end of a logout, not its request. The payload may be missing, so `keepsText` has to
 * be read with `?.`.
 */
export const isLogout = (action: UnknownAction): action is UnknownAction & { payload?: Logout } =>
  action.type === USER_LOGOUT.SUCCESS;

export enum USER_IDENTIFIER_METHOD {
  PHONE = 'phone',
  EMAIL = 'email',
}

/**
 * Each field may be absent or null, so a handler must cope with an empty object.
 */
export interface InitializePayload {
  launchData?: LaunchData | null;
  environment?: string | null;
  codePushDeploymentKey?: string | null;
}

export const initialize = (payload: InitializePayload) => ({
  type: INITIALIZE.REQUEST,
  payload,
  meta: { retry: true },
});

/** The logout of the start-up check. Unlike that of `authActions` it may be tried again. */
export const logout = () => ({ type: USER_LOGOUT.REQUEST, meta: { retry: true } });

/**
 * Plain strings are single actions, while entries from `createRequestTypes` are groups, of which
 * the creators below send `REQUEST`. `as const` keeps the literal types, by which a reducer's
 * switch can tell payloads apart.
 */
export const authActionTypes = {
  SET_IDENTIFIER: 'AUTH:SET_IDENTIFIER',
  SET_FORMATTED_IDENTIFIER: 'AUTH:SET_FORMATTED_IDENTIFIER',
  SET_CODE: 'AUTH:SET_CODE',
  SET_HAS_VERIFIED_EMAIL: 'AUTH:SET_HAS_VERIFIED_EMAIL',
  SET_NEW_REGISTRATION: 'AUTH:SET_NEW_REGISTRATION',
  SET_FORCE_MOBILE: 'AUTH:SET_FORCE_MOBILE',
  SET_TOKEN: 'AUTH:SET_TOKEN',
  WIPE_DATA: 'AUTH:WIPE_DATA',
  START_LAUNCH_FLOW: 'AUTH:START_LAUNCH_FLOW',
  IDENTIFY: createRequestTypes('AUTH:IDENTIFY'),
  VERIFY: createRequestTypes('AUTH:VERIFY'),
  REGISTER_WITH_FCM: 'AUTH:REGISTER_WITH_FCM',
  LOG_IN_AS: 'AUTH:LOG_IN_AS',
  SIGN_UP_AS: 'AUTH:SIGN_UP_AS',
  MOVE_TO_NEXT_ONBOARDING_SCREEN: 'AUTH:MOVE_TO_NEXT_ONBOARDING_SCREEN',
  CANCEL: 'AUTH:CANCEL',
} as const;

/** A wrong code may be refused without a word from the service. */
type Refusal = ServiceError[] | undefined;

/**
 * Failures arrive here as the bare list of errors, not wrapped in `Failed`.
 */
export interface IdentifyPayload extends Callbacks<unknown, ServiceError[]> {
  identifier: string;
  signUp: boolean;
  method: USER_IDENTIFIER_METHOD;
  /** A repeated request for a code: neither the slice nor the navigation changes after it. */
  isResendCode?: boolean;
  autoVerify?: boolean;
  emailFallback?: boolean;
  phoneNumber?: string | null;
  loggingInAsAnotherUser?: boolean;
}

/**
 * The callbacks are not named as in `Callbacks`: `onError` stands for `failureCallback`, and it
 * may be called without any errors.
 */
export interface VerifyPayload {
  userId: number;
  authCode: string;
  onError?: (errors?: Refusal) => void;
  successCallback?: (result: unknown) => void;
  alwaysCallback?: () => void;
  /** Added by the login step: the identifier of the last identify. */
  identifier?: string;
}

const identify = (payload: IdentifyPayload) => ({ type: authActionTypes.IDENTIFY.REQUEST, payload });

/**
 * Takes `signUp` first and returns the creator for that purpose. Position alone decides what an
 * argument means: the fifth is the failure callback, the sixth the one for success, so skipped
 * arguments must be passed as undefined.
 */
const viaPhoneNumber =
  (signUp: boolean) =>
  (
    identifier: string,
    autoVerify?: boolean,
    isResendCode?: boolean,
    emailFallback?: boolean,
    ...callbacks: FailureFirst<unknown>
  ) =>
    identify({
      identifier,
      autoVerify,
      isResendCode,
      emailFallback,
      ...nameFailureFirst(...callbacks),
      signUp,
      method: USER_IDENTIFIER_METHOD.PHONE,
    });

export const authActions = {
  startLaunchFlow: (payload?: unknown) => ({ type: authActionTypes.START_LAUNCH_FLOW, payload }),
  setIdentifier: (payload: string | null) => ({ type: authActionTypes.SET_IDENTIFIER, payload }),
  setHasVerifiedEmail: (payload: boolean) => ({ type: authActionTypes.SET_HAS_VERIFIED_EMAIL, payload }),
  setNewRegistration: (payload: boolean) => ({ type: authActionTypes.SET_NEW_REGISTRATION, payload }),
  setForceMobile: (payload: unknown) => ({ type: authActionTypes.SET_FORCE_MOBILE, payload }),
  // Null, an empty text or no argument makes the auth slice wipe the stored token; any other text
  // is stored as the new one.
  setToken: (payload?: string | null) => ({ type: authActionTypes.SET_TOKEN, payload }),
  logInAs: () => ({ type: authActionTypes.LOG_IN_AS }),
  signUpAs: () => ({ type: authActionTypes.SIGN_UP_AS }),
  signUpViaPhoneNumber: viaPhoneNumber(true),
  // The phone number comes second, so `autoVerify` and `isResendCode` sit one place later than in
  // the phone creators.
  signUpViaEmail: (
    identifier: string,
    phoneNumber?: string | null,
    autoVerify?: boolean,
    isResendCode?: boolean,
    ...callbacks: FailureFirst<unknown>
  ) =>
    identify({
      identifier,
      phoneNumber,
      autoVerify,
      isResendCode,
      ...nameFailureFirst(...callbacks),
      signUp: true,
      method: USER_IDENTIFIER_METHOD.EMAIL,
    }),
  loginViaPhoneNumber: viaPhoneNumber(false),
  // The second argument differs from that of `signUpViaEmail`: here it is a flag, there a phone
  // number.
  loginViaEmail: (
    identifier: string,
    loggingInAsAnotherUser?: boolean,
    isResendCode?: boolean,
    ...callbacks: FailureFirst<unknown>
  ) =>
    identify({
      identifier,
      loggingInAsAnotherUser,
      isResendCode,
      ...nameFailureFirst(...callbacks),
      signUp: false,
      method: USER_IDENTIFIER_METHOD.EMAIL,
    }),
  // Failure comes before success here too. A plain function does not fit `onError`; it has to be
  // wrapped in `onFailure` first. The identifier is not set here, as the login step adds it.
  logIn: (
    userId: number,
    authCode: string,
    onError?: OnFailure<Refusal>,
    successCallback?: OnSuccess<unknown>,
    alwaysCallback?: () => void,
  ) => {
    const payload: VerifyPayload = { userId, authCode, onError, successCallback, alwaysCallback };
    return { type: authActionTypes.VERIFY.REQUEST, payload };
  },
  registerForPushNotifications: () => ({ type: authActionTypes.REGISTER_WITH_FCM }),
  cancel: () => ({ type: authActionTypes.CANCEL }),
  logout: () => ({ type: USER_LOGOUT.REQUEST }),
  // The same request as `logout`, told apart only by its payload.
  leaveEndedLogin: () => ({ type: USER_LOGOUT.REQUEST, payload: { keepsText: true } satisfies Logout }),
  moveToNextOnboardingScreen: (currentRoute: string) => ({
    type: authActionTypes.MOVE_TO_NEXT_ONBOARDING_SCREEN,
    payload: { currentRoute },
  }),
};
