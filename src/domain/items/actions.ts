/*
 * Declares the actions by which items are fetched, created, copied, moved and tagged, with the
 * shape of each payload. A caller dispatches a `REQUEST` action and puts its callbacks into the
 * payload, so whoever handles the action can report back without a detour through the state. For
 * creating and fetching there are also outcome actions, which bring the item or the errors to
 * whoever listens. The payload types share their fields through `NewItem` and `Callbacks`, so a
 * change there reaches several requests.
 */
import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { NewFinding } from '@/domain/notes/actions';
import type { AnyIsrl, ISRL } from '@/models/isrl';
import type { Item } from '@/models/item';
import type { ItemSetting } from '@/models/itemSetting';
import type { Question } from '@/models/question';
import type { Tag } from '@/models/tag';
import { type Callbacks, nameSuccessFirst, type SuccessFirst } from '@/runtime/callbacks';

/**
 * Actions are told apart by these strings, so each must stay unique in the whole app; the `ITEM:`
 * prefix keeps them clear of other domains.
 */
export const itemActionTypes = {
  GET_OR_CREATE_ITEM: createRequestTypes('ITEM:GET_OR_CREATE_ITEM'),
  CREATE_ITEM: createRequestTypes('ITEM:CREATE_ITEM'),
  GET_ITEM: createRequestTypes('ITEM:GET_ITEM'),
  COPY_ITEM: createRequestTypes('ITEM:COPY_ITEM'),
  CREATE_SUBITEM: createRequestTypes('ITEM:CREATE_SUBITEM'),
  MOVE_SUBITEMS: createRequestTypes('ITEM:MOVE_SUBITEMS'),
  PUT_ITEM_SETTINGS_TAGS: createRequestTypes('ITEM:PUT_ITEM_SETTINGS_TAGS'),
  PREP_ITEM_FOR_ORDER: createRequestTypes('ITEM:PREP_ITEM_FOR_ORDER'),
} as const;

const types = itemActionTypes;

/** What a new note starts with. */
export interface NoteData {
  title?: string;
  entities?: readonly object[];
}

interface NewItem {
  /** A code of `ITEM_TYPE_ENUM`. */
  itemType?: string;
  autoAddDefaultAgents?: boolean;
  initialCollaborators?: readonly AnyIsrl[];
  initialAnonymity?: boolean;
}

/**
 * Takes only two fields of `NewItem`; collaborators go by `collaboratingAgentIsrls` here, not
 * `initialCollaborators`. The callback's item may be null, unlike that of `CreateItem`.
 */
export interface GetOrCreateItem extends Pick<NewItem, 'itemType' | 'autoAddDefaultAgents'> {
  collaboratingAgentIsrls?: readonly AnyIsrl[];
  createIfNone?: boolean;
  /**
   * May be `false` as well as left out, so a reader has to rule out both before using `title` or
   * `entities`; `?.` alone does not cover `false`.
   */
  initialNoteData?: NoteData | false;
}

export interface CreateItem extends NewItem, Callbacks<{ item: Item }> {
  initialTags?: readonly Tag[];
  initialNoteData?: NoteData | false;
  initialQuestions?: readonly Question[];
}

export interface GetItem extends Callbacks<{ item: Item }> {
  /**
   * Both this and `topLevelItemId` may be null or left out, and the type does not demand that one
   * is given.
   */
  itemIsrl?: ISRL | null;
  topLevelItemId?: string | null;
  onlyPrimary?: boolean;
}

/**
 * Includes the fields of `NewItem` because a move can end in an item that does not exist yet.
 */
export interface MoveSubItems extends NewItem, Callbacks<{ item: Item }> {
  itemIsrl: ISRL;
  /** Null moves them into a new item. */
  destItemIsrl?: AnyIsrl;
  initialTitle?: string;
  initialTagIds?: readonly Tag['id'][];
  initialNoteIsrls?: readonly AnyIsrl[];
  initialChatItemIsrls?: readonly AnyIsrl[];
  initialQuestionIsrls?: readonly AnyIsrl[];
  publishEvent?: boolean;
}

/** Beside `callback`, the usual ones tell a caller that the child was not made. */
export interface CreateSubItem extends Callbacks<{ item: Item }> {
  itemIsrl: ISRL;
  childClassId: number;
  childObjectId?: string;
  initialNoteData?: NoteData;
  returnOnlyNewItem?: boolean;
  primary?: boolean;
  callback?: (item: Item) => void;
}

interface PrepItemForOrder extends Callbacks {
  itemIsrl: ISRL;
  questionIsrl?: ISRL | null;
  tags?: readonly Tag[];
  title?: string;
  isAnonymous?: boolean;
  additionalFindings?: readonly NewFinding[];
}

/**
 * Most creators take the payload as one object. `putItemSettingsTags` takes its arguments in
 * order, and `nameSuccessFirst` turns the trailing callbacks into named fields, so its payload has
 * the same form as the others.
 */
export const itemActions = {
  getOrCreateItem: createAction<GetOrCreateItem & Callbacks<{ item: Item | null }>>(
    types.GET_OR_CREATE_ITEM.REQUEST,
  ),
  createItem: createAction<CreateItem>(types.CREATE_ITEM.REQUEST),
  createItemSuccess: createAction<{ item: Item }>(types.CREATE_ITEM.SUCCESS),
  getItem: createAction<GetItem>(types.GET_ITEM.REQUEST),
  getItemSuccess: createAction<{ item: Item }>(types.GET_ITEM.SUCCESS),
  // Written by hand because `errors` stands beside `payload`, not in it. It has no `.type` or
  // `.match` as the creators of `createAction` do, so listeners must use `GET_ITEM.FAILURE`. The
  // failed request goes along as `action` and shows which fetch the errors belong to.
  getItemFailure: (action: unknown, errors: ServiceError[]) => ({
    type: types.GET_ITEM.FAILURE,
    payload: { action },
    errors,
  }),
  moveSubItems: createAction<MoveSubItems>(types.MOVE_SUBITEMS.REQUEST),
  createSubItem: createAction<CreateSubItem>(types.CREATE_SUBITEM.REQUEST),
  copyItem: createAction<{ itemIsrl: ISRL } & Callbacks<ISRL, ServiceError[]>>(types.COPY_ITEM.REQUEST),
  putItemSettingsTags: createAction(
    types.PUT_ITEM_SETTINGS_TAGS.REQUEST,
    (itemIsrl: ISRL, tags: readonly Tag[], ...callbacks: SuccessFirst<ItemSetting>) => ({
      payload: { itemIsrl, tags, ...nameSuccessFirst(...callbacks) },
    }),
  ),
  prepItemForOrder: createAction<PrepItemForOrder>(types.PREP_ITEM_FOR_ORDER.REQUEST),
};
