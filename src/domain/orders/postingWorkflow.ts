import type { UnknownAction } from '@reduxjs/toolkit';
import { put, type SagaGenerator, select } from 'typed-redux-saga';
import { CVN_ERROR_CODE, isUnanswered } from '@/base/apiErrors';
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { AUDIENCE_ENUM, InstructionType, ITEM_STATUS_ENUM } from '@/base/enums';
import { t } from '@/base/strings';
import { isInDoubt } from '@/base/wishes';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { createCaseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { type Found, impactSummaryActions } from '@/domain/economy/actions';
import { itemActions } from '@/domain/items/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteSelectors } from '@/domain/notes/selectors';
import { ChatItem, ChatItemStatus, ChatItemType } from '@/models/chatItem';
import type { ImpactSummaryData } from '@/models/economy';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import { type Order, OrderStatus } from '@/models/order';
import { fail, settle, succeed } from '@/runtime/callbacks';
import { RESTORE_SLICES } from '@/runtime/persistence/actions';
import { askAndListen, type Heard, type Listeners } from '@/runtime/requests/ask';
import { callWithRetry, DEFAULT_NUM_RETRY, SHORT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { asStep } from '@/runtime/steps/sending';
import { allSteps, stepChanged } from '@/runtime/steps/slice';
import { every, takeLeadingWithKey, type Watcher } from '@/runtime/watchers';
import { orderActions, type Posting, type PostingFailure, orderActionTypes as types } from './actions';
import { ORDER, orderSelectors, ownOrder } from './selectors';
import { marketOrderApi, nameOrder } from './service';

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

const isPlaced = (order?: Order | null) => (order?.status ?? OrderStatus.DRAFT) !== OrderStatus.DRAFT;

function* isOrdered(itemIsrl: ISRL) {
  const contextIsrl = isrlUtils.toString(itemIsrl);
  const reply = yield* callWithRetry(null, null, marketOrderApi.getOrder, { contextIsrl });
  if (!reply) throw new Ended();
  if (reply.errors.length > 0) throw new Ended({ at: 'preparation', errors: reply.errors });
  return isPlaced(reply.result);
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

/** A look pays nothing, so it may be tried more than once. */
const PATIENCE = { numTries: DEFAULT_NUM_RETRY, timeoutLength: SHORT_HTTP_TIMEOUT };

type Placed = Heard<{ order: Order } & Found>;
const isLost = (heard: Placed) => Boolean(heard?.errors && isUnanswered(heard.errors));

/** Where the answer is lost, the service is asked what became of the order, so that nobody hears of a failure that was none. */
function* placeSurely(contextIsrl: string, place: () => SagaGenerator<Placed>): SagaGenerator<Placed> {
  const heard = yield* place();
  if (!isLost(heard)) return heard;
  const look = yield* callWithRetry(null, null, PATIENCE, marketOrderApi.getOrder, { contextIsrl });
  if (!look || (look.errors.length === 0 && !isPlaced(look.result))) return look && heard;
  // It may be a colleague's. Placing it again finds one's own in the books, and pays nothing.
  const found = look.errors.length === 0 ? yield* place() : heard;
  const unknown = { title: t('item_order_unknown_title'), desc: t('item_order_unknown_desc') };
  return isLost(found) ? { errors: [unknown] } : found;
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
  const step = { ...ownOrder(posting), from: terms.priorOrderId, to: contextIsrl };
  const heard = yield* placeSurely(contextIsrl, function* () {
    let answer = null as Placed;
    yield* asStep(step, function* () {
      answer = yield* askAndListen<{ order: Order } & Found>((callbacks) =>
        orderActions.initializeOrder({ ...terms, ...callbacks }),
      );
      return answer && { errors: answer.errors ?? [] };
    });
    return answer;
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

/** After some minutes, whoever posts again wants another order, and not the answer that was lost. */
function* forgetOrders() {
  for (const step of yield* select(allSteps)) {
    const terms = { prior_order_id: step.from as number | undefined };
    const isOver = step.of.startsWith(ORDER) && !isInDoubt(nameOrder(String(step.to), terms));
    if (isOver && step.stage !== 'underWay') yield* put(stepChanged(step));
  }
}

export const postingSagas: Watcher[] = [
  every([RESTORE_SLICES, types.SET_ORDER], forgetOrders),
  // Whoever closes the form over a call that hangs, and posts anew, must not get a second case and pay for both.
  takeLeadingWithKey(
    types.POST_CASE,
    postCase,
    'questionIsrl',
    (_, posting) => ownOrder(posting as Posting).of,
  ),
];
