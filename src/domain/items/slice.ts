/*
 * Keeps the cases by uuid: a fetched or created item replaces the whole entry under its
 * `objectId`, and other actions return the same state object.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { itemActions } from './actions';
import type { ItemState } from './selectors';

export const INITIAL_ITEM_STATE: ItemState = {};

export const itemReducer = (state = INITIAL_ITEM_STATE, action: UnknownAction): ItemState => {
  if (!itemActions.getItemSuccess.match(action) && !itemActions.createItemSuccess.match(action)) return state;
  const { item } = action.payload;
  return { ...state, [item.objectId]: item };
};
