import type { UnknownAction } from '@reduxjs/toolkit';
import { Keyboard } from 'react-native';
import { CVN_ERROR_CODE, isUnanswered, type ServiceError } from '@/base/apiErrors';
import { DateTime } from '@/base/dateTime';
import { createUuid } from '@/base/device/uuid';
import { AUDIENCE_ENUM, InstructionType, ITEM_STATUS_ENUM } from '@/base/enums';
import { t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSelectors } from '@/domain/access/selectors';
import { createCaseActions } from '@/domain/cases/actions';
import { chatActions } from '@/domain/chats/actions';
import { type Found, impactSummaryActions } from '@/domain/economy/actions';
import { itemActions } from '@/domain/items/actions';
import { noteSelectors } from '@/domain/notes/selectors';
import { orderActions } from '@/domain/orders/actions';
import type { CaseWorkspaceError } from '@/features/prompts/CaseWorkspaceContext';
import { ChatItem, ChatItemStatus, ChatItemType } from '@/models/chatItem';
import type { ImpactSummaryData } from '@/models/economy';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import type { ItemSetting } from '@/models/itemSetting';
import type { Order } from '@/models/order';
import type { Tag } from '@/models/tag';
import { loggedIn } from '@/runtime/auth/selectors';
import type { Callbacks } from '@/runtime/callbacks';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { storeDispatch, storeState } from '@/runtime/store/handles';
import { showError, showFailure, showSuccess } from '@/ui/overlay/failures';
import type { ItemOrderProps } from './itemOrderProps';

/** All as it stood when Post was pressed: a retry may come after the form has moved on, or has gone. */
export interface Posting extends ItemOrderProps {
  title: string;
  /** Nobody has typed it, so it gives way to one that the case has got meanwhile. */
  isTitleProposed: boolean;
  tags: readonly Tag[];
  isAnonymous: boolean;
  panelSize: number;
  /** For all experts together. */
  impactCost: number;
  groupIds: number[];
  /** Of the case from which the order starts. */
  start: { chatUuid?: string; isAnonymous?: boolean | null };
  /** Of a case that an earlier press on Post has made: where its question was asked. */
  askedIn?: Posting['start'];
  /** As it is when asked: the order's own tags come into it on the way. */
  settingOf(itemIsrl: ISRL): ItemSetting | undefined;
  myIsrl: string;
  /** Gives false when another posting runs. */
  lock(): boolean;
  unlock(): void;
  /** The form works on the new case from now on. */
  onMoved(target: Target): void;
  setWorkspaceErrors(errors: CaseWorkspaceError[]): void;
  /** Presses Post again. */
  retry(): void;
}

/** The case that is ordered. */
export interface Target {
  itemIsrl: ISRL;
  /** Of a new case: where its question was asked. */
  askedIn?: Posting['start'];
}

type Wish = Pick<Posting, 'myIsrl' | 'questionIsrl' | 'itemIsrl'>;

const keyOf = ({ myIsrl, questionIsrl, itemIsrl }: Wish) =>
  `${myIsrl} ${isrlUtils.toString(questionIsrl || itemIsrl)}`;

const unanswered = new Map<string, Target>();

/** The answer to the order was lost, so it may have been placed and paid for: Post then asks for that one again. */
export const isInDoubt = (wish: Wish) => unanswered.has(keyOf(wish));

const posted = new Set<string>();

/** Whether it was on this device that the case was made public. */
export const wasPostedHere = (itemIsrl: ISRL) => posted.has(isrlUtils.toString(itemIsrl));

const tellBusy = () => showError(t('item_order_busy_title'), t('item_order_busy_desc'));

const underWay = new Set<string>();

/** Whoever closes the form over a call that hangs, and posts anew, must not get a second case and pay for both. */
const oncePerWish = async (posting: Posting, work: () => Promise<void>) => {
  const key = keyOf(posting);
  if (underWay.has(key)) return tellBusy();
  underWay.add(key);
  try {
    await work();
  } finally {
    underWay.delete(key);
  }
};

/** Gives nothing for a request that failed, was dropped, or outlived its login. */
const ask = <Result>(
  request: (callbacks: Callbacks<Result>) => UnknownAction,
  onErrors?: (errors: ServiceError[]) => void,
) =>
  new Promise<{ result: Result } | undefined>((resolve) => {
    storeDispatch(
      request({
        successCallback: (result) => resolve({ result }),
        failureCallback: ({ errors }) => {
          showFailure(errors);
          onErrors?.(errors);
        },
        alwaysCallback: () => resolve(undefined),
      }),
    );
  });

const tellHost =
  ({ onErrors, impactCost }: Posting) =>
  (errors: ServiceError[]) =>
    onErrors?.({ errors: errors.map((error) => ({ ...error, impactCost })) });

const repairable = ({ impactCost }: Posting, error: ServiceError, retry: () => void): CaseWorkspaceError => ({
  ...error,
  impactCost,
  retryActionOrFn: retry,
  dismissAllPromptsOnHandled: true,
  showToastOnHandled: true,
});

/** Else the experts would be paid for answers to something else. */
const hasArrived = ({ itemIsrl }: Posting) =>
  !itemIsrl || ask<void>((callbacks) => createCaseActions.saveCase({ itemIsrl, ...callbacks }));

const whileBusy = async (posting: Posting, work: () => Promise<void>) => {
  if (!posting.lock()) return;
  const panel = getDetailPanel();
  storeDispatch(showProgressBar(panel));
  try {
    if (await hasArrived(posting)) await work();
  } finally {
    storeDispatch(hideProgressBar(panel));
    posting.unlock();
  }
};

/** By the service's own balance: the one on the device may be old. */
const canAfford = async (posting: Posting) => {
  const summary = await ask<{ result: ImpactSummaryData }>(
    (callbacks) =>
      impactSummaryActions.getImpactSummaryData({ includeBuckets: false, uuid: createUuid(), ...callbacks }),
    tellHost(posting),
  );
  if (!summary) return false;
  if ((summary.result.result.totals?.net ?? 0) >= posting.impactCost) return true;
  const shortfall = {
    code: CVN_ERROR_CODE.MARKET_ERR_13,
    title: t('insufficient_impact_error_title'),
    desc: t('insufficient_impact_error_desc'),
  };
  if (posting.onErrors) posting.onErrors({ errors: [repairable(posting, shortfall, posting.retry)] });
  else showError(shortfall.title, shortfall.desc);
  return false;
};

const makeNewCase = async (posting: Posting): Promise<Target | undefined> => {
  const { itemIsrl: source, noteIsrl, questionIsrl } = posting;
  if (!source) {
    showFailure();
    return undefined;
  }
  const moved = await ask<{ item: Item }>(
    (callbacks) =>
      itemActions.moveSubItems({
        itemIsrl: source,
        destItemIsrl: null,
        itemType: posting.createNewItemType,
        autoAddDefaultAgents: true,
        initialTitle: posting.title,
        initialCollaborators: posting.collaboratorIsrls,
        initialAnonymity: posting.isAnonymous,
        initialTagIds: posting.tags.map(({ id }) => id),
        initialNoteIsrls: noteIsrl ? [noteIsrl] : [],
        initialQuestionIsrls: questionIsrl ? [questionIsrl] : [],
        initialChatItemIsrls: posting.chatItems?.map(({ isrl }) => isrl),
        ...callbacks,
      }),
    tellHost(posting),
  );
  const item = moved?.result.item;
  const itemIsrl = Item.isrl(item);
  if (!item || !itemIsrl) return undefined;
  posting.onItemCreated?.({ item });
  const target = { itemIsrl, askedIn: posting.start };
  posting.onMoved(target);
  return target;
};

/** Experts answer what they see, so nothing is paid before the case has all that belongs to it. */
const prepareCase = (posting: Posting, { itemIsrl }: Target) => {
  const { questionIsrl, tags, isAnonymous, initialFindings: additionalFindings } = posting;
  const state = storeState();
  const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(state, { itemIsrl });
  const title =
    posting.isTitleProposed && noteSelectors.titleForNote(state, { noteUuid }) ? undefined : posting.title;
  return ask<void>((callbacks) =>
    itemActions.prepItemForOrder({
      itemIsrl,
      questionIsrl,
      tags,
      title,
      isAnonymous,
      additionalFindings,
      ...callbacks,
    }),
  );
};

/** Leaves a way to the new case where its question was asked. */
const announce = (
  { myIsrl, title, questionIsrl, chatItems }: Posting,
  { itemIsrl, askedIn }: Target,
  order: Order,
) => {
  const { chatUuid, isAnonymous } = askedIn ?? {};
  if (!chatUuid) return;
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
    createdByIsrl: myIsrl,
    chatItemType: ChatItemType.NORMAL,
    status: ChatItemStatus.SENDING,
    isAnonymous,
    message: title,
    instructionMessages: [{ instructionType: InstructionType.SHOW_CASE_DEFAULT_PAGE, contextIsrl, data }],
  });
  storeDispatch(
    chatActions.createNewChatItem({ chatUuid, parentChatItem: chatItems?.[0]?.parent, newChatItem }),
  );
};

const placeOrder = async (posting: Posting, target: Target) => {
  const { itemIsrl } = target;
  const retry = () => void whileBusy(posting, () => oncePerWish(posting, () => placeOrder(posting, target)));
  let hasFailed = false;
  const placed = await ask<{ order: Order } & Found>(
    (callbacks) =>
      orderActions.initializeOrder({
        contextIsrl: itemIsrl,
        price: posting.impactCost,
        numFulfilledOffersRequested: posting.panelSize,
        groupIds: posting.groupIds,
        finalizeOrder: true,
        priorOrderId: posting.priorOrderIsrl?.objectId ?? undefined,
        ...callbacks,
      }),
    (errors) => {
      hasFailed = true;
      if (isUnanswered(errors)) unanswered.set(keyOf(posting), target);
      else unanswered.delete(keyOf(posting));
      posting.setWorkspaceErrors(errors.map((error) => repairable(posting, error, retry)));
      Keyboard.dismiss();
    },
  );
  if (!placed) {
    // Somebody has closed the form over an order that hangs, and opened it again.
    if (!hasFailed && loggedIn(storeState())) tellBusy();
    return;
  }
  unanswered.delete(keyOf(posting));
  posted.add(isrlUtils.toString(itemIsrl));
  const setting = posting.settingOf(itemIsrl);
  if (setting && itemIsrl.objectUuid) {
    const published = { ...setting, status: ITEM_STATUS_ENUM.APPROVED, audience: AUDIENCE_ENUM.PUBLIC };
    storeDispatch(itemMembershipActions.updateItemSettingSuccess(published, itemIsrl.objectUuid));
  }
  announce(posting, target, placed.result.order);
  if (placed.result.wasFound) showSuccess('', t('payment_found'));
  else storeDispatch(impactSummaryActions.incrementImpactSummaryData(-posting.impactCost));
  posting.onOrderSuccess?.({ itemIsrl });
};

/** Checks the balance, prepares the case and orders it. A question from one that is out already first gets its own. */
export const _handleRequest = (
  posting: Posting,
  { createNewItem }: { createNewItem: boolean },
  onStart: () => void,
) =>
  whileBusy(posting, async () => {
    onStart();
    const { itemIsrl, askedIn } = posting;
    const earlier = unanswered.get(keyOf(posting));
    // Its price may be gone from the balance already.
    if (!earlier && !(await canAfford(posting))) return;
    const known = earlier ?? (itemIsrl && !createNewItem ? { itemIsrl, askedIn } : undefined);
    const order = async (target?: Target) => {
      if (target && (await prepareCase(posting, target))) await placeOrder(posting, target);
    };
    if (known) return order(known);
    await oncePerWish(posting, async () => order(await makeNewCase(posting)));
  });
