import { createSelector } from '@reduxjs/toolkit';
import { ClassId, ItemActionEnum, ItemType_Client } from '@/base/enums';
import { itemForId, type OfCase } from '@/domain/items/selectors';
import { getChatUuidsFromItemStructure, getNoteUuidsFromItemStructure, type Item } from '@/models/item';
import { createItemIsrl } from '@/models/itemIsrl';
import { ItemSetting } from '@/models/itemSetting';
import { keepList } from '@/runtime/store/keepList';
import type { AppState } from '@/runtime/store/state';
import { memberSelectors } from './members';
import { permissionSelectors } from './permissions';
import { settingSelectors } from './settings';

const uuids = (read: (item: Item | null, onlyPrimary: boolean) => string[], onlyPrimary: boolean) =>
  createSelector([itemForId], (item) => keepList(read(item, onlyPrimary)));

const primaryNoteUuidsForItem = uuids(getNoteUuidsFromItemStructure, true);

const noteIsrl = (uuid: string) => createItemIsrl(ClassId.NOTE, uuid);

const allowedActions = (state: AppState, of: OfCase): string[] | undefined =>
  itemForId(state, of)?.allowedActions;

const allowedToComment = (state: AppState, of: OfCase): boolean =>
  allowedActions(state, of)?.includes(ItemActionEnum.ADD_COMMENT) ?? false;

const KINDS = [
  [ItemSetting.isInsightCase, ItemType_Client.INSIGHT_CASE],
  [ItemSetting.isTrainingCase, ItemType_Client.TRAINING_CASE],
  [ItemSetting.isDiscussion, ItemType_Client.DISCUSSION],
] as const;

/** What a case consists of, and what the service allows in it. */
export const itemSelectors = {
  itemForId,
  chatUuidsForItem: uuids(getChatUuidsFromItemStructure, false),
  primaryChatUuidsForItem: uuids(getChatUuidsFromItemStructure, true),
  noteUuidsForItem: uuids(getNoteUuidsFromItemStructure, false),
  primaryNoteUuidsForItem,
  primaryNoteIsrlsForItem: createSelector([primaryNoteUuidsForItem], (notes) => notes.map(noteIsrl)),
  allowedActions,
  allowedToComment,
  /** The kind of case as the screens tell them apart. */
  itemType: (state: AppState, of: OfCase): ItemType_Client => {
    const setting = itemForId(state, of)?.itemSetting;
    return KINDS.find(([isKind]) => isKind(setting))?.[1] ?? ItemType_Client.UNKNOWN;
  },
};

/** All that may be asked about who a case belongs to, what kind it is, and what the user may do in it. */
export const itemSettingSelectors = {
  ...settingSelectors,
  ...memberSelectors,
  ...permissionSelectors,
  allowedActions,
  allowedToComment,
};
