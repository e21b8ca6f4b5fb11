import type { UnknownAction } from '@reduxjs/toolkit';
import { put, select } from 'typed-redux-saga';
import { CVN_ERROR_CODE } from '@/base/apiErrors';
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { AUDIENCE_ENUM, InstructionType, ITEM_STATUS_ENUM } from '@/base/enums';
import { t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { createCaseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { type Found, impactSummaryActions } from '@/domain/economy/actions';
import { tellDoubt } from '@/domain/economy/payment';
import { itemActions } from '@/domain/items/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { ChatItem, ChatItemStatus, ChatItemType } from '@/models/chatItem';
import type { ImpactSummaryData } from '@/models/economy';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import { type Order, OrderStatus } from '@/models/order';
import { fail, settle, succeed } from '@/runtime/callbacks';
import { askAndListen, type Heard, type Listeners } from '@/runtime/requests/ask';
import { callWithRetry } from '@/runtime/requests/callWithRetry';
import { asStep } from '@/runtime/steps/sending';
import { takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { orderActions, type Posting, type PostingFailure, orderActionTypes as types } from './actions';
import { orderSelectors, ownOrder } from './selectors';
import { marketOrderApi } from './service';

/** Without a failure, a request was dropped, or its login has ended. */
class Ended extends Error {
  constructor(readonly failure?: PostingFailure) {
    super('The posting has ended');
  }
}

const resultOf = <Result>(heard: Heard<Result>, failure: Omit<PostingFailure, 'errors'>) => {
  if (!heard || heard.errors) throw new Ended(heard?.errors && { ...failure, errors: heard.errors });
  return heard.result as Result;
};

function* ask<Result>(at: PostingFailure['at'], make: (heard: Listeners<Result>) => UnknownAction) {
  return resultOf(yield* askAndListen<Result>(make), { at });
}

/** By the service's own balance: the one on the device may be old. */
function* checkBalance({ impactCost }: Posting) {
  const { result } = yield* ask<{ result: ImpactSummaryData }>('balance', (heard) =>
    impactSummaryActions.getImpactSummaryData({ includeBuckets: false, uuid: createUuid(), ...heard }),
  );
  if ((result.totals?.net ?? 0) >= impactCost) return;
  const shortfall = {
    code: CVN_ERROR_CODE.MARKET_ERR_13,
    title: t('insufficient_impact_error_title'),
    desc: t('insufficient_impact_error_desc'),
  };
  throw new Ended({ at: 'shortfall', errors: [shortfall] });
}

function* makeCase(posting: Posting) {
  const { itemIsrl: source, noteIsrl, questionIsrl } = posting;
  if (!source) throw new Ended({ at: 'newCase', errors: [] });
  const { item } = yield* ask<{ item: Item }>('newCase', (heard) =>
    itemActions.moveSubItems({
      itemIsrl: source,
      destItemIsrl: null,
      itemType: posting.createNewItemType,
      autoAddDefaultAgents: true,
      initialTitle: posting.title,
      initialCollaborators: posting.collaboratorIsrls,
      initialAnonymity: posting.isAnonymous,
      // New ones have none yet, and come with the rest of what the form says.
      initialTagIds: posting.tags.flatMap(({ id }) => id ?? []),
      initialNoteIsrls: noteIsrl ? [noteIsrl] : [],
      initialQuestionIsrls: questionIsrl ? [questionIsrl] : [],
      initialChatItemIsrls: posting.chatItems?.map(({ isrl }) => isrl),
      ...heard,
    }),
  );
  posting.onItemCreated?.({ item });
  return Item.isrl(item) as ISRL;
}

function* isOrdered(itemIsrl: ISRL) {
  const contextIsrl = isrlUtils.toString(itemIsrl);
  const reply = yield* callWithRetry(null, null, marketOrderApi.getOrder, { contextIsrl });
  if (!reply) throw new Ended();
  if (reply.errors.length > 0) throw new Ended({ at: 'preparation', ...tellDoubt(reply) });
  return (reply.result?.status ?? OrderStatus.DRAFT) !== OrderStatus.DRAFT;
}

/** Experts answer what they see, so nothing is paid before the case has all that belongs to it. */
function* prepareCase(posting: Posting, itemIsrl: ISRL) {
  const { questionIsrl, tags, isAnonymous, initialFindings: additionalFindings } = posting;
  const [noteUuid] = yield* select(itemSelectors.primaryNoteUuidsForItem, { itemIsrl });
  const held = yield* select(noteSelectors.titleForNote, { noteUuid });
  const title = posting.isTitleProposed && held ? undefined : posting.title;
  const wanted = { itemIsrl, questionIsrl, tags, title, isAnonymous, additionalFindings };
  yield* ask<void>('preparation', (heard) => itemActions.prepItemForOrder({ ...wanted, ...heard }));
}

/** Leaves a way to the new case where its question was asked. */
function* announce({ askedIn, title, questionIsrl, chatItems }: Posting, itemIsrl: ISRL, order: Order) {
  const { chatUuid, isAnonymous } = askedIn;
  if (!chatUuid || isrlUtils.isEqual(itemIsrl, askedIn.itemIsrl)) return;
  const now = new DateTime();
  const contextIsrl = isrlUtils.toString(itemIsrl);
  const data = {
    contextIsrl,
    itemIsrl: contextIsrl,
    orderIsrl: isrlUtils.toString(order.isrl),
    questionIsrl: isrlUtils.toString(questionIsrl),
  };
  const newChatItem = ChatItem.fromJS({
    chatUuid,
    createdAt: now,
    updatedAt: now,
    createdByIsrl: yield* select(myUserSelectors.isrlStr),
    chatItemType: ChatItemType.NORMAL,
    status: ChatItemStatus.SENDING,
    isAnonymous,
    message: title,
    instructionMessages: [{ instructionType: InstructionType.SHOW_CASE_DEFAULT_PAGE, contextIsrl, data }],
  });
  const parentChatItem = chatItems?.[0]?.parent;
  yield* put(chatActions.createNewChatItem({ chatUuid, parentChatItem, newChatItem }));
}

function* placeOrder(posting: Posting, itemIsrl: ISRL) {
  const { impactCost } = posting;
  const contextIsrl = isrlUtils.toString(itemIsrl);
  const terms = {
    contextIsrl,
    price: impactCost,
    numFulfilledOffersRequested: posting.panelSize,
    groupIds: posting.groupIds,
    finalizeOrder: true,
    priorOrderId: posting.priorOrderIsrl?.objectId ?? undefined,
  };
  let heard = null as Heard<{ order: Order } & Found>;
  yield* asStep({ ...ownOrder(posting), to: contextIsrl }, function* () {
    heard = yield* askAndListen<{ order: Order } & Found>((callbacks) =>
      orderActions.initializeOrder({ ...terms, ...callbacks }),
    );
    return heard && { errors: heard.errors ?? [] };
  });
  const { order, wasFound } = resultOf(heard, { at: 'order', preparedIsrl: itemIsrl });
  yield* put(orderActions.setOrderAction(contextIsrl, order));
  const setting = yield* select(itemSettingSelectors.itemSetting, { itemIsrl });
  if (setting && itemIsrl.objectUuid) {
    const published = { ...setting, status: ITEM_STATUS_ENUM.APPROVED, audience: AUDIENCE_ENUM.PUBLIC };
    yield* put(itemMembershipActions.updateItemSettingSuccess(published, itemIsrl.objectUuid));
  }
  yield* announce(posting, itemIsrl, order);
  if (!wasFound) yield* put(impactSummaryActions.incrementImpactSummaryData(-impactCost));
  return { itemIsrl, wasFound };
}

function* post(posting: Posting) {
  const { preparedIsrl, itemIsrl } = posting;
  const current = preparedIsrl ?? itemIsrl;
  // Else the experts would be paid for answers to something else.
  if (current) {
    const heard = yield* askAndListen<void>((callbacks) =>
      createCaseActions.saveCase({ itemIsrl: current, withChats: true, ...callbacks }),
    );
    resultOf(heard ?? { errors: [] }, { at: 'saving' });
  }
  const inDoubt = yield* select(orderSelectors.caseInDoubt, posting);
  // The order may be one's own, or a colleague's, whose case is not to be changed. Placing it again tells which.
  const ordered = preparedIsrl ?? (inDoubt && (yield* isOrdered(inDoubt)) ? inDoubt : undefined);
  if (ordered) return yield* placeOrder(posting, ordered);
  yield* checkBalance(posting);
  const known = inDoubt ?? (posting.createNewItem ? undefined : current);
  const wanted = known ?? (yield* makeCase(posting));
  yield* prepareCase(posting, wanted);
  return yield* placeOrder(posting, wanted);
}

function* postCase({ payload }: ReturnType<typeof orderActions.postCase>) {
  try {
    succeed(payload, yield* post(payload));
  } catch (error) {
    if (!(error instanceof Ended)) throw error;
    if (error.failure) fail(payload, error.failure);
    else settle(null, { alwaysCallback: payload.alwaysCallback });
  }
}

export const postingSagas: Watcher[] = [
  // Whoever closes the form over a call that hangs, and posts anew, must not get a second case and pay for both.
  takeLeadingWithKey(
    types.POST_CASE,
    postCase,
    'questionIsrl',
    (_, posting) => ownOrder(posting as Posting).of,
  ),
];
