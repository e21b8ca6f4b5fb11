/*
 * Reads the stored hash of the top-level case. Without a uuid the data is null, before a hash is
 * stored it is undefined, and hashForTopLevelItem turns both into empty text.
 */
import { getTopLevelItemId, type OfCase } from '@/domain/items/selectors';
import type { AppState } from '@/runtime/store/state';
import type { ItemHash } from './actions';

export const hashDataForTopLevelItem = (state: AppState, of: OfCase): ItemHash | null | undefined => {
  const uuid = getTopLevelItemId(state, of);
  return uuid ? state.OVH?.[uuid] : null;
};

export const hashForTopLevelItem = (state: AppState, of: OfCase): string =>
  hashDataForTopLevelItem(state, of)?.hash || '';
