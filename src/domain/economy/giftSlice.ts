import type { UnknownAction } from '@reduxjs/toolkit';
import { isrlUtils } from '@/models/isrl';
import { giftActions } from './actions';

/** The total of gifts made in each case, by the text of the case's identifier. */
type GiftState = Record<string, { total: number }>;

declare module '@/runtime/store/state' {
  interface AppState {
    GIFT?: GiftState;
  }
}

const INITIAL_GIFT_STATE: GiftState = {};

export const giftReducer = (state = INITIAL_GIFT_STATE, action: UnknownAction): GiftState => {
  if (!giftActions.setGiftTotalForContextIsrl.match(action)) return state;
  const { contextIsrl, total } = action.payload;
  return { ...state, [isrlUtils.toString(contextIsrl)]: { total } };
};
