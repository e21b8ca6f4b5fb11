import type { UnknownAction } from '@reduxjs/toolkit';
import { STORAGE_KEYS, storage } from '@/base/storage';
import { authActionTypes } from './actions';
import { wipeStoredTokens } from './wipeStoredTokens';

export interface MyAuthState {
  /** The phone number or e-mail address of the last successful identify. */
  identifier: string | null;
  hasVerifiedEmail: boolean;
  newRegistration: boolean;
  /** Null or empty when nobody is logged in. */
  token: string | null;
}

declare module '@/runtime/store/state' {
  interface AppState {
    MY_AUTH?: MyAuthState;
  }
}

export const INITIAL_STATE: MyAuthState = {
  identifier: null,
  hasVerifiedEmail: false,
  newRegistration: false,
  token: null,
};

const FIELD_SET_BY: Record<string, keyof MyAuthState> = {
  [authActionTypes.SET_IDENTIFIER]: 'identifier',
  [authActionTypes.SET_HAS_VERIFIED_EMAIL]: 'hasVerifiedEmail',
  [authActionTypes.SET_NEW_REGISTRATION]: 'newRegistration',
  [authActionTypes.SET_TOKEN]: 'token',
};

export const myAuthReducer = (state = INITIAL_STATE, action: UnknownAction): MyAuthState => {
  const field = FIELD_SET_BY[action.type];
  if (!field) return state;
  if (field === 'token') {
    // Written before dispatch returns: the next service call already reads the new token from there.
    if (action.payload) storage.setString(STORAGE_KEYS.AUTH_TOKEN, action.payload as string);
    else wipeStoredTokens();
  }
  return { ...state, [field]: action.payload ?? INITIAL_STATE[field] };
};
