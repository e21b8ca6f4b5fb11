import { put, select } from 'typed-redux-saga';
import { ANALYTICS_ACTION_EVENTS, setItemEnterMethod, track } from '@/base/analytics';
import { CASE_ENTER, CREATE_CASE_START } from '@/base/analyticsEvents';
import { isUnanswered } from '@/base/apiErrors';
import { ItemActionEnum } from '@/base/enums';
import { t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { insightActions } from '@/domain/insights/actions';
import { stepsOfCase, stepsOfChat, stepsOfNote } from '@/domain/items/ownSteps';
import { orderActions } from '@/domain/orders/actions';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import { ItemSetting } from '@/models/itemSetting';
import { fail, settle, succeed } from '@/runtime/callbacks';
import { cancelForScreen, startForScreen } from '@/runtime/general/screenTasks';
import { requestFailure } from '@/runtime/requests/callWithRetry';
import { sendAll } from '@/runtime/steps/sending';
import { every, type Watcher } from '@/runtime/watchers';
import { caseActions, createCaseActions, createCaseActionTypes } from './actions';
import { enterCaseHelper } from './entryWorkflow';
import { itemSagas } from './itemWorkflow';
import { getInteractionAndSetReadAtForItem, joinChats, leaveChats } from './steps';

const { ENTER_CREATE_CASE, EXIT_CREATE_CASE } = createCaseActionTypes;
const { TRIGGERED } = ANALYTICS_ACTION_EVENTS;

function* enterCase(action: ReturnType<typeof caseActions.enterCase>) {
  const { sagasUuid, itemEnterMethod, ...entry } = action.payload;
  if (itemEnterMethod) setItemEnterMethod(itemEnterMethod);
  track(CASE_ENTER, TRIGGERED, {
    item_isrl: isrlUtils.toString(entry.itemIsrl) || null,
    new_item: entry.createNewItem,
    new_item_type: entry.createNewItemType,
    refresh_data: entry.refreshData,
  });
  yield* startForScreen(sagasUuid, () => enterCaseHelper({ ...entry, action }));
}

function* exitCase({ payload: { sagasUuid, itemIsrl } }: ReturnType<typeof caseActions.exitCase>) {
  yield* leaveChats({ contextIsrl: itemIsrl });
  if (itemIsrl) yield* put(insightActions.leaveInsight(itemIsrl));
  setItemEnterMethod(null);
  yield* cancelForScreen(sagasUuid);
}

/** These only ask: what they start goes on when the screen is left. */
function* afterEnteringWorkspace(item: Item, itemIsrl: ISRL, initializeOrder: boolean) {
  yield* getInteractionAndSetReadAtForItem({ itemIsrl });
  if (item.allowedActions.includes(ItemActionEnum.VIEW_COMMENTS)) yield* joinChats({ contextIsrl: itemIsrl });
  yield* put(insightActions.joinInsight(itemIsrl));
  const isOrderable = ItemSetting.isDraft(item.itemSetting) && ItemSetting.isInsightCase(item.itemSetting);
  if (initializeOrder && isOrderable && (yield* select(itemSettingSelectors.isCreator, { itemIsrl }))) {
    yield* put(orderActions.initializeOrder({ contextIsrl: itemIsrl }));
  }
}

function* enterWorkspace(action: ReturnType<typeof createCaseActions.enterCreateCase>) {
  const {
    itemIsrl: asked,
    refreshData,
    createNewItem,
    itemType,
    initializeOrder,
    ...callbacks
  } = action.payload;
  const entered = yield* enterCaseHelper({
    action,
    itemIsrl: asked,
    refreshData,
    createNewItem,
    createNewItemType: itemType,
  });
  if (!entered) return settle(null, { alwaysCallback: callbacks.alwaysCallback });
  const { result: item, errors } = entered;
  const itemIsrl = Item.isrl(item);
  if (!item || !itemIsrl) {
    yield* put(requestFailure(action, ENTER_CREATE_CASE, errors));
    return fail(callbacks, { errors });
  }
  yield* put({ type: ENTER_CREATE_CASE.SUCCESS });
  succeed(callbacks, { item, itemSetting: item.itemSetting });
  yield* afterEnteringWorkspace(item, itemIsrl, initializeOrder);
  track(CREATE_CASE_START, TRIGGERED, {
    context_isrl_string: isrlUtils.toString(itemIsrl),
    new_item: createNewItem,
    case_type: item.itemSetting?.itemType,
  });
}

function* enterCreateCase(action: ReturnType<typeof createCaseActions.enterCreateCase>) {
  yield* startForScreen(action.payload.sagasUuid, () => enterWorkspace(action));
}

function* exitCreateCase({ payload }: ReturnType<typeof createCaseActions.exitCreateCase>) {
  yield* cancelForScreen(payload.sagasUuid);
  yield* put({ type: EXIT_CREATE_CASE.SUCCESS });
}

function* saveCase({ payload }: ReturnType<typeof createCaseActions.saveCase>) {
  const { itemIsrl, withChats, ...callbacks } = payload;
  const noteUuids = yield* select(itemSelectors.primaryNoteUuidsForItem, { itemIsrl });
  const chatUuids = yield* select(itemSelectors.chatUuidsForItem, { itemIsrl });
  const heard = yield* sendAll([
    stepsOfCase(itemIsrl.objectUuid),
    ...noteUuids.map(stepsOfNote),
    ...(withChats ? chatUuids.map(stepsOfChat) : []),
  ]);
  if (!heard?.errors) return settle(heard, { ...callbacks, failureCallback: undefined });
  const isRefused = heard.errors.length > 0 && !isUnanswered(heard.errors);
  const kept = { title: t('case_changes_kept_title'), desc: t('case_changes_kept_desc') };
  fail(callbacks, { errors: isRefused ? heard.errors : [kept] });
}

function* refreshPublished({ payload }: ReturnType<typeof itemMembershipActions.publishedItem>) {
  yield* put(insightActions.getCreatorContextInsight(ItemSetting.itemIsrl(payload.itemSetting), true));
}

export const caseSagas: Watcher[] = [
  ...itemSagas,
  every(caseActions.enterCase.type, enterCase),
  every(caseActions.exitCase.type, exitCase),
  every(createCaseActions.enterCreateCase.type, enterCreateCase),
  every(createCaseActions.exitCreateCase.type, exitCreateCase),
  every(createCaseActions.saveCase.type, saveCase),
  every(itemMembershipActions.publishedItem.type, refreshPublished),
];
