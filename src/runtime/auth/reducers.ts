/*
 * Groups the login and the user reducer under their keys in the state.
 */
import { myUserReducer } from '@/runtime/myUser/slice';
import { AppStateFieldsIndex } from '@/runtime/sliceKeys';
import { myAuthReducer } from './slice';

export const myAccountReducers = {
  [AppStateFieldsIndex.MY_AUTH]: myAuthReducer,
  [AppStateFieldsIndex.MY_USER]: myUserReducer,
};
