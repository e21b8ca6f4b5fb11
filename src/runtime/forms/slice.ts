import type { UnknownAction } from '@reduxjs/toolkit';
import { formEnded, formKept } from './actions';

/** What is half filled in, by what it is about, the latest last. It is plain data, outlives the app and ends with the login. */
type FormsState = Readonly<Record<string, object>>;

declare module '@/runtime/store/state' {
  interface AppState {
    FORMS?: FormsState;
  }
}

/** Nobody comes back to what they left so many forms ago. */
const MOST_FORMS = 100;

export const formsReducer = (state: FormsState = {}, action: UnknownAction): FormsState => {
  const isKept = formKept.match(action);
  if (!isKept && !formEnded.match(action)) return state;
  const { about, fields } = action.payload;
  if (!isKept && state[about] !== fields) return state;
  const { [about]: _, ...others } = state;
  return isKept
    ? Object.fromEntries([...Object.entries(others), [about, fields]].slice(-MOST_FORMS))
    : others;
};
