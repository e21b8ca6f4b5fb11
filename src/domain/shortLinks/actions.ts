/*
 * Defines the actions that ask for the hash of a case and store it. The request carries the isrl,
 * while the stored entry goes by the case's uuid.
 */
import { createAction } from '@reduxjs/toolkit';
import { createRequestTypes } from '@/base/requestTypes';
import type { AnyIsrl } from '@/models/isrl';

export const ovhActionTypes = {
  ACTION_TYPE_SET_OVH: 'ACTION_TYPE:OVH:SET_OVH',
  GET_OR_CREATE_OVH: createRequestTypes('OVH:GET_OR_CREATE'),
} as const;

/** The short text by which links name a case. */
export interface ItemHash {
  itemObjectUuid: string;
  hash?: string | null;
}

/**
 * The uuid passed to setOvh becomes the key in the state, so it should match the one inside the
 * hash.
 */
export const ovhActions = {
  getOrCreateOvh: createAction(
    ovhActionTypes.GET_OR_CREATE_OVH.REQUEST,
    (isrl: AnyIsrl, getShort?: boolean) => ({ payload: { isrl, getShort } }),
  ),
  setOvh: createAction(ovhActionTypes.ACTION_TYPE_SET_OVH, (itemObjectUuid: string, itemHash: ItemHash) => ({
    payload: { itemHash, itemObjectUuid },
  })),
};
