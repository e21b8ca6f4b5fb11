/*
 * Reads the login slice from the app state. State and slice may both be missing, and the fields
 * are then undefined. Being logged in means having a non-empty token, so null and an empty text
 * both count as logged out.
 */
import type { AppState } from '@/runtime/store/state';
import type { MyAuthState } from './slice';

export const getMyUserAuth = (state?: AppState): MyAuthState | undefined => state?.MY_AUTH;
export const identifier = (state?: AppState) => getMyUserAuth(state)?.identifier;
export const hasVerifiedEmail = (state?: AppState) => getMyUserAuth(state)?.hasVerifiedEmail;
export const newRegistration = (state?: AppState) => getMyUserAuth(state)?.newRegistration;
export const token = (state?: AppState) => getMyUserAuth(state)?.token;
export const loggedIn = (state?: AppState) => Boolean(token(state));

export const authSelectors = {
  getMyUserAuth,
  identifier,
  hasVerifiedEmail,
  newRegistration,
  token,
  loggedIn,
};
