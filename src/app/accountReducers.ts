/*
 * Pairs two state keys with the slice reducers for the account's login and user.
 */
import { myUserReducer } from '@/domain/myUser/slice';
import { myAuthReducer } from '@/runtime/auth/slice';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';

export const myAccountReducers = {
  [AppStateFieldsIndex.MY_AUTH]: myAuthReducer,
  [AppStateFieldsIndex.MY_USER]: myUserReducer,
};
