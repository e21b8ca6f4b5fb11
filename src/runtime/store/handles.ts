import type { Store, UnknownAction } from '@reduxjs/toolkit';
import { captureException } from '@/base/reports';
import type { Persistor } from '@/runtime/persistence/types';
import type { AppState } from './state';

/** The one store and its persistor, for code that runs outside of workflows and components. */
export const StoreSingletons: { store: Store<AppState> | null; persistor: Persistor | null } = {
  store: null,
  persistor: null,
};

/** Empty as long as there is no store. */
export const storeState = (): AppState => StoreSingletons.store?.getState() ?? {};

/** What a report may tell of an action: payloads hold tokens, codes, phone numbers and messages. */
export const outlineAction = (action: { type?: unknown; payload?: unknown }) => ({
  type: String(action?.type),
  fields: action?.payload && typeof action.payload === 'object' ? Object.keys(action.payload) : [],
});

/** Answers false when there is no store yet: the caller then has to keep what it wanted to tell. */
export const storeDispatch = (action: UnknownAction): boolean => {
  if (StoreSingletons.store) {
    StoreSingletons.store.dispatch(action);
    return true;
  }
  captureException(new Error(`Dispatching action '${action.type}' w/o an initialized store.`), {
    action: outlineAction(action),
    level: 'warning',
  });
  return false;
};
