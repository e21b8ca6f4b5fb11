import { createAction } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { createRequestTypes } from '@/base/requestTypes';
import type { ISRL } from '@/models/isrl';
import type { Item } from '@/models/item';
import type { ItemSetting } from '@/models/itemSetting';
import type { Callbacks } from '@/runtime/callbacks';

export const caseActionTypes = { ENTER_CASE: 'CASE:ENTER', EXIT_CASE: 'CASE:EXIT' } as const;

export const createCaseActionTypes = {
  ENTER_CREATE_CASE: createRequestTypes('CREATE_CASE:ENTER'),
  EXIT_CREATE_CASE: createRequestTypes('CREATE_CASE:EXIT'),
} as const;

/** One visit of a screen to a case. */
interface Visit {
  /** Made by the screen when it mounts; its exit cancels what its entry still waits for. */
  sagasUuid: string;
  itemIsrl?: ISRL | null;
}

interface MadeCase {
  /** When one was made, also if it could not be loaded then: another try must not make a second one. */
  newItemIsrl?: ISRL;
}

export interface Entry extends Callbacks<MadeCase, MadeCase & { errors: ServiceError[] }> {
  itemIsrl?: ISRL | null;
  createNewItem?: boolean;
  /** A code of `ITEM_TYPE_ENUM`. */
  createNewItemType?: string;
  createNewItemTitle?: string;
  autoAddDefaultAgents?: boolean;
  /** Fetch all of it again, even what is stored. */
  refreshData?: boolean;
  /** Without a screen that still shows the case, nobody is told that they may not enter it. */
  isShown?(): boolean;
  /** From a link that lets a non-member join. */
  expiringToken?: string;
}

export const caseActions = {
  enterCase: createAction(
    caseActionTypes.ENTER_CASE,
    (payload: Visit & Entry & { itemEnterMethod?: string }) => ({
      payload: {
        ...payload,
        createNewItem: payload.createNewItem ?? false,
        refreshData: payload.refreshData ?? false,
      },
    }),
  ),
  exitCase: createAction<Visit>(caseActionTypes.EXIT_CASE),
};

interface EnterCreateCase extends Visit, Callbacks<{ item: Item; itemSetting?: ItemSetting | null }> {
  createNewItem?: boolean;
  itemType?: string;
  refreshData?: boolean;
  initializeOrder?: boolean;
}

export const createCaseActions = {
  enterCreateCase: createAction(
    createCaseActionTypes.ENTER_CREATE_CASE.REQUEST,
    (payload: EnterCreateCase) => ({
      payload: {
        ...payload,
        createNewItem: payload.createNewItem ?? false,
        refreshData: payload.refreshData ?? false,
        initializeOrder: payload.initializeOrder ?? true,
      },
    }),
  ),
  /**
   * Sends all that was written for a case. Only once it has arrived, that is a success. Its chats save themselves; whoever
   * posts the case waits for them, too.
   */
  saveCase: createAction<{ itemIsrl: ISRL; withChats?: boolean } & Callbacks>('CREATE_CASE:SAVE'),
  exitCreateCase: createAction<Visit>(createCaseActionTypes.EXIT_CREATE_CASE.REQUEST),
};
