/*
 * Keeps one hash entry per case and adds that slice to the app's state type.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { type ItemHash, ovhActions } from './actions';

/** By the uuid of the case. */
type OvhState = Record<string, ItemHash>;

declare module '@/runtime/store/state' {
  interface AppState {
    OVH?: OvhState;
  }
}

export const INITIAL_OVH_STATE: OvhState = {};

/**
 * A new entry replaces the old one whole; nothing of the two is merged.
 */
export const ovhReducer = (state = INITIAL_OVH_STATE, action: UnknownAction): OvhState =>
  ovhActions.setOvh.match(action)
    ? { ...state, [action.payload.itemObjectUuid]: action.payload.itemHash }
    : state;
