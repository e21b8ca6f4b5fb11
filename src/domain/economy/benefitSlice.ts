import type { UnknownAction } from '@reduxjs/toolkit';
import { type Benefit, setBenefitAction } from './actions';

/** Marks an order whose user hasn't said yet whether the answers helped. */
export const NEEDS_BENEFIT = 'NEEDS_BENEFIT';

/** By the text of the order's identifier; orders that nobody asked about are missing. */
type BenefitState = Record<string, Benefit | typeof NEEDS_BENEFIT>;

declare module '@/runtime/store/state' {
  interface AppState {
    BENEFIT?: BenefitState;
  }
}

export const INITIAL_STATE: BenefitState = {};

export const benefitReducer = (state = INITIAL_STATE, action: UnknownAction): BenefitState => {
  if (!setBenefitAction.match(action)) return state;
  const { orderIsrl, benefit } = action.payload;
  return { ...state, [orderIsrl]: benefit ?? NEEDS_BENEFIT };
};
