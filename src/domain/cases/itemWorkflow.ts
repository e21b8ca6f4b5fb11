/*
 * Answers the requests that create, fetch, copy, move and prepare items. A handler calls the
 * service through `callWithRetry`, puts the result into the store and only then tells the caller,
 * so whoever hears of a success can read the item from the store at once. `prepItemForOrder`
 * differs: it makes no call of its own but sends out several actions and waits for their outcomes.
 * `itemSagas` at the end ties the handlers to their request types and decides what happens to
 * requests that overlap.
 */
import type { UnknownAction } from '@reduxjs/toolkit';
import { put, select } from 'typed-redux-saga';
import { ClassId, INSIGHT_STATUS_ENUM, MEMBERSHIP_ROLE } from '@/base/enums';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { insightActions } from '@/domain/insights/actions';
import { itemActions, itemActionTypes as types } from '@/domain/items/actions';
import * as itemApi from '@/domain/items/service';
import { noteActions } from '@/domain/notes/actions';
import type { ISRL } from '@/models/isrl';
import { Item } from '@/models/item';
import type { Question } from '@/models/question';
import { fail, onFailure, settle, succeed, takeResult } from '@/runtime/callbacks';
import { askAndListen, awaitAll, type Listeners } from '@/runtime/requests/ask';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { every, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';

type Request<Name extends keyof typeof itemActions> = ReturnType<(typeof itemActions)[Name]>;

/** Members and setting first: whoever waits for the structure finds them in the store. */
function* store(item: Item, success: typeof itemActions.getItemSuccess, itemObjectId = item.objectId) {
  const { itemMemberships, itemSetting } = item;
  // An empty list is not put, so memberships already in the store stay as they are.
  if (itemMemberships.length > 0) {
    yield* put(itemMembershipActions.getItemMembershipsSuccess({ itemObjectId, itemMemberships }));
  }
  if (itemSetting) yield* put(itemMembershipActions.getItemSettingSuccess(itemSetting, itemObjectId));
  yield* put(success({ item }));
}

function* getOrCreateItem(action: Request<'getOrCreateItem'>) {
  const { payload } = action;
  const reply = yield* callWithRetry(action, types.GET_OR_CREATE_ITEM, itemApi.getOrCreateItem, payload);
  // Finding nothing is a failure only if the item was to be created. With `createIfNone: false`
  // and an empty result, this is false and the caller hears success with `item: null`.
  const isMissing = payload.createIfNone && !reply?.result;
  if (!reply || reply.errors.length > 0 || isMissing) return takeResult(reply, payload);
  if (reply.result) yield* store(reply.result, itemActions.getItemSuccess);
  succeed(payload, { item: reply.result ?? null });
}

function* getItem(action: Request<'getItem'>) {
  const { itemIsrl, topLevelItemId, onlyPrimary, ...callbacks } = action.payload;
  // The isrl takes precedence: `topLevelItemId` counts only where no isrl is given, not where the
  // isrl lacks a uuid.
  const uuid = itemIsrl ? itemIsrl.objectUuid : topLevelItemId;
  if (!uuid) {
    // No request is sent without a uuid. The failure goes both to the store and to the callbacks,
    // so that nobody is left waiting.
    const errors = [{ title: 'topLevelItemId is null' }];
    yield* put(itemActions.getItemFailure(action, errors));
    return fail(callbacks, { errors });
  }
  const reply = yield* callWithRetry(action, types.GET_ITEM, itemApi.getItem, ClassId.ITEM, uuid, {
    // The service expects it to be named in every call.
    only_primary: String(onlyPrimary),
  });
  // `takeResult` deals with the callbacks when the call has failed, so the handler just stops if
  // it gets no item.
  const item = takeResult(reply, callbacks);
  if (!item) return;
  yield* store(item, itemActions.getItemSuccess, uuid);
  succeed(callbacks, { item });
}

function* createItem(action: Request<'createItem'>) {
  const { payload } = action;
  const item = takeResult(
    yield* callWithRetry(action, types.CREATE_ITEM, itemApi.createItem, payload),
    payload,
  );
  if (!item) return;
  yield* store(item, itemActions.createItemSuccess);
  succeed(payload, { item });
}

function* moveSubItems(action: Request<'moveSubItems'>) {
  const { payload } = action;
  const item = takeResult(
    yield* callWithRetry(action, types.MOVE_SUBITEMS, itemApi.moveSubItems, payload),
    payload,
  );
  if (!item) return;
  // Stored as a created item, since a move without a destination makes a new case out of the notes
  // it is given.
  yield* store(item, itemActions.createItemSuccess);
  succeed(payload, { item });
}

function* createSubItem(action: Request<'createSubItem'>) {
  const { payload } = action;
  const item = takeResult(
    yield* callWithRetry(action, types.CREATE_SUBITEM, itemApi.createSubItem, payload),
    payload,
  );
  if (!item) return;
  // Skips `store`, so members and setting are not put for a sub-item; the success action carries
  // the item alone.
  yield* put({ type: types.CREATE_SUBITEM.SUCCESS, payload: { item } });
  // `callback` gets the bare item and runs before the success callback, which gets it wrapped as
  // `{ item }`.
  payload.callback?.(item);
  succeed(payload, { item });
}

function* copyItem(action: Request<'copyItem'>) {
  const { itemIsrl, ...callbacks } = action.payload;
  const reply = yield* callWithRetry(action, types.COPY_ITEM, itemApi.copyItem, { itemIsrl });
  if (reply?.result) yield* store(reply.result, itemActions.createItemSuccess);
  // The caller hears the isrl of the copy and not the item. The item itself has been stored just
  // before.
  settle<ISRL>(reply && { result: Item.isrl(reply.result), errors: reply.errors }, callbacks);
}

/**
 * Turns named callbacks into the order success, failure, always, for action creators that take
 * them as separate arguments.
 */
const inOrder = (heard: Listeners<unknown>) =>
  [heard.successCallback as () => void, onFailure(heard.failureCallback), heard.alwaysCallback] as const;

/** Gives a case that is ordered what its order form says. Each step counts only once the service has agreed. */
function* prepItemForOrder(action: Request<'prepItemForOrder'>) {
  const {
    itemIsrl,
    tags,
    title,
    additionalFindings: findings,
    questionIsrl,
    isAnonymous,
    ...callbacks
  } = action.payload;
  // The note and the memberships come from the store, so the case must have been loaded before it
  // is prepared.
  const [noteUuid = ''] = yield* select(itemSelectors.primaryNoteUuidsForItem, { itemIsrl });
  const memberships = yield* select(itemSettingSelectors.itemMemberships, {
    itemIsrl,
    minRole: MEMBERSHIP_ROLE.COMMENTER,
  });
  // `flatMap` drops memberships without an id: `[{ id: 3 }, {}]` becomes `[3]`.
  const ids = (memberships ?? []).flatMap(({ id }) => id ?? []);

  // Holds functions and not finished actions, because each step gets its own listeners only when
  // it is started.
  const steps: ((heard: Listeners<unknown>) => UnknownAction)[] = [];
  if (tags?.length) {
    // The form holds only what is added to those that the case has.
    const held = (yield* select(itemSettingSelectors.itemTags, { itemIsrl })) ?? [];
    // A tag with an id is compared by id, one without by name. If the case holds id 1 and the form
    // brings id 1 and a new name 'b', only 'b' is added and the list sent holds both.
    const added = tags.filter(
      ({ id, name }) => !held.some((tag) => (id ? tag.id === id : tag.name === name)),
    );
    steps.push((heard) => itemActions.putItemSettingsTags(itemIsrl, [...held, ...added], ...inOrder(heard)));
  }
  if (title) steps.push((heard) => noteActions.setNoteTitle(noteUuid, title, heard));
  if (findings?.length) steps.push((heard) => noteActions.addNoteFindings({ noteUuid, findings, ...heard }));
  if (questionIsrl) {
    // Only the id and the new status are set, hence the cast.
    const question = { id: questionIsrl.objectId, status: INSIGHT_STATUS_ENUM.FINALIZED } as Question;
    steps.push((heard) => insightActions.updateQuestion(itemIsrl, question, ...inOrder(heard)));
  }
  if (isAnonymous) {
    const { objectUuid, classId } = itemIsrl;
    steps.push((heard) =>
      itemMembershipActions.putItemMembershipsIsAnonymous(
        ids,
        true,
        objectUuid ?? '',
        classId,
        ...inOrder(heard),
      ),
    );
  }

  // One failed step fails the whole order, although others may have gone through by then; nothing
  // here takes those back. Asking again sends every step again.
  const heard = yield* awaitAll(steps.map((step) => () => askAndListen(step)));
  // No outcome at all ends quietly, with only the final callback.
  if (!heard) settle(null, { alwaysCallback: callbacks.alwaysCallback });
  else if (heard.errors) fail(callbacks, { errors: heard.errors });
  else succeed(callbacks, undefined);
}

/**
 * Copying is the one request taken singly per `itemIsrl`: a second press on the same case is
 * ignored while the first copy is under way, and copies of different cases can run side by side.
 */
export const itemSagas: Watcher[] = [
  every(types.GET_OR_CREATE_ITEM.REQUEST, getOrCreateItem),
  // Of two that are asked for at once each has its own screen or message waiting. One that was dropped would be lost.
  every(types.CREATE_ITEM.REQUEST, createItem),
  every(types.CREATE_SUBITEM.REQUEST, createSubItem),
  every(types.GET_ITEM.REQUEST, getItem),
  every(types.MOVE_SUBITEMS.REQUEST, moveSubItems),
  takeLeadingWithKey(types.COPY_ITEM.REQUEST, copyItem, 'itemIsrl'),
  every(types.PREP_ITEM_FOR_ORDER.REQUEST, prepItemForOrder),
];
