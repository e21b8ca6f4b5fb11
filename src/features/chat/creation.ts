/*
 * Sends chat items that are not yet through, and supplies the callbacks that book their price and
 * report their failure. A question first gets the current price, with a confirmation if it has
 * risen, and then goes out through send. On failure the workspace receives errors with a retry
 * function, which reads the item anew and starts the same path again. The store links these
 * rounds, since an agreed price is written there before sending.
 */
import type { Store } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { fill, t } from '@/base/strings';
import { formatAmount } from '@/base/text';
import { chatActions } from '@/domain/chats/actions';
import type { ResendChatItem } from '@/domain/chats/requests';
import { chatSelectors } from '@/domain/chats/selectors';
import { isStored } from '@/domain/chats/threads';
import { type Found, impactSummaryActions } from '@/domain/economy/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import type { CaseWorkspaceValue } from '@/features/prompts/CaseWorkspaceContext';
import { ChatItem } from '@/models/chatItem';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import type { AppState } from '@/runtime/store/state';
import { ButtonClass } from '@/ui/button/buttonClasses';

export interface Sender extends Pick<CaseWorkspaceValue, 'setErrors'> {
  store: Store<AppState>;
  chatUuid: string;
  autoArchive?: boolean;
}

type Attempt = Pick<ResendChatItem, 'resendChatItem' | 'siblingChatItem' | 'parentChatItem'>;

const withPrice = (question: ChatItem, expectedPrice: number): ChatItem => {
  // The question's instruction is found by identity, so processedInstMsgData must point into this
  // same list; an equal copy would not match and the old price would stay. Everything changed is
  // copied, not altered in place.
  const instructionMessages = question.instructionMessages?.map((one) =>
    one === question.processedInstMsgData?.questionInstMsg
      ? { ...one, data: { ...one.data, order: { ...one.data?.order, expectedPrice } } }
      : one,
  );
  return ChatItem.fromJS({ ...question, instructionMessages });
};

/**
 * Cancelling only closes the dialog: nothing is sent, and the item keeps its old price.
 */
const confirmPrice = (price: number, goOn: () => void) =>
  CvnAlertModal.alert(
    t('order_finalize_price_change_alert_title'),
    fill(t('chat_question_price'), { '%impact': formatAmount(price) }),
    [
      { title: t('cancel'), type: ButtonClass.secondary, onPress: CvnAlertModal.dismiss },
      {
        title: t('chat_input_send'),
        type: ButtonClass.primary,
        onPress: () => {
          CvnAlertModal.dismiss();
          goOn();
        },
      },
    ],
  );

/** What every creation carries: its price is booked, and its failure goes to the workspace, which may repair it. */
export const creation = (sender: Sender, attempt: Attempt) => {
  const { store, chatUuid, autoArchive } = sender;
  // An item that the service has was paid for then.
  const impactCost = isStored(attempt.resendChatItem) ? 0 : ChatItem.getExpectedCost(attempt.resendChatItem);
  return {
    chatUuid,
    autoArchive,
    successCallback: ({ wasFound }: Found) => {
      if (!impactCost) return;
      // With a cost of 3, a new creation takes 3 off the summary at once. One that was found takes
      // nothing off, so a repeated request is not booked twice.
      if (!wasFound) store.dispatch(impactSummaryActions.incrementImpactSummaryData(-impactCost));
      store.dispatch(impactSummaryActions.doubtImpactSummaryData());
    },
    failureCallback: ({ errors }: { errors: ServiceError[] }) => {
      // Nothing was taken off yet, so nothing is put back; the summary is only marked as doubtful.
      if (impactCost) store.dispatch(impactSummaryActions.doubtImpactSummaryData());
      const retryActionOrFn = () => afterRepair(sender, attempt);
      sender.setErrors(errors.map((error) => ({ ...error, retryActionOrFn, impactCost })));
    },
  };
};

const send = (sender: Sender, attempt: Attempt) => {
  sender.store.dispatch(chatActions.resendChatItem({ ...creation(sender, attempt), ...attempt }));
};

/** A question goes at today's price. Its author is asked first where that is more than they have agreed to. */
export const sendAgain = (sender: Sender, attempt: Attempt) => {
  const { store, chatUuid } = sender;
  const { resendChatItem: item } = attempt;
  const order = item.processedInstMsgData?.questionInstMsg?.data?.order;
  // Without an order or loaded pricing there is no price to compare, and a stored item is not
  // priced again.
  if (!order || isStored(item) || !orderSelectors.genericOrderPricing(store.getState()))
    return send(sender, attempt);

  const price = orderSelectors.finalQueryPrice(store.getState(), {
    numMachineAgents: order.numMachinesDesired,
  });
  const sendAtPrice = () => {
    const resendChatItem = withPrice(item, price);
    // The store gets the agreed price before the item goes, because afterRepair takes the item
    // from there. If 12 was agreed to and the sending fails, a retry at 12 does not ask again.
    store.dispatch(chatActions.updateItem(chatUuid, resendChatItem));
    send(sender, { ...attempt, resendChatItem });
  };
  // If 10 was agreed to, 12 asks first, while 10 or 8 goes at once at that price. A missing
  // expectedPrice counts as 0, so any price above zero asks.
  if (price > (order.expectedPrice ?? 0)) confirmPrice(price, sendAtPrice);
  else sendAtPrice();
};

/**
 * The item may have changed while the error was being repaired, so the store's version goes before
 * the captured one. A deleted item is not sent; one the store does not hold goes as it was.
 */
const afterRepair = (sender: Sender, attempt: Attempt) => {
  const { store, chatUuid } = sender;
  const { clientGeneratedId } = attempt.resendChatItem;
  const held = chatSelectors.chatItemForId(store.getState(), { chatUuid, clientGeneratedId });
  if (!held?.deletedAt) sendAgain(sender, { ...attempt, resendChatItem: held ?? attempt.resendChatItem });
};
