import type { ISRL } from '@/models/isrl';
import type { Item } from '@/models/item';
import type { AppState } from '@/runtime/store/state';

/** The structure of each case, by its uuid. */
export type ItemState = Record<string, Item>;

declare module '@/runtime/store/state' {
  interface AppState {
    ITEM?: ItemState;
  }
}

type NamesObject = Pick<ISRL, 'objectUuid'> | null;

/** The ways in which callers name a case. The first that is given counts. */
export interface OfCase {
  topLevelItemId?: string | null;
  itemIsrl?: NamesObject;
  contextIsrl?: NamesObject;
}

/** The case's uuid, by which the state keeps all that belongs to the case. */
export const getTopLevelItemId = (
  _state: AppState,
  { topLevelItemId, itemIsrl, contextIsrl }: OfCase,
): string | null => topLevelItemId || itemIsrl?.objectUuid || contextIsrl?.objectUuid || null;

export const itemForId = (state: AppState, of: OfCase): Item | null => {
  const uuid = getTopLevelItemId(state, of);
  return (uuid && state.ITEM?.[uuid]) || null;
};
